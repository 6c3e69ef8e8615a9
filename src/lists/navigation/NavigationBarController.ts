import { convertToNonPublicHref, isPublicSubdomain } from '@/platform/url/hosts';
import { goUpTo } from '@/platform/url/goUpTo';
import { getAbsolutePathOfState } from '@/platform/url/routeTargets';
import { eventBus } from '@/shared/eventBus';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { globals } from '@/shell/globals';
import { didUserIntentToOpenContentInANewTab } from '@/shell/input/pointerEvents';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, NavigationBarParameterService, RouterService } from '@/shell/services';
import { track } from '@/shell/track';
import { classNames } from '@/ui/classNames';

const container = 'voxnik-navigation-bar-container';

/** Long enough to see that the list has taken the entry. */
const closingDelay = 300;

/** Shows the lists while an entry is dragged towards them, and leaves the menu as it was before. */
function openWhileDragging(scope: Scope, isVisible$: ObservableValue<boolean>) {
  let isOpenForDrag = false;
  let closing: ReturnType<typeof setTimeout> | undefined;
  scope.add(() => clearTimeout(closing));
  scope.add(
    eventBus.on('voxnik-move-entry-to-list:drag', () => {
      clearTimeout(closing);
      isOpenForDrag ||= !isVisible$.getValue();
      isVisible$.setValue(true);
    }),
  );
  scope.add(
    eventBus.on('voxnik-move-entry-to-list:dragend', () => {
      if (!isOpenForDrag) return;
      closing = setTimeout(() => {
        isOpenForDrag = false;
        isVisible$.setValue(false);
      }, closingDelay);
    }),
  );
}

export type NavigationBar = ReturnType<typeof NavigationBarController>;

/** What the bar of any flavour stands on. */
export function NavigationBarController(scope: Scope) {
  const router = RouterService();
  const { params$, showNavigationBar$, showNavigationBarContainer$ } = NavigationBarParameterService();
  const { currentUser$ } = AuthenticationService();
  const width$ = new ObservableValue(Infinity);
  const isListsMenuVisible$ = new ObservableValue(false);
  openWhileDragging(scope, isListsMenuVisible$);

  return {
    params$,
    currentUser$,
    width$,
    isListsMenuVisible$,
    showNavigationBar$,
    showNavigationBarContainer$,

    isOnHomeScreen$: scope.ComputedObservableValue(
      [router.route$],
      ({ name }) => name === 'index' || name === 'mycollections',
    ),

    classNames$: scope.ComputedObservableValue([width$, params$], (width, { view }) =>
      classNames(
        container,
        width < 1100 && `${container}--width-is-less-than-1100`,
        width < 800 && `${container}--width-is-less-than-800`,
        width < 400 && `${container}--width-is-less-than-400`,
        view && `${container}--view-state`,
      ),
    ),

    goToHome(): void {
      track('goToHome');
      void goUpTo({ name: 'index', params: {} });
    },

    openLoginInANewTab: () => openInNewTab(convertToNonPublicHref(getAbsolutePathOfState('login'))),

    /** Left to the browser, the link would start the whole app anew. */
    onLogoClicked(event: MouseEvent) {
      track('goToHome');
      if (globals.isMobileApp || isPublicSubdomain() || didUserIntentToOpenContentInANewTab(event)) return;
      event.preventDefault();
      void router.go(currentUser$.getValue() ? 'index' : 'login');
    },

    /** In the phone app the brand is no link; from a published list it leads out to the app. */
    getAttributesForLogoLink(): { href?: string; target?: '_blank' } {
      if (globals.isMobileApp) return {};
      const href = getAbsolutePathOfState(currentUser$.getValue() ? 'index' : 'login');
      return isPublicSubdomain() ? { href: convertToNonPublicHref(href), target: '_blank' } : { href };
    },
  };
}
