import { TOTP } from 'otpauth';
import { expect, test } from 'vitest';
import { useOpenIdProvider } from '../server/outsideSignIn/testing/useOpenIdProvider';
import { testPassword } from '../server/testing/startTestServer';
import { openSignInMethods } from './testing/outsideSignIn';
import { startApp } from './testing/startApp';

async function start() {
  const app = await startApp();
  const people = { ann: { name: 'Ann Arbor', email: 'ann@example.com', email_verified: true } };
  await useOpenIdProvider(app.server, people, { names: ['microsoft', 'google'] });
  return app;
}

test('a newcomer signs up through an OpenID provider, sets a password and unlinks the provider', async () => {
  const { open } = await start();
  const ann = await open();
  const { page, named, field, press, answer, sees, send, keys, address } = ann;
  await expect
    .poll(() => page.getByRole('button', { name: /^Sign up with/ }).allInnerTexts())
    .toEqual(['Sign up with Google', 'Sign up with Microsoft']);
  await press('Sign up with Google');
  await named('link', 'ann').click();
  await sees('Welcome, Ann Arbor!');
  await press("Let's go!");
  await address().toMatch(/^\/c\//);
  await ann.hasSaved();

  async function unlink() {
    await page.getByText('Google', { exact: true }).hover();
    await press('Remove Google');
  }
  await openSignInMethods(ann);
  await unlink();
  await sees('Google is your only way to sign in.');
  await answer('Set a password');
  await field('New password').fill('short');
  expect(await field('Old password').count()).toBe(0);
  await press('Save');
  await sees('Please use at least 8 characters');
  await sees('Password confirmation required!');
  await send({ 'New password': testPassword, 'Confirm password': testPassword });
  await keys('ControlOrMeta+Enter');
  await sees('Your password was changed successfully!');

  await unlink();
  await answer('Remove');
  await page.getByText('Third Party Logins').waitFor({ state: 'detached' });

  await press('Change password');
  await send({ 'Old password': 'not the one', 'New password': 'red7cherries', 'Confirm password': 'red7cherries' });
  await press('Save');
  await sees('The password is incorrect.');
  await field('Old password').fill(testPassword);
  await press('Save');
  await field('Old password').waitFor({ state: 'detached' });

  await page.goto('/logout');
  await send({ 'Email or username': 'ann@example.com', Password: 'red7cherries' });
  await address().toMatch(/^\/c\//);
});

test('no link signs a guest in; their own sign-in asks for the second factor and returns to where they were', async () => {
  const { server, open } = await start();
  const stranger = await server.register('Mallory');
  const { page, named, press, answer, sees } = await open({ kind: 'phone', path: '/login' });

  // Not even while a sign-in of their own is under way.
  await press('Sign in with Google');
  await named('link', 'ann').waitFor();
  await page.goto(`/login?token=${stranger.token}&nonce=guessed`);
  await sees('The sign-in was not completed.');
  expect(new URL(page.url()).search).toBe('');
  await answer('OK');

  await press('Sign in with Google');
  await named('link', 'ann').click();
  await press("Let's go!");
  const ann = server.callerWith(await page.evaluate(() => voxnik.accessToken().load()));
  const { secret } = await ann.call('GET users/me/twofactor/setup');
  await ann.call('PUT users/me/twofactor/setup', { body: { token: new TOTP({ secret }).generate() } });
  const [backupCode] = await ann.call('GET users/me/twofactor/backup');
  const params = { workspaceAllId: (await ann.call('GET users/me/workspacesWithLists'))[0]!.id };
  const list = await ann.call('POST workspaces/:workspaceAllId/lists', { params, body: { name: 'Holidays' } });

  const path = `/c/${list.shortId}`;
  const other = await open({ path });
  await other.press('Login');
  await other.press('Sign in with Google');
  await other.named('link', 'ann').click();
  await other.send({ 'Your two factor code...': 'wrong' });
  await other.sees('Your code could not be verified.');
  await other.send({ 'Your two factor code...': backupCode! });
  await other.address().toContain(path);
});
