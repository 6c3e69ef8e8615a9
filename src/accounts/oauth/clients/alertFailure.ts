import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { VoxnikConfirmService } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';

/** Like `reportDialogFailure`, in an alert. */
export function alertFailure(error: unknown): void {
  if (error instanceof DialogClosed) return;
  console.error(error);
  void VoxnikConfirmService().alert({ title: t('OAUTH.CLIENT_DETAILS.ERROR_TITLE'), text: describeError(error) });
}
