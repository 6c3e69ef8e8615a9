import { getSettingsDialogForUserAddon } from '@/addons/getSettingsDialogForUserAddon';
import { getUserAddon } from '@/addons/getUserAddon';
import { WorkspaceListsDialog } from '@/lists/listDialogs';
import { userAddons } from '@/shared/constants/addons';
import { appConfigProvider } from '@/shell/appConfig';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { VoxnikNavigation } from './VoxnikNavigation';

/** The ways from one list to another. */
export function providePanel(): void {
  appConfigProvider.transformComponent('voxnik-navigation', () => VoxnikNavigation);
  registerMenuRow('workspaceLists', ({ workspace }) => WorkspaceListsDialog({ workspaceId: workspace.id }));
  registerMenuRow('recentListsSettings', () =>
    getSettingsDialogForUserAddon(getUserAddon(userAddons.RECENT_LISTS.id))!,
  );
}
