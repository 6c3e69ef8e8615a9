import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { ListChoiceDialogs, NavigationBarParameterService, UiVisibilityService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { createNavigationBarParameters } from './createNavigationBarParameters';
import { createUiVisibility } from './createUiVisibility';

const VoxnikSelectListDialog = lazyDialog(
  loader(() => import('./VoxnikSelectListDialog')),
  module => module.VoxnikSelectListDialog,
);

export function provideNavigation(scope: Scope): void {
  NavigationBarParameterService.provide(() => createNavigationBarParameters(scope));
  UiVisibilityService.provide(createUiVisibility);
  ListChoiceDialogs.provide(() => ({ VoxnikSelectListDialog }));
}
