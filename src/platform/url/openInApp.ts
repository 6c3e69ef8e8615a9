import type { App } from '@/shared/constants/apps';
import { newUuid } from '@/shared/uuid';
import { listen } from '@/shell/dom/listen';
import { ApiRestClient, AuthenticationService } from '@/shell/services';
import { isOriginOfApp, isPublicSubdomain, urlOfApp } from './hosts';

/*
 * The session goes along to the other app as a ticket, which works once and for a minute. It travels from window to
 * window and never in an address: any link could otherwise sign a guest into a stranger's account.
 */

const windowName = 'voxnik-hand-over:';
/** What the opened window asks for. An opener of an older version only knows of tickets. */
const questions = { user: 'voxnik-hand-over-user', ticket: 'voxnik-hand-over-wanted' };
/** In ms: how long the other app may take to load, and how long it then waits for each answer. */
const LOADING = 120_000;
const ANSWERING = { user: 2000, ticket: 8000 };

/** Opens an address of this app in another flavour, signed in as the same person. Call it during a click. */
export function openInApp(url: string, app: Pick<App, 'type'>): void {
  const origin = urlOfApp(app);
  if (!origin) return;
  const { pathname, search } = new URL(url, location.href);
  const opened = window.open(origin + pathname + search, windowName + newUuid());
  if (!opened) return;

  const stop = listen(window, 'message', async (event: MessageEvent) => {
    if (event.source !== opened || event.origin !== origin) return;
    if (event.data === questions.user)
      opened.postMessage({ user: AuthenticationService().currentUser$.getValue()?.uuid ?? null }, origin);
    if (event.data !== questions.ticket) return;
    const answer = await ApiRestClient()('POST auth/hand-over').catch(() => ({ ticket: null }));
    opened.postMessage(answer, origin);
  });
  setTimeout(stop, LOADING);
}

/** Stays until it is settled who is signed in here, so that a window that is reloaded before asks it again. */
const opener = globalThis.window?.name?.startsWith(windowName) ? (window.opener as Window | null) : null;

/** So that later pages cannot reach it. */
export function forgetOpener(): void {
  if (!opener) return;
  window.name = '';
  window.opener = null;
}

export const isOpenedByOtherApp = () => !!opener && !isPublicSubdomain();

/** The uuid of the user who has opened this window from the other app, or a ticket for their session. */
export function askOpenerFor(wanted: keyof typeof questions): Promise<string | null> | null {
  if (!opener || !isOpenedByOtherApp()) return null;
  return new Promise(resolve => {
    function finish(answer: unknown) {
      stop();
      resolve(typeof answer === 'string' ? answer : null);
    }
    const stop = listen(window, 'message', (event: MessageEvent) => {
      const answer = event.data?.[wanted];
      if (event.source === opener && isOriginOfApp(event.origin) && answer !== undefined) finish(answer);
    });
    setTimeout(finish, ANSWERING[wanted]);
    opener.postMessage(questions[wanted], '*');
  });
}
