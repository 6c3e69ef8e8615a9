import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';
import { isViewState } from './voxnikUserViewStateNames';

const classesOf = (name: string) => ({
  'voxnik-is-on-homescreen': name === 'index',
  'voxnik-is-on-view': isViewState(name),
  'voxnik-is-on-user-view': isViewState(name) && name.startsWith('user'),
  'voxnik-login': name === 'login',
  'voxnik-register': name === 'register',
  'voxnik-is-on-mobile-app-landing-page': name === 'mobileAppLandingPage',
  'voxnik-is-on-desktop-app-landing-page': name === 'desktopAppLandingPage',
  'voxnik-is-on-desktop-app-features-page': name === 'desktopAppFeatures',
  'voxnik-is-on-global-add-entry-state': name === 'globalAddEntry',
  'voxnik-is-on-templates-page': /^templates(\.\w+)?$/.test(name),
  'voxnik-is-on-integration-config-page': name.includes('msTeams'),
  'voxnik-is-on-inline-dialog-page': /^(oauthClients$|apiDocumentation|templates)/.test(name),
});

export const removeLoadingScreen = () => document.getElementById('voxnik-loading-screen')?.remove();

/** Tells the style sheets which screen is shown. */
export function showRouteOnBody(scope: Scope): void {
  scope.add(RouterService().onFailure(removeLoadingScreen));
  scope.add(
    RouterService().route$.onChange(({ name }) => {
      removeLoadingScreen();
      for (const [className, holds] of Object.entries(classesOf(name)))
        document.body.classList.toggle(className, holds);
    }),
  );
}
