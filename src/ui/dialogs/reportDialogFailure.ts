import { describeError } from '@/localization/describeError';
import { ToastService } from '@/shell/services';
import { DialogClosed } from './DialogClosed';

/** The end of a chain that nobody awaits: `dialog.open().then(save).catch(reportDialogFailure)`. A cancel is silent. */
export function reportDialogFailure(error: unknown): void {
  if (error instanceof DialogClosed) return;
  console.error(error);
  const message = describeError(error);
  ToastService().create({ type: 'error', message, showOkayButton: true, uniqueKey: message });
}
