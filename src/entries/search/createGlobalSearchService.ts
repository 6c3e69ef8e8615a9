import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { GlobalSearchDialog } from './searchDialog';

export const FOCUS_INPUT_EVENT = 'voxnik-global-search-focus-input';

declare module '@/shared/eventBus' {
  interface RootEvents {
    [FOCUS_INPUT_EVENT]: [];
  }
}

export type SearchOpening = ReturnType<typeof createGlobalSearchService>;

/**
 * The search dialog of the app. The button for it must be bound to `isDialogOpen$` and open the dialog from
 * `createDialog`.
 */
export function createGlobalSearchService() {
  const isDialogOpen$ = new ObservableValue(false);
  let hasToggleAnswered = false;

  return {
    isDialogOpen$,

    createDialog() {
      hasToggleAnswered = true;
      return GlobalSearchDialog();
    },

    /** Opens the search at its toggle if one is on the screen, and otherwise as a dialog of its own. */
    handleShortcut(): void {
      if (isDialogOpen$.getValue()) return eventBus.emit(FOCUS_INPUT_EVENT);
      hasToggleAnswered = false;
      isDialogOpen$.setValue(true);
      if (hasToggleAnswered) return;
      void GlobalSearchDialog()
        .open()
        .catch(reportDialogFailure)
        .finally(() => isDialogOpen$.setValue(false));
    },
  };
}
