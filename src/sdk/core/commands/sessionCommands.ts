import { errorWithText, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { User } from '@/shared/records/user';
import { validateParameters } from '@/shared/validateParameters';
import { isSamePerson } from '../engine/isSamePerson';
import { isRefusal } from '../engine/savingOnce';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';
import { bearer } from '../server/createRestClient';

const withToken = (token: string | null) => ({ headers: { authorization: bearer(token) } });

type Doing = 'LOGIN' | 'REGISTER' | 'LOGOUT';

/** Signing in and out. Neither drops a waiting change before the person has agreed to that. */
export function sessionCommands(host: HostContext) {
  const { rest, connection } = host;
  const notOffline = (what: Doing) => errorWithText('NOT_AVAILABLE_OFFLINE', `ERRORS.${what}_IS_OFFLINE.DESCRIPTION`);

  /** The last probe may be a quarter of a minute old, so a new one decides. */
  const explainOffline = (what: Doing) => async (error: unknown) => {
    throw isRefusal(error) || (await connection.checkConnection()) ? error : notOffline(what);
  };

  function wouldDropChanges(next: User, hasTextDrafts = false): boolean {
    const former = host.serverData.currentUser.get();
    return former !== null && !isSamePerson(former, next) && (hasTextDrafts || host.getQueue().length > 0);
  }

  return {
    async login({ discardUnsentChanges, hasTextDrafts, ...body }) {
      const { user, token } = await rest('POST auth/login', { body, ...withToken(null) }).catch(
        explainOffline('LOGIN'),
      );
      if (!discardUnsentChanges && wouldDropChanges(user, hasTextDrafts)) {
        // Otherwise the session that has just begun would live on in the browser's cookie.
        await rest('POST auth/logout', withToken(token)).catch(() => {});
        throw VoxnikErrorCodes.UNSENT_CHANGES;
      }
      await host.signIn({ user, token });
      return { user, token };
    },

    /** The token is only stored once its user is known: the former user's queue must never go out under it. */
    async loginViaToken(params) {
      const { token, discardUnsentChanges, hasTextDrafts } = validateParameters(params, {
        token: { type: 'string' },
        discardUnsentChanges: { type: 'boolean', default: false },
        hasTextDrafts: { type: 'boolean', default: false },
      });
      const user = await rest('GET auth/currentuser', { query: { setCookie: true }, ...withToken(token) });
      if (!user) throw VoxnikErrorCodes.NO_SESSION;
      if (!discardUnsentChanges && wouldDropChanges(user, hasTextDrafts)) throw VoxnikErrorCodes.UNSENT_CHANGES;
      await host.signIn({ user, token });
      return user;
    },

    register: body => rest('POST auth/register', { body, ...withToken(null) }).catch(explainOffline('REGISTER')),

    async logout(params) {
      const { discardUnsentChanges, hasTextDrafts, ...body } = params ?? {};
      if (!discardUnsentChanges) {
        await host.flush();
        if (hasTextDrafts || host.getQueue().length) {
          throw (await connection.checkConnection()) ? VoxnikErrorCodes.UNSENT_CHANGES : notOffline('LOGOUT');
        }
      }
      await rest('POST auth/logout', { body }).catch(explainOffline('LOGOUT'));
      await host.clear();
      return null;
    },
  } satisfies Partial<Commands>;
}
