import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

function ImportInProgress({ dialog, list }: { dialog: DialogHandle; list: List }) {
  const [isDeleting, setIsDeleting] = useState(false);

  async function giveUp() {
    await VoxnikConfirmService().confirmDeprecateList(list);
    setIsDeleting(true);
    await dispatchAndExplain(VoxnikStore().list(list).deprecate()).finally(() => setIsDeleting(false));
    await dialog.submit();
  }

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow multiline title={t('LIST_IMPORT_IN_PROGRESS_DIALOG.TEXT')} />
          <VoxnikUiListRow
            kind="destructive-action"
            title={t('LIST_IMPORT_IN_PROGRESS_DIALOG.DELETE_LIST_BUTTON')}
            disabled={isDeleting}
            right={isDeleting && <Spinner />}
            onClick={() => void (isDeleting || giveUp().catch(reportDialogFailure))}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Shown in place of a list that the server is still filling. */
export const ListImportInProgressDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('LIST_IMPORT_IN_PROGRESS_DIALOG.HEADING'),
    isForm: false,
    body: ({ dialog }) => <ImportInProgress dialog={dialog} list={list} />,
  });
