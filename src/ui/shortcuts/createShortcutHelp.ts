import { loader } from '@/shell/loader';
import { lazyDialog } from '../dialogs/lazyDialog';
import { reportDialogFailure } from '../dialogs/reportDialogFailure';

const ExplanationModal = lazyDialog(
  loader(() => import('./ExplanationModal')),
  module => module.ExplanationModal,
);

export function createShortcutHelp() {
  // The key may be pressed again while the dialog's code is on its way.
  let isOpen = false;
  return {
    openExplanationModal(): void {
      if (isOpen) return;
      isOpen = true;
      void ExplanationModal()
        .open()
        .catch(reportDialogFailure)
        .finally(() => (isOpen = false));
    },
  };
}
