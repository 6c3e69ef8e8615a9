import type { DialogOpener } from './createDialog';
import { reportDialogFailure } from './reportDialogFailure';

/** For a dialog that is opened from several places: each opening takes the place of the one before. */
export function openOneAtATime() {
  let latest: DialogOpener<unknown> | undefined;
  return (dialog: DialogOpener<unknown>) => {
    void latest?.cancel();
    latest = dialog;
    dialog.open().catch(reportDialogFailure);
    return dialog;
  };
}
