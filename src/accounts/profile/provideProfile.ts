import { loader } from '@/shell/loader';
import { AuthenticationService, UserProfileDialog } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';

const loadProfile = loader(() => import('./UserProfileDialog'));

export function provideProfile(): void {
  UserProfileDialog.provide(() => lazyDialog(loadProfile, module => module.UserProfileDialog));
  registerMenuRow('profile', () => void AuthenticationService().openProfileDialog());
}
