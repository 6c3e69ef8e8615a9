import { TOTP } from 'otpauth';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

/** Only on the page that is on show: one that leaves or is covered is still in the document. */
const field = (page: Page, label: string) =>
  page.getByLabel(label, { exact: true }).and(page.locator('input:not([inert] *)'));
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).and(page.locator(':not([inert] *)'));
const sees = (page: Page, text: string) => page.getByText(text).first().waitFor();
const isInAList = (page: Page) => page.waitForURL(/\/c\//);

async function send(page: Page, values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) await field(page, label).fill(value);
  await page.keyboard.press('Enter');
}

test('a newcomer registers, is welcomed once, and confirms the address from the mail', async () => {
  const { server, open } = await startApp();
  await server.register('Bob');
  const { page, reload, hasSaved } = await open();
  await page.getByRole('button', { name: 'Language: English' }).click();
  await page.getByRole('option', { name: 'Deutsch' }).click();
  await sees(page, 'Deutsch: Dates and numbers only');

  await send(page, { Email: 'bob@example.com', Name: 'Ann <b>', Password: testPassword });
  await page
    .getByRole('alert')
    .filter({ hasText: /already/ })
    .waitFor();
  await send(page, { Email: 'ann@example.com' });
  await isInAList(page);
  await sees(page, 'Welcome, Ann <b>!');
  await page.keyboard.press('Escape');
  const user = () => page.evaluate(() => voxnik.currentUser().load());
  await expect.poll(user).toMatchObject({ settings: { welcomeDialogDismissed: true, language: 'de' } });
  await hasSaved();
  await reload();

  await page.goto(server.mails().findLast(mail => mail.to === 'ann@example.com')!.link);
  await isInAList(page);
  await expect.poll(user).toMatchObject({ emails: [{ isVerified: true }] });
  expect(await page.getByRole('alertdialog').count()).toBe(0);
});

test('where the server sends real mail, registering ends with a notice', async () => {
  const { open } = await startApp({ smtpUrl: 'smtp://127.0.0.1:1' });
  const { page } = await open({ kind: 'phone', path: '/register?nextState=userToday' });
  await send(page, { Email: 'ann@example.com', Name: 'Ann', Password: testPassword });
  await sees(page, 'Almost there!');
  await sees(page, 'ann@example.com');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Enter');
  await page.waitForURL('/login?nextState=userToday');
});

test('an invited person registers without an address and finds the shared list', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const list = await ann.createList('Holidays');
  await ann.call('POST lists/:listAllId/invites', {
    params: { listAllId: list.id },
    body: { email: 'bob@example.com', name: 'Bob' },
  });
  const { page } = await open({ path: server.mails().findLast(mail => mail.to === 'bob@example.com')!.link });
  await sees(page, 'Invited email address');
  await send(page, { Name: 'Bob Berg', Password: testPassword });
  await button(page, "Let's go!").click();
  await sees(page, 'Holidays');
});

test('a forgotten password is replaced through a link that works once', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { page, hasSaved } = await open({ path: '/login' });
  await send(page, { 'Email or username': 'nobody@example.com', Password: 'forgotten1' });
  await sees(page, 'password is incorrect');

  await button(page, 'Forgot password?').click();
  await button(page, 'Send email').click();
  await sees(page, 'There is no account registered with this email address.');
  await button(page, 'Login').click();
  expect(await field(page, 'Email or username').inputValue()).toBe('nobody@example.com');

  await button(page, 'Forgot password?').click();
  await send(page, { Email: ann.email });
  await button(page, 'Done').click();
  await field(page, 'Email or username').waitFor();

  const { link } = server.mails().at(-1)!;
  const setPassword = (password: string, again = password) =>
    send(page, { 'New password': password, 'Confirm password': again });
  await page.goto(link);
  for (const [password, again, answer] of [
    ['red7', 'other', 'Please use at least 8 characters'],
    ['red7cherries', 'red8cherries', 'The entered passwords do not match'],
    ['redcherries', 'redcherries', 'include at least one number'],
    ['password123', 'password123', 'too commonly used'],
    ['red7cherries', 'red7cherries', 'Password changed'],
  ] as const) {
    await setPassword(password, again);
    await sees(page, answer);
  }
  await page.keyboard.press('Enter');
  await send(page, { 'Email or username': ann.email, Password: 'red7cherries' });
  await button(page, "Let's go!").click();
  await hasSaved();

  await page.goto(link);
  await setPassword('blue5plums');
  await sees(page, 'Link invalid');
  await button(page, 'Restart the process.').click();
  await button(page, 'Send email').click();
  await page.getByText(ann.email).waitFor();

  await page.goto(server.mails().at(-1)!.link);
  await setPassword('blue5plums');
  await button(page, 'Done').click();
  await sees(page, 'Your session has ended.');
});

test('the second factor is asked for on a page of its own, which says why it fails', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { secret } = await ann.call('GET users/me/twofactor/setup');
  await ann.call('PUT users/me/twofactor/setup', { body: { token: new TOTP({ secret }).generate() } });
  const [backupCode] = await ann.call('GET users/me/twofactor/backup');
  const list = await ann.createList('Holidays');
  const { page, goOffline, goOnline } = await open({ path: `/c/${list.shortId}` });
  await button(page, 'Login').click();
  const code = 'Your two factor code...';

  await send(page, { 'Email or username': ann.email, Password: testPassword });
  await send(page, { [code]: 'wrong' });
  await sees(page, 'Your code could not be verified.');
  await page.keyboard.press('Escape');
  await field(page, 'Password').press('Escape');
  await field(page, 'Password').press('Enter');

  await field(page, code).waitFor();
  await goOffline();
  await send(page, { [code]: backupCode! });
  await page.getByRole('alert').filter({ hasText: 'offline' }).waitFor();
  await goOnline();
  await button(page, 'Continue').click();
  await page.waitForURL(`/c/${list.shortId}/**`);
});

test('signing out never drops unsent changes unasked', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const entry = { listId: ann.inbox.id, uuid: newUuid() };
  const { page, goOffline, goOnline, isInstalled } = await open({ as: ann });
  await isInstalled();
  await expect.poll(() => page.evaluate(entry => voxnik.isListAvailableOffline(entry), entry)).toBe(true);
  await goOffline();
  await page.evaluate(entry => voxnik.dispatch(voxnik.entry(entry).create({ uuid: entry.uuid })), entry);

  async function signOut() {
    await page.locator('.brolix-ui-navigation-user').click();
    await sees(page, ann.email);
    await page.getByRole('menuitem', { name: 'Logout' }).click();
  }
  await signOut();
  await sees(page, 'not available offline');

  server.context.db.run("CREATE TRIGGER jam BEFORE INSERT ON entries BEGIN SELECT RAISE(ABORT, 'jammed'); END");
  await goOnline();
  // The question about the failed save covers the menu.
  await button(page, 'Retry').waitFor();
  await page.goto('/logout');
  await sees(page, 'Unsaved changes');
  await button(page, 'Cancel').click();

  server.context.db.run('DROP TRIGGER jam');
  await button(page, 'Retry').click();
  await signOut();
  await field(page, 'Email or username').waitFor();
  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
  const body = { emailOrUsername: ann.email, password: testPassword };
  const again = server.callerWith((await server.guest.call('POST auth/login', { body })).token);
  const params = { listAllId: entry.listId, entryAllId: entry.uuid };
  expect(await again.outcome('GET lists/:listAllId/entries/:entryAllId', { params })).toBe('ok');
});
