import { askOpenerForTicket, isOpenedByOtherApp } from '@/platform/url/openInApp';
import { isError } from '@/shared/constants/errorCodes';
import type { User } from '@/shared/records/user';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { storedTokens } from './storedTokens';

/** The session that another app's window has handed over. Without one, the person signs in by hand. */
async function handedOverToken(): Promise<string | null> {
  const ticket = await askOpenerForTicket();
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

/**
 * The user of the first stored token that holds, or null. A refused token is forgotten, so that it cannot fail the next
 * start too; the changes that wait for its user stay.
 */
export async function findStoredUser(): Promise<User | null> {
  const voxnik = VoxnikStore();
  const own = await voxnik.accessToken().load();
  if (own) {
    try {
      const user = await voxnik.currentUser().load();
      if (user && !(isOpenedByOtherApp() && (await isRefused()))) return user;
    } catch (error) {
      if (!isError(error, 'NO_SESSION')) throw error;
    }
    storedTokens.forget(own);
    await voxnik.clearAccessToken();
  }

  for (const read of [storedTokens.mirrored, storedTokens.cookie, handedOverToken]) {
    const token = await read();
    if (!token) continue;
    try {
      return await voxnik.loginViaToken({ token });
    } catch (error) {
      // Only a sign-in by hand may discard another user's unsent changes.
      if (!isError(error, 'NO_SESSION', 'UNSENT_CHANGES')) throw error;
      storedTokens.forget(token);
    }
  }
  return null;
}
