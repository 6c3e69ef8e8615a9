import type { ComponentChildren } from 'preact';
import {
  VoxnikViewModusSettingsBadgeElements,
  VoxnikViewModusSettingsBadgeImagePosition,
} from '@/collection/viewSettings/CardSettings';
import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { SelectOrCreateElementDialog } from '@/controls/settings/fieldDialogs';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { drawMapImage } from '../common/map/mapImage';
import { MindmapViewExportDialog } from '../common/map/MindmapViewExportDialog';
import type { OlderMindmap } from './createOlderMindmap';
import { drawOlderMindmap, layOutPicture } from './drawOlderMindmap';
import { MigrateMindmapDialog } from './MigrateMindmapDialog';

function exportAsImage({ map$, list$, entryOf }: OlderMindmap) {
  const map = map$.getValue();
  if (!map) return Promise.resolve();
  const { fontFamily } = getComputedStyle(document.body);
  const context = document.createElement('canvas').getContext('2d')!;
  const picture = layOutPicture(context, { map, list: list$.getValue(), entryOf, fontFamily });
  return MindmapViewExportDialog(drawMapImage(picture, drawn => drawOlderMindmap(drawn, picture))).open();
}

function FieldRow({ mindmap: { view, field$, list$, listElements$ } }: { mindmap: OlderMindmap }) {
  const hierarchy = elementCategoryByName('Hierarchy');

  function createHierarchyField() {
    const field = { elementcategory: hierarchy, listElements: listElements$.getValue() };
    const elements = VoxnikStore().elements({ listId: list$.getValue().id });
    return dispatchAndExplain(elements.create(ListElementGenerator.createListElementFor(field)));
  }

  return (
    <DialogToggle
      mode="dropdown"
      showHeader
      containerKey={viewSettingsContainerKey}
      open={() =>
        SelectOrCreateElementDialog({
          list: list$.getValue(),
          elements: listElements$.getValue(),
          validElementcategories: [hierarchy],
          selectedElementUUID: field$.getValue().uuid,
          dialogTitleTranslateId: 'MINDMAP_VIEW.VIEW_SETTINGS.CHOOSE_ELEMENT',
          createElementTranslateId: 'MINDMAP_VIEW.VIEW_SETTINGS.CREATE_HIERARCHY',
          createElement: createHierarchyField,
        })
      }
      onResult={field => field && view.extendSettings({ selectedHierarchyListElementId: field.id })}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={t('MINDMAP_VIEW.VIEW_SETTINGS.HIERARCHY_ELEMENT')}
          right={<span class="voxnik-one-line-ellipsis">{field$.getValue().name}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

/** A setting of cards. It is disabled while the map is zoomed out and shows only titles. A tooltip says so. */
const CardRow = ({ reason, children }: { reason: string | undefined; children: ComponentChildren }) => (
  <div title={reason}>
    <div inert={!!reason} style={reason && { opacity: 0.5 }}>
      {children}
    </div>
  </div>
);

export function OlderMindmapSettings({ controller: mindmap }: { controller: OlderMindmap }) {
  const { view, list$, isZoomedOut$ } = mindmap;
  const [list, isZoomedOut] = [list$.getValue(), isZoomedOut$.getValue()];
  return (
    <>
      <VoxnikUiListSection>
        <FieldRow mindmap={mindmap} />
      </VoxnikUiListSection>
      <CardRow reason={isZoomedOut ? t('MINDMAP_VIEW.VIEW_SETTINGS.BADGE_SIZE_DISABLED') : undefined}>
        <VoxnikViewModusSettingsBadgeElements view={view} defaultSize={1} />
      </CardRow>
      <CardRow reason={isZoomedOut ? t('MINDMAP_VIEW.VIEW_SETTINGS.BADGE_IMAGE_POSITION_DISABLED') : undefined}>
        <VoxnikUiListSection>
          <VoxnikViewModusSettingsBadgeImagePosition view={view} />
        </VoxnikUiListSection>
      </CardRow>
      <VoxnikUiListSection>
        {mayInList(list, 'deprecateListViews', 'updateListElements') && (
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-max"
            title={t('MIGRATE_MINDMAP_DIALOG.MIGRATE')}
            onClick={() => void MigrateMindmapDialog(mindmap).open().catch(reportDialogFailure)}
          />
        )}
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-photo"
          title={t('MINDMAP_VIEW.EXPORT_AS_IMAGE.EXPORT')}
          tooltip={t('MINDMAP_VIEW.EXPORT_AS_IMAGE.EXPORT_AS_IMAGE')}
          onClick={() => void exportAsImage(mindmap).catch(reportDialogFailure)}
        />
      </VoxnikUiListSection>
    </>
  );
}
