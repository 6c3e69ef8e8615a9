import { askOpenerFor, isOpenedByOtherApp } from '@/platform/url/openInApp';
import { isError } from '@/shared/constants/errorCodes';
import type { User } from '@/shared/records/user';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { waitForSaves } from '@/shell/waitForSaves';
import { hasTextDrafts } from './hasTextDrafts';
import { storedTokens } from './storedTokens';
import { withConsent } from './withConsent';

/** The session that another app's window has handed over. Without one, the person signs in by hand. */
async function handedOverToken(): Promise<string | null> {
  const ticket = await askOpenerFor('ticket');
  if (!ticket) return null;
  return ApiRestClient()('POST auth/take-over', { body: { ticket } }).then(
    ({ token }) => token,
    () => null,
  );
}

/**
 * The stored session may have ended together with the other app's. Without an answer it holds. None is awaited where the
 * connection is known to be lost.
 */
const isRefused = async () =>
  VoxnikStore().isOnline() &&
  ApiRestClient()('GET auth/currentuser').then(
    user => !user,
    error => isError(error, 'NO_SESSION'),
  );

/** Whoever follows a link from the other app gets into their own account, and not into that of the last one here. */
async function isOpenedByAnother({ uuid }: User): Promise<boolean> {
  const follower = await askOpenerFor('user');
  return follower !== null && follower !== uuid;
}

/** Whoever has opened this window comes first: a copy that is stored here may be somebody else's. */
async function signInByToken(): Promise<User | null> {
  for (const read of [handedOverToken, storedTokens.mirrored, storedTokens.cookie]) {
    const token = await read();
    if (!token) continue;
    const signIn = (consent = {}) => VoxnikStore().loginViaToken({ token, hasTextDrafts: hasTextDrafts(), ...consent });
    try {
      return await (read === handedOverToken ? withConsent(signIn) : signIn());
    } catch (error) {
      // Only the person may discard another user's unsent changes.
      if (!isError(error, 'NO_SESSION', 'UNSENT_CHANGES')) throw error;
      storedTokens.forget(token);
    }
  }
  return null;
}

/**
 * The user of the first stored token that holds, or null. A refused token is forgotten, so that it cannot fail the next
 * start too; the changes that wait for its user stay.
 */
export async function findStoredUser(): Promise<User | null> {
  const voxnik = VoxnikStore();
  const own = await voxnik.accessToken().load();
  if (!own) return signInByToken();

  let isAllSaved = false;
  try {
    const user = await voxnik.currentUser().load();
    if (user && !(isOpenedByOtherApp() && (await isRefused()))) {
      if (!(await isOpenedByAnother(user))) return user;
      isAllSaved = (await waitForSaves()) && !hasTextDrafts();
    }
  } catch (error) {
    if (!isError(error, 'NO_SESSION')) throw error;
  }
  storedTokens.forget(own);
  // With nothing to ask about, one user follows the other in one step, so that other windows tell of that.
  if (!isAllSaved) await voxnik.clearAccessToken();
  try {
    return await signInByToken();
  } finally {
    if (isAllSaved && (await voxnik.accessToken().load()) === own) await voxnik.clearAccessToken();
  }
}
