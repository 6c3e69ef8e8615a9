import { localStore, sessionStore } from '@/shell/device/storage';
import { globals } from '@/shell/globals';
import { VoxnikHistoryService } from '@/shell/services';
import { newUuid } from '@/shared/uuid';

const KEY = 'voxnik-sign-in-attempt';

/** A phone may end the app while the provider's page covers it. */
const store = globals.isMobileApp ? localStore : sessionStore;

type LastState = Parameters<ReturnType<typeof VoxnikHistoryService>['setLastState']>;

/**
 * A sign-in that this window has sent to an outside page. Only its nonce makes a token in the address count: any link
 * could otherwise sign a guest into a stranger's account.
 */
export const signInAttempt = {
  /** Returns the nonce. The screen to return to is kept with it, since the page starts anew on the way. */
  begin(): string {
    const history = VoxnikHistoryService();
    const nonce = newUuid();
    store.setJson(KEY, { nonce, lastState: [history.getLastState(), history.getLastStateParams()] });
    return nonce;
  },

  /** True once, for the nonce of the newest attempt. */
  finish(nonce: string | undefined): boolean {
    const attempt = store.getJson(KEY) as { nonce?: unknown; lastState?: LastState } | null;
    if (!nonce || attempt?.nonce !== nonce) return false;
    store.removeItem(KEY);
    if (Array.isArray(attempt.lastState)) VoxnikHistoryService().setLastState(...attempt.lastState);
    return true;
  },
};
