import type { App } from '@/shared/constants/apps';
import { newUuid } from '@/shared/uuid';
import { listen } from '@/shell/dom/listen';
import { ApiRestClient } from '@/shell/services';
import { isOriginOfApp, isPublicSubdomain, urlOfApp } from './hosts';

/*
 * The session goes along to the other app as a ticket, which works once and for a minute. It travels from window to
 * window and never in an address: any link could otherwise sign a guest into a stranger's account.
 */

const windowName = 'voxnik-hand-over:';
const question = 'voxnik-hand-over-wanted';
/** In ms: how long the other app may take to load, and how long it then waits for its ticket. */
const [LOADING, ANSWERING] = [120_000, 8000];

/** Opens an address of this app in another flavour, signed in as the same person. Call it during a click. */
export function openInApp(url: string, app: Pick<App, 'type'>): void {
  const origin = urlOfApp(app);
  if (!origin) return;
  const { pathname, search } = new URL(url, location.href);
  const opened = window.open(origin + pathname + search, windowName + newUuid());
  if (!opened) return;

  const stop = listen(window, 'message', async (event: MessageEvent) => {
    if (event.source !== opened || event.origin !== origin || event.data !== question) return;
    stop();
    const answer = await ApiRestClient()('POST auth/hand-over').catch(() => ({ ticket: null }));
    opened.postMessage(answer, origin);
  });
  setTimeout(stop, LOADING);
}

/** Gives the window that has opened this one, and removes it from `window`, so that later pages cannot reach it. */
function takeOpener(): Window | null {
  if (!globalThis.window?.name?.startsWith(windowName)) return null;
  const { opener } = window;
  window.name = '';
  window.opener = null;
  return opener;
}

const opener = takeOpener();

export const isOpenedByOtherApp = () => !!opener && !isPublicSubdomain();

/** The ticket of the app that has opened this window, if one has. */
export function askOpenerForTicket(): Promise<string | null> | null {
  if (!opener || !isOpenedByOtherApp()) return null;
  return new Promise(resolve => {
    function finish(ticket: unknown) {
      stop();
      resolve(typeof ticket === 'string' ? ticket : null);
    }
    const stop = listen(window, 'message', (event: MessageEvent) => {
      if (event.source === opener && isOriginOfApp(event.origin)) finish(event.data?.ticket);
    });
    setTimeout(finish, ANSWERING);
    opener.postMessage(question, '*');
  });
}
