import { keepRefusedComment } from '@/activity/feed/commentDrafts';
import { t } from '@/localization/t';
import type { ActionFailedEvent } from '@/sdk/core/protocol/events';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { ActionFailedDialog } from './ActionFailedDialog';

const isCancelledByPerson = (error: unknown) =>
  error instanceof DialogClosed && (error.reason === 'cancelButtonClicked' || error.reason === 'escKeyPress');

/** Puts the host's question about a refused save to the person, one dialog at a time. Only they can drop a change. */
export function askAboutFailedActions(scope: Scope): void {
  const voxnik = VoxnikStore();
  let asking: DialogOpener<true> | undefined;

  function withdraw() {
    const dialog = asking;
    asking = undefined;
    void dialog?.cancel();
  }

  async function ask(failure: ActionFailedEvent) {
    const dialog = (asking = ActionFailedDialog(failure));
    const command = await dialog.open().then(
      () => 'retryAction' as const,
      error => (isCancelledByPerson(error) ? ('dropAction' as const) : undefined),
    );
    if (asking !== dialog) return;
    asking = undefined;
    if (command === 'dropAction') [failure, ...(failure.alike ?? [])].forEach(keepRefusedComment);
    if (!command) return;
    try {
      await voxnik[command]();
    } catch {
      // Another window was faster, or the server; the facade logs that.
      return;
    }
    if (command === 'dropAction' && failure.isOutcomeUnknown)
      ToastService().create({ message: t('ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN'), timeout: 8000 });
  }

  scope.add(voxnik.onActionFailed(failure => void (asking || ask(failure))));
  scope.add(voxnik.onActionRetrySucceeded(withdraw));
  scope.add(voxnik.onActionDropped(withdraw));
}
