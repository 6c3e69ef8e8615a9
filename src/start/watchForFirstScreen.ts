import { eventBus } from '@/shared/eventBus';
import { afterFrame } from '@/shell/timing/afterFrame';
import { isStarting$ } from '@/shell/timing/afterStart';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, RouterService } from '@/shell/services';

/** After the first route. A hidden window draws no frame, and a list may have to wait for the server. */
const longestWait = 150;

/** Ends the start with the frame that shows the first screen, which for a list is the one with its entries. */
export function watchForFirstScreen(page: Scope): void {
  const scope = page.child();
  const router = RouterService();

  function end() {
    scope.destroy();
    // What is fetched from here on is no part of the start (`e2e/firstLoad.test.ts`).
    performance.mark('first-screen');
    isStarting$.setValue(false);
  }

  function waitForScreen() {
    const timer = setTimeout(end, longestWait);
    scope.add(() => clearTimeout(timer));
    if (!CollectionService.isProvided() || !CollectionService().isCollectionLoading()) return end();
    scope.add(
      ObservableValue.when(
        CollectionService().isLoading$,
        isLoading => !isLoading,
        () => scope.add(afterFrame(end)),
      ),
    );
  }

  scope.add(router.onFailure(end));
  scope.add(eventBus.on('voxnik-route-changed', waitForScreen));
}
