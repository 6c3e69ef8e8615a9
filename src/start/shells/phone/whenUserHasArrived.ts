import { eventBus } from '@/shared/eventBus';
import { AuthenticationService, RouterService } from '@/shell/services';

/** Now, or once a guest has signed in. Any earlier, the change to the first screen would close a dialog that opens. */
export async function whenUserHasArrived(): Promise<void> {
  while (AuthenticationService().isGuest())
    await new Promise<void>(resolve => {
      const stop = eventBus.on('voxnik-route-changed', () => {
        stop();
        resolve();
      });
    });
  await RouterService().settled();
}
