import type { Scope } from '@/shell/Scope';
import { NavigationBarParameterService, UiVisibilityService } from '@/shell/services';
import { createNavigationBarParameters } from './createNavigationBarParameters';
import { createUiVisibility } from './createUiVisibility';

export function provideNavigation(scope: Scope): void {
  NavigationBarParameterService.provide(() => createNavigationBarParameters(scope));
  UiVisibilityService.provide(createUiVisibility);
}
