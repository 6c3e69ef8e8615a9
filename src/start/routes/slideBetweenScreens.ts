import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { MobileStateTransitionService, RouterService } from '@/shell/services';
import { isViewState } from './voxnikUserViewStateNames';
import './slideBetweenScreens.css';

const slide = 'voxnik-mobile-transition--slide';

/** A still image of the screen, scrolled as it is. */
function copyOf(screen: HTMLElement): HTMLElement {
  const copy = screen.cloneNode(true) as HTMLElement;
  copy.classList.add('voxnik-mobile-transition-container--clone');
  copy.inert = true;
  screen.after(copy);
  const copiedPanes = copy.querySelectorAll('[voxnik-ui-scrollpane]');
  screen.querySelectorAll('[voxnik-ui-scrollpane]').forEach((pane, index) => {
    copiedPanes[index]!.scrollTop = pane.scrollTop;
  });
  return copy;
}

/** On a phone, a list pushes the home screen aside and lets it back. The new screen is live from the first frame. */
export function slideBetweenScreens(scope: Scope): void {
  const inProgress$ = new ObservableValue(false);
  MobileStateTransitionService.provide(() => ({ inProgress$: inProgress$.readOnly() }));
  if (!voxnikIsOnMobilePhone) return;
  scope.add(inProgress$.onChange(is => document.body.classList.toggle('voxnik-mobile-transition-in-progress', is)));

  // The route has changed, but nothing has been drawn anew yet.
  scope.add(
    RouterService().route$.onChange(async (to, from) => {
      const isForward = from.name === 'index' && isViewState(to.name);
      const isBack = to.name === 'index' && isViewState(from.name);
      const screen = document.querySelector<HTMLElement>('.voxnik-mobile-transition-container');
      if (!screen || !(isForward || isBack) || inProgress$.getValue()) return;

      inProgress$.setValue(true);
      const copy = copyOf(screen);
      const arrival = `${slide}-in-from-the-${isForward ? 'right' : 'left'}`;
      copy.classList.add(`${slide}-out-to-the-${isForward ? 'left' : 'right'}`);
      screen.classList.add(arrival);
      await Promise.allSettled(screen.getAnimations().map(animation => animation.finished));
      copy.remove();
      screen.classList.remove(arrival);
      inProgress$.setValue(false);
    }),
  );
}
