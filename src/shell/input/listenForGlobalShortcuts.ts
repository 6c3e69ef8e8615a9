import { voxnikIsInsideDesktopApp, voxnikIsOnMobile } from '../device/device';
import type { Scope } from '../Scope';
import {
  AuthenticationService,
  GlobalAddEntryService,
  GlobalSearchService,
  VoxnikShortcutsExplanationModal,
} from '../services';
import { listenForKeys } from './listenForKeys';
import { VoxnikShortcutLogic } from './VoxnikShortcutLogic';

/** For services that work on the user's own lists. A guest, who reads a published list, has none. */
export const isOfferedToUser = (service: { isProvided(): boolean }): boolean =>
  service.isProvided() && !AuthenticationService().isGuest();

/** Also called by the phone's home-screen shortcuts and the desktop shell's menus. */
export const GlobalShortcutsService = {
  openAddEntryDialog(): void {
    if (isOfferedToUser(GlobalAddEntryService)) void GlobalAddEntryService().openDialog();
  },
  openSearchDialog(): void {
    if (isOfferedToUser(GlobalSearchService)) GlobalSearchService().handleShortcut();
  },
};

/** The keys of every screen. Call it before any screen exists: whatever comes later stands above it on the stack. */
export function listenForGlobalShortcuts(scope: Scope): void {
  if (voxnikIsOnMobile) return;
  const logic = VoxnikShortcutLogic(
    'globalScope',
    {
      OPEN_QUICK_ADD(_, event) {
        // The desktop shell's application menu has the same shortcut, and opens the dialog itself.
        if (voxnikIsInsideDesktopApp) return;
        event.preventDefault();
        GlobalShortcutsService.openAddEntryDialog();
      },
      OPEN_SHORTCUT_DIALOG(_, event) {
        event.preventDefault();
        VoxnikShortcutsExplanationModal().openExplanationModal();
      },
      OPEN_GLOBAL_SEARCH(_, event) {
        event.preventDefault();
        GlobalShortcutsService.openSearchDialog();
      },
    },
    { accessId: 'global-shortcuts' },
  );
  listenForKeys(scope, logic);
}
