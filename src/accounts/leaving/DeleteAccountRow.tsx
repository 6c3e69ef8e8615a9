import { OwnershipTransferBeforeAccountDeletionDialog } from '@/access/members/handOverDialogs';
import { hasListsToHandOver } from '@/access/members/hasListsToHandOver';
import { t } from '@/localization/t';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { AccountDeletionDialog } from './AccountDeletionDialog';

/** The way to the deletion leads through handing over one's lists, if there are any. */
const openFirstStep = async () =>
  (await hasListsToHandOver()) ? OwnershipTransferBeforeAccountDeletionDialog() : AccountDeletionDialog();

/** Only the first step has a result: the deletion ends the page. */
export function DeleteAccountRow() {
  return (
    <DialogToggle open={openFirstStep} onResult={() => AccountDeletionDialog().open()}>
      {toggle => <VoxnikUiListRow {...toggle} kind="destructive-action" title={t('PROFILE.SETTINGS.LEAVE.DELETE')} />}
    </DialogToggle>
  );
}
