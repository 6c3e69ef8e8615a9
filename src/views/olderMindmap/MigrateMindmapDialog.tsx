import { Text } from '@/localization/Text';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { goToViewState } from '@/platform/url/routeTargets';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OlderMindmap } from './createOlderMindmap';

const consequences = [
  'IRREVERSIBLE',
  'SUBENTRIES_ELEMENT',
  'SUBENTRIES_ELEMENT_SINGLETON',
  'SUBENTRIES_ELEMENT_OVERWRITE',
  'DEPRECATED_ENTRIES',
  'LIST_NAME_AS_CENTER',
] as const;

function Body({ dialog, mindmap }: { dialog: DialogHandle; mindmap: OlderMindmap }) {
  const { view, field$, list$ } = mindmap;

  async function migrate() {
    if (!view.settings.selectedHierarchyListElementId) {
      view.extendSettings({ selectedHierarchyListElementId: field$.getValue().id });
      await view.save();
    }
    const { id: listId } = list$.getValue();
    const voxnik = VoxnikStore();
    const { shortId } = await voxnik.dispatch(voxnik.listView({ listId, uuid: view.uuid }).migrateMindmap());
    void goToViewState({ viewShortId: shortId });
  }

  const { header } = useDialogWork(dialog, {
    label: t('MIGRATE_MINDMAP_DIALOG.MIGRATE'),
    canSubmit: () => true,
    submit: migrate,
  });
  const documentation = getDocumentationUrl();
  return (
    <>
      {header}
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow
              align="top"
              title={
                <span>
                  <Text id="MIGRATE_MINDMAP_DIALOG.SUMMARY" />
                  {documentation && (
                    <>
                      <br />
                      <br />
                      <Text
                        id="MIGRATE_MINDMAP_DIALOG.LEARN_MORE"
                        values={{ mindmapDocumentationLink: documentation, subentriesDocumentationLink: documentation }}
                      />
                    </>
                  )}
                </span>
              }
            />
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            {consequences.map(name => (
              <VoxnikUiListRow
                key={name}
                align="top"
                icon="vx vx-move"
                title={
                  <span>
                    <Text id={`MIGRATE_MINDMAP_DIALOG.${name}`} />
                  </span>
                }
              />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Offers to turn the map into one of the newer kind. */
export const MigrateMindmapDialog = (mindmap: OlderMindmap) =>
  createDialog({
    title: t('MIGRATE_MINDMAP_DIALOG.TITLE'),
    body: ({ dialog }) => <Body dialog={dialog} mindmap={mindmap} />,
  });
