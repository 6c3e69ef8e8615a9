import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { offeredImporters } from './listImporters';

type Props = DialogProps & { workspace: WorkspaceWithLists };

const Importers = ({ dialog: { containerKey }, workspace }: Props) => (
  <>
    <DialogHeader submitButton={null} />
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={t('CREATE_LIST_DIALOG.IMPORT_EXPLANATION')}>
          {offeredImporters().map(({ id, name, iconClassNames, dialog }) => (
            <DialogToggle key={id} containerKey={containerKey} open={() => dialog!({ workspace })}>
              {toggle => <VoxnikUiListRow {...toggle} kind="action" icon={iconClassNames} title={name} disclosure />}
            </DialogToggle>
          ))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  </>
);

/** The wizard's first page: where to bring lists over from. The chosen importer's page follows in the same container. */
export const ListImportDialog = ({ workspace }: { workspace: WorkspaceWithLists }) =>
  createDialog({
    title: t('CREATE_LIST_DIALOG.IMPORT'),
    isWizard: true,
    body: props => <Importers {...props} workspace={workspace} />,
  });
