import { eventBus } from '@/shared/eventBus';
import { listen } from '../dom/listen';
import { ObservableValue } from '../ObservableValue';
import type { Scope } from '../Scope';
import { scrollIntoView } from '../dom/scrollIntoView';
import type { Size } from '../dom/useObserveSize';

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** The window, or the room that the docks leave, has changed its size. */
    'voxnik-resize': [event: Event | null];
  }
}

const measure = (): Size => ({ width: globalThis.innerWidth ?? 0, height: globalThis.innerHeight ?? 0 });
const size$ = new ObservableValue(measure());

export const triggerResize = (event: Event | null = null) => eventBus.emit('voxnik-resize', event);

export const DimensionsService = {
  app$: size$.readOnly(),

  /** Follows the window's size, and keeps the focused field in sight when a phone's keyboard takes the room. */
  init(scope: Scope): void {
    size$.setValue(measure());
    scope.add(
      listen(window, ['resize', 'orientationchange'], event => {
        size$.setValue(measure());
        triggerResize(event);
      }),
    );

    let settling: ReturnType<typeof setTimeout> | undefined;
    scope.add(() => clearTimeout(settling));
    scope.add(
      eventBus.on('voxnik-resize', () => {
        clearTimeout(settling);
        settling = setTimeout(() => scrollIntoView({ element: document.activeElement }), 100);
      }),
    );
  },
};
