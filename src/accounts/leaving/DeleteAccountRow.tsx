import { OwnershipTransferBeforeAccountDeletionDialog } from '@/access/members/handOverDialogs';
import { t } from '@/localization/t';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { AccountDeletionDialog } from './AccountDeletionDialog';

/** The way to the deletion leads through handing over one's lists. */
export function DeleteAccountRow() {
  return (
    <DialogToggle open={OwnershipTransferBeforeAccountDeletionDialog} onResult={() => AccountDeletionDialog().open()}>
      {toggle => <VoxnikUiListRow {...toggle} kind="destructive-action" title={t('PROFILE.SETTINGS.LEAVE.DELETE')} />}
    </DialogToggle>
  );
}
