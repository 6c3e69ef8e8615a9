import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import * as openid from 'openid-client';
import { expect, onTestFinished, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

async function startOutsideSite() {
  const site = createServer((_, response) => response.end('Back at the app')).listen(0, '127.0.0.1');
  onTestFinished(() => site.close().closeAllConnections());
  await once(site, 'listening');
  return `http://127.0.0.1:${(site.address() as AddressInfo).port}`;
}

test('an outside app is registered, denied, authorized, reads lists and is revoked', async () => {
  const [{ server, open }, site] = await Promise.all([startApp(), startOutsideSite()]);
  const ann = await server.register('Ann');
  await ann.call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  const dev = await open({ as: await server.register('Dev'), path: '/developer' });

  await dev.sees('No apps registered.');
  await dev.press('Add new app (OAuth client)');
  await dev.send({ Name: 'Planner', 'Redirect URI': 'javascript:alert(1)' });
  await dev.sees('Redirect URI is required and has to be a browsable web URL');
  await dev.send({ 'Redirect URI': `${site}/back#top` });
  await dev.answer('OK');
  await dev.sees('A redirect URI cannot have a "#".');
  await dev.answer('OK');
  await dev.field('Redirect URI').fill(`${site}/back?tenant=1`);
  await dev.press('Create');
  await dev.sees('Register untrusted client?');
  await dev.answer('OK');
  const clientId = await dev.field('Client Identifier').inputValue();
  await dev.keys('Escape');
  const firstSecret = await dev.field('Client Secret').inputValue();
  await dev.press('Done');

  await dev.press('Planner Untrusted');
  await dev.press('Reset client secret');
  await dev.answer('OK');
  const secret = await dev.field('Client Secret').inputValue();
  expect(secret).not.toBe(firstSecret);
  await dev.press('Done');

  const issuer = server.context.settings.publicUrl;
  const endpoints = {
    authorization_endpoint: `${issuer}/api/v1/oauth/authorize`,
    token_endpoint: `${issuer}/api/v1/oauth/token`,
  };
  const app = new openid.Configuration({ issuer, ...endpoints }, clientId, secret);
  openid.allowInsecureRequests(app);
  const state = 'a&b';
  const ask = () => user.page.goto(openid.buildAuthorizationUrl(app, { state }).href);
  async function answerWith(button: string) {
    await user.press(button);
    await user.sees('Back at the app');
    return new URL(user.page.url());
  }

  // Ann is not signed in yet. A key that is pressed by mistake must neither give nor refuse her consent.
  const user = await open({ path: '/login' });
  await ask();
  await user.send({ 'Email or username': ann.user.username, Password: testPassword });
  await user.sees('This app has not been registered with all the recommended information.');
  await user.keys('Enter', 'Escape');
  expect((await answerWith('Deny')).search).toBe('?tenant=1&state=a%26b&error=access_denied');

  await dev.press('Change');
  await dev.field('Website').fill('planner.example');
  await dev.field('Privacy Policy').fill(`${site}/privacy`);
  await dev.field('Terms of Service').fill(`${site}/terms`);
  await dev.press('Save');
  await dev.named('link', 'https://planner.example').waitFor();
  await dev.press('Change');
  await dev.field('Name').fill('Never saved');
  await dev.press('Voxnik Developer Portal');
  await dev.answer('Discard');
  await dev.named('button', 'Planner').waitFor();

  await ask();
  expect(await user.named('link', 'terms of service').getAttribute('href')).toBe(`${site}/terms`);
  const tokens = await openid.authorizationCodeGrant(app, await answerWith('Authorize'), { expectedState: state });
  const asApp = server.callerWith(tokens.access_token);
  expect(await asApp.call('GET users/me/workspacesWithLists')).toMatchObject([{ lists: [{ id: ann.inbox.id }] }]);

  await ask();
  await user.sees('You have already granted this app access to your account.');
  await user.page.goto(`${issuer}/profile?tab=integrations`);
  await user.press('Generate new API key');
  expect(await user.dialog.locator('code').innerText()).toBe((await ann.call('GET users/me')).api_key);
  await user.press('Planner');
  await user.press('Disconnect');
  await user.page.getByText('Connected At').waitFor({ state: 'detached' });
  expect(await user.page.getByText('External Apps').count()).toBe(0);
  expect(await asApp.outcome('GET users/me')).toBe('A1');

  await user.page.goto(`${issuer}/authorize?requestKey=unknown`);
  await user.sees('Your authentication request could not be processed.');

  await dev.press('Planner');
  await dev.press('Delete');
  await dev.answer('Delete');
  await dev.sees('No apps registered.');
});
