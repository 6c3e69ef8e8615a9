import type { OAuthRequestData } from '@/shared/requests/oAuthRequests';
import { VoxnikStore } from '@/shell/services';

export type PendingRequest = OAuthRequestData & { requestKey: string };

/**
 * Only http and https: anybody can register an app, and another scheme could run a script in our page. `replace` also
 * removes the request from the browser's history.
 */
function returnToApp(address: string, error?: 'access_denied' | 'server_error'): void {
  const url = new URL(address);
  if (!/^https?:$/.test(url.protocol)) throw new Error('The redirect URI is no web address.');
  if (error) url.searchParams.set('error', error);
  location.replace(url.href);
}

export const authorize = ({ requestKey, redirectUri }: PendingRequest): Promise<void> =>
  VoxnikStore()
    .authorizeOAuthRequest({ requestKey })
    .then(
      answer => returnToApp(answer.redirectUri),
      () => returnToApp(redirectUri, 'server_error'),
    );

/** Also withdraws an access that the app has. When that fails, the app hears nothing. */
export async function deny({ client, hasExistingToken, redirectUri }: PendingRequest): Promise<void> {
  if (hasExistingToken) await VoxnikStore().disconnectOAuthClientAccess({ clientId: client.id });
  returnToApp(redirectUri, 'access_denied');
}

/** Answers for our own apps, and for those that want nothing shown. False when the person has to decide. */
export async function answerWithoutAsking(request: PendingRequest): Promise<boolean> {
  const { client, prompt, hasExistingToken } = request;
  if (!client.isFirstParty && prompt !== 'none') return false;
  await (client.isFirstParty || hasExistingToken ? authorize : deny)(request);
  return true;
}
