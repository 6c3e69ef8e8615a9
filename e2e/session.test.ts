import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

const isGuest = (page: Page) => page.locator('body.voxnik-is-guest').waitFor({ state: 'attached' });
const isUser = (page: Page) => page.locator('body.voxnik-is-user').waitFor({ state: 'attached' });
const press = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click();

test('a refused token is forgotten, and the person goes on as a guest', async () => {
  const { open } = await startApp();
  const { page, context, url, reload } = await open({ as: { token: 'stale' } });
  await context.addCookies([{ name: 'access_token', value: 'stale-too', url }]);
  await reload();
  expect(new URL(page.url()).pathname).toBe('/register');
  expect(await page.evaluate(() => [localStorage.getItem('jwt'), document.cookie])).toEqual([null, '']);

  await page.goto('/login?token=expired');
  await page.locator('body.voxnik-is-guest:is(.voxnik-login, .voxnik-register)').waitFor({ state: 'attached' });
  expect(page.url()).not.toContain('expired');

  await page.goto('/today');
  await page.getByText('Please register or log in to view this content.').waitFor();
  expect(new URL(page.url()).pathname).toBe('/today');
  await press(page, 'Login');
  await page.waitForURL(/\/(login|register)$/);
});

test('a session that ends while changes wait asks for a new sign-in, and the changes then arrive', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const entry = { listId: ann.inbox.id, uuid: newUuid() };
  const device = await open({ as: ann });
  const { page } = device;
  await page.evaluate(({ listId }) => voxnik.ensureListSynchronizations({ listIds: [listId] }), entry);
  await expect.poll(() => page.evaluate(entry => voxnik.isListAvailableOffline(entry), entry)).toBe(true);
  await device.goOffline();
  await page.evaluate(entry => voxnik.dispatch(voxnik.entry(entry).create({ uuid: entry.uuid })), entry);
  await ann.call('POST auth/logout', { body: {} });

  await device.goOnline();
  await press(page, 'Log in again');
  await isGuest(page);

  await page.goto(`/login?token=${(await server.register('Bob')).token}`);
  await page.getByText('Unsaved changes').waitFor();
  await press(page, 'Cancel');
  await page.locator('body.voxnik-is-guest:is(.voxnik-login, .voxnik-register)').waitFor({ state: 'attached' });

  const body = { emailOrUsername: ann.email, password: testPassword };
  const { token } = await server.guest.call('POST auth/login', { body });
  await page.goto(`/login?token=${token}`);
  await isUser(page);
  expect(page.url()).not.toContain(token);
  const params = { listAllId: entry.listId, entryAllId: entry.uuid };
  await expect
    .poll(() => server.callerWith(token).outcome('GET lists/:listAllId/entries/:entryAllId', { params }))
    .toBe('ok');
});

test('other windows learn of a sign-out and of a sign-in', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { page, openWindow } = await open({ as: ann });
  const other = await openWindow();

  await page.goto('/logout');
  await page.waitForURL(/\/(login|register)$/);
  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
  await other.getByText('It seems like you logged out from another tab.').waitFor();
  await press(other, 'Log in again');
  await isGuest(other);

  await page.goto(`/login?token=${bob.token}`);
  await isUser(page);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  await press(other, 'Continue as Bob');
  await isUser(other);
});

test('a window that comes back to the cookie of another account says whose it is now', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { page, context, url } = await open({ as: ann });
  await context.addCookies([{ name: 'access_token', value: bob.token, url }]);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await page.getByText('We logged off user Ann.').waitFor();
  await press(page, 'Continue as Bob');
  await page.getByText('Welcome, Bob!').waitFor();
});

test('a name in a link that leads nowhere does not strand a sign-in', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { page } = await open({ path: `/login?nextState=list&token=${ann.token}` });
  await page.waitForURL(/\/c\//);
});

test('inside the desktop shell the page follows its window, and a sign-out clears what the shell keeps', async () => {
  const { server, open } = await startApp();
  const { page, context, reload } = await open({ as: await server.register('Ann') });
  const calls: string[] = [];
  await context.exposeFunction('note', (call: string) => calls.push(call));
  await context.addInitScript(`window.voxnikDesktopShell = {
    version: '0.10.0',
    getCurrentWindow: () => ({ isFullScreen: () => !!window.isFull, on: (event, call) => addEventListener(event, call) }),
    closeOtherWindows: () => note('close'),
    clearStorageData: () => note('clear'),
  }`);
  await reload();
  await page.getByText('New app version available').waitFor();
  await page.evaluate(`window.isFull = true; dispatchEvent(new Event('enter-full-screen'))`);
  await page.locator('body.voxnik-desktop-shell--fullscreen').waitFor({ state: 'attached' });

  await page.goto('/logout');
  await page.waitForURL('/login');
  expect(calls).toEqual(['close', 'clear']);
});

test('somebody from another app installs this one before any screen', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const { page } = await open({ kind: 'phone', as: ann });
  await page.getByRole('alertdialog').waitFor();
  await page.keyboard.press('Escape');
  await press(page, 'Install');
  await page.locator('body.voxnik-is-on-homescreen').waitFor({ state: 'attached' });
  expect((await ann.call('GET auth/currentuser'))?.appInstances).toContainEqual(
    expect.objectContaining({ appType: 'todos' }),
  );
});
