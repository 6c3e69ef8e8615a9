import { expect, test } from 'vitest';
import { openAccount } from '../../actions/testing/openAccount';

test('an app is registered, changed, let in, shut out and deleted on the real server', async () => {
  const { voxnik, ada } = await openAccount();
  const details = { name: 'App', redirectUri: 'https://app.example/back', isPublic: false };
  const credentials = await voxnik.registerOAuthClient({
    ...details,
    url: 'https://app.example',
    privacyPolicyUrl: '',
  });
  const clientId = (await voxnik.getOAuthClientsForSelf())[0]!.id;
  await voxnik.updateOAuthClient({ clientId, name: 'Better', url: null });
  const renewed = await voxnik.resetOAuthClientSecret({ clientId });
  expect([renewed.clientId, renewed.clientSecret === credentials.clientSecret]).toEqual([credentials.clientId, false]);

  const asked = await ada.send('GET oauth/authorize', { query: { client_id: credentials.clientId } });
  const requestKey = asked.headers.get('location')!.split('=')[1]!;
  const { client } = await voxnik.getOAuthAuthorizationRequestData({ requestKey });
  expect(client).toMatchObject({ ...details, name: 'Better', url: null, privacyPolicyUrl: null });
  expect((await voxnik.authorizeOAuthRequest({ requestKey })).redirectUri).toContain(`${details.redirectUri}?code=`);
  expect(await voxnik.getOAuthClientsWithAccessToSelf()).toEqual([{ ...client, connected_at: expect.any(String) }]);

  await voxnik.disconnectOAuthClientAccess({ clientId });
  expect(await voxnik.getOAuthClientsWithAccessToSelf()).toEqual([]);
  await voxnik.deleteOAuthClient({ clientId });
  expect(await voxnik.getOAuthClientsForSelf()).toEqual([]);
});
