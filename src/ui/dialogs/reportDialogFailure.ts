import { describeError } from '@/localization/describeError';
import { ToastService } from '@/shell/services';
import { DialogClosed } from './DialogClosed';

const told = new WeakSet<object>();

/** For an error that is shown in another way, and still fails the request of whoever has asked. */
export const markAsTold = (error: unknown): void => void (error instanceof Object && told.add(error));

/** The end of a chain that nobody awaits: `dialog.open().then(save).catch(reportDialogFailure)`. A cancel is silent. */
export function reportDialogFailure(error: unknown): void {
  if (error instanceof DialogClosed || told.has(Object(error))) return;
  console.error(error);
  const message = describeError(error);
  ToastService().create({ type: 'error', message, showOkayButton: true, uniqueKey: message });
}
