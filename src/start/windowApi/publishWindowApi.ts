import { goToListState } from '@/platform/url/routeTargets';
import type { Scope } from '@/shell/Scope';
import {
  AuthenticationService,
  GlobalAddEntryService,
  NotificationService,
  RouterService,
  VoxnikStore,
} from '@/shell/services';
import type { StateName } from '../routes/routeTable';
import type { RouteParams } from '../routes/State';
import { createStateChangeListeners } from './createStateChangeListeners';
import { loadUtils } from './loadUtils';

declare global {
  /** For scripts outside the client: a host page, the desktop shell, the console. Nothing inside reads it. */
  var voxnikApi: ReturnType<typeof createWindowApi>;
}

function drawLine(place: Partial<Record<'top' | 'left' | 'width' | 'height', string>>): HTMLElement {
  const line = document.createElement('div');
  Object.assign(line.style, { position: 'fixed', top: 0, left: 0, background: 'blue', zIndex: 99999999 }, place);
  return document.body.appendChild(line);
}

function createWindowApi(scope: Scope) {
  const session = AuthenticationService();
  const router = RouterService();
  const getSharedLists = async (): Promise<never[]> => [];

  return {
    auth: {
      getCurrentUser: () => session.currentUser$.getValue(),
      requestCurrentUser: session.requestCurrentUser,
      onCurrentUserChanged: session.onChange,
      logout: () => router.go('logout'),
    },
    ui: {
      openProfileDialog: session.openProfileDialog,
      openGlobalAddEntryDialog: (...params: Parameters<ReturnType<typeof GlobalAddEntryService>['openDialog']>) =>
        GlobalAddEntryService().openDialog(...params),
      horizontalLine: (y = 0) => drawLine({ top: `${y}px`, width: '100%', height: '1px' }),
      verticalLine: (x = 0) => drawLine({ left: `${x}px`, width: '1px', height: '100%' }),
    },
    router: {
      openHomescreen: () => router.go('index'),
      openList: ({ shortId }: { shortId: string }) => goToListState({ listShortId: shortId, includeView: false }),
      /** Only the path counts, so no address leads out of the app. */
      openUrl: (url: string) => router.goToUrl(new URL(url, location.href).pathname),
      goToState: (stateName: StateName, params?: RouteParams) => router.go(stateName, params),
      onStateChangeStart: createStateChangeListeners(scope, router),
    },
    store: { getSharedLists, ...VoxnikStore() },

    /** A promise as long as their code is on its way, so a script that runs during the start awaits it. */
    get utils() {
      return loadUtils.loaded ?? loadUtils();
    },

    /** It comes with the second half of the page. */
    get notifications() {
      return NotificationService.isProvided() ? NotificationService() : undefined;
    },
  };
}

export function publishWindowApi(scope: Scope): void {
  globalThis.voxnikApi = createWindowApi(scope);
}
