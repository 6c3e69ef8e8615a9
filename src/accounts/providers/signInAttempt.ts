import { localStore, sessionStore } from '@/shell/device/storage';
import { globals } from '@/shell/globals';
import { VoxnikHistoryService } from '@/shell/services';
import { newUuid } from '@/shared/uuid';

const KEY = 'voxnik-sign-in-attempt';

/** A phone may end the app while the provider's page covers it, which would empty the session store. */
const store = globals.isMobileApp ? localStore : sessionStore;

type LastState = Parameters<ReturnType<typeof VoxnikHistoryService>['setLastState']>;

async function challengeOf(secret: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(secret));
  return btoa(String.fromCharCode(...new Uint8Array(digest)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');
}

/**
 * A sign-in that this window has sent to an outside page. Only its nonce makes a token in the address count: any link
 * could otherwise sign a guest into a stranger's account.
 */
export const signInAttempt = {
  /**
   * Returns the nonce. The screen to return to is kept with it, since the page starts anew on the way. Other programs
   * may read what returns to the phone app, so there the nonce is only the hash of the secret.
   */
  async begin(): Promise<string> {
    const history = VoxnikHistoryService();
    const secret = newUuid();
    const nonce = globals.isMobileApp ? await challengeOf(secret) : secret;
    store.setJson(KEY, { nonce, secret, lastState: [history.getLastState(), history.getLastStateParams()] });
    return nonce;
  },

  /** Gives the secret of the newest attempt if the nonce belongs to it. It works once. */
  finish(nonce: string | undefined): string | undefined {
    const attempt = store.getJson(KEY) as { nonce?: unknown; secret?: string; lastState?: LastState } | null;
    if (!nonce || attempt?.nonce !== nonce) return undefined;
    store.removeItem(KEY);
    if (Array.isArray(attempt.lastState)) VoxnikHistoryService().setLastState(...attempt.lastState);
    return attempt.secret;
  },
};
