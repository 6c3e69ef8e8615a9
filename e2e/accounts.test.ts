import { TOTP } from 'otpauth';
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

test('a newcomer registers, is welcomed once, and confirms the address from the mail', async () => {
  const { server, open } = await startApp();
  await server.register('Bob');
  const { page, reload, hasSaved, address, keys, sees, send } = await open();
  await send({ Email: 'bob@example.com', Name: 'Ann <b>', Password: testPassword });
  await page
    .getByRole('alert')
    .filter({ hasText: /already/ })
    .waitFor();
  await send({ Email: 'ann@example.com' });
  await address().toMatch(/^\/c\//);
  await sees('Welcome, Ann <b>!');
  await keys('Escape');
  const user = () => page.evaluate(() => voxnik.currentUser().load());
  await expect.poll(user).toMatchObject({ settings: { welcomeDialogDismissed: true, language: 'en' } });
  await hasSaved();
  await reload();

  await page.goto(server.mails().findLast(mail => mail.to === 'ann@example.com')!.link);
  await address().toMatch(/^\/c\//);
  await expect.poll(user).toMatchObject({ emails: [{ isVerified: true }] });
  expect(await page.getByRole('alertdialog').count()).toBe(0);
});

test('where the server sends real mail, registering ends with a notice', async () => {
  const { open } = await startApp({ serviceWorkers: 'block', smtpUrl: 'smtp://127.0.0.1:1' });
  const { page, keys, sees, send } = await open({ kind: 'phone', path: '/register?nextState=userToday' });
  await send({ Email: 'ann@example.com', Name: 'Ann', Password: testPassword });
  await sees('Almost there!');
  await sees('ann@example.com');
  await keys('Escape');
  await keys('Enter');
  await page.waitForURL('/login?nextState=userToday');
});

test.each([
  ['todos', undefined],
  ['base', 'base'],
] as const)(
  'an invited person registers without an address and finds the shared list, also by a later mail: %s',
  async (appType, site) => {
    const { server, open } = await startApp();
    const ann = await server.register('Ann', { appType });
    const list = await ann.createList('Holidays');
    const body = { email: 'bob@example.com', name: 'Bob' };
    for (let mails = 0; mails < 2; mails++)
      await ann.call('POST lists/:listAllId/invites', { params: { listAllId: list.id }, body });
    const [first, later] = server.mails().filter(mail => mail.to === body.email);
    const { page, press, sees, send } = await open({ site, path: first!.link });
    const sharedList = page.getByRole('link', { name: /^Holidays/ });
    await sees('Invited email address');
    await send({ Name: 'Bob Berg', Password: testPassword });
    if (!site) await press("Let's go!");
    await sharedList.waitFor();

    await page.goto(later!.link);
    await sharedList.waitFor();
    expect(await page.getByRole('alertdialog').count()).toBe(0);

    const elsewhere = await open({ site, path: later!.link });
    await elsewhere.sees(/^This link .* was used already!/);
    await elsewhere.address().toBe('/login');
  },
);

test('a forgotten password is replaced through a link that works once', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { page, hasSaved, field, keys, press, sees, send } = await open({ path: '/login' });
  await send({ 'Email or username': 'nobody@example.com', Password: 'forgotten1' });
  await sees('password is incorrect');

  await press('Forgot password?');
  await press('Send email');
  await sees('There is no account registered with this email address.');
  await press('Login');
  expect(await field('Email or username').inputValue()).toBe('nobody@example.com');

  await press('Forgot password?');
  await send({ Email: ann.email });
  await press('Done');
  await expect.poll(() => field('Password').inputValue()).toBe('');
  expect(await page.getByText('password is incorrect').count()).toBe(0);

  const { link } = server.mails().at(-1)!;
  const setPassword = (password: string, again = password) =>
    send({ 'New password': password, 'Confirm password': again });
  await page.goto(link);
  for (const [password, again, answer] of [
    ['red7', 'other', 'Please use at least 8 characters'],
    ['red7cherries', 'red8cherries', 'The entered passwords do not match'],
    ['redcherries', 'redcherries', 'include at least one number'],
    ['password123', 'password123', 'too commonly used'],
    ['red7cherries', 'red7cherries', 'Password changed'],
  ] as const) {
    await setPassword(password, again);
    await sees(answer);
  }
  await keys('Enter');
  await send({ 'Email or username': ann.email, Password: 'red7cherries' });
  await press("Let's go!");
  await hasSaved();

  await page.goto(link);
  await setPassword('blue5plums');
  await sees('Link invalid');
  await press('Restart the process.');
  await press('Send email');
  await page.getByText(ann.email).waitFor();

  await page.goto(server.mails().at(-1)!.link);
  await setPassword('blue5plums');
  await press('Done');
  await sees('Your session has ended.');
});

test('the second factor is asked for on a page of its own, which says why it fails', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { secret } = await ann.call('GET users/me/twofactor/setup');
  await ann.call('PUT users/me/twofactor/setup', { body: { token: new TOTP({ secret }).generate() } });
  const [backupCode] = await ann.call('GET users/me/twofactor/backup');
  const list = await ann.createList('Holidays');
  const { page, goOffline, goOnline, field, keys, press, sees, send } = await open({ path: `/c/${list.shortId}` });
  await press('Login');
  const code = 'Your two factor code...';

  await send({ 'Email or username': ann.email, Password: testPassword });
  await send({ [code]: 'wrong' });
  await sees('Your code could not be verified.');
  await keys('Escape');
  await field('Password').press('Escape');
  await field('Password').press('Enter');

  await field(code).waitFor();
  await goOffline();
  await send({ [code]: backupCode! });
  await page.getByRole('alert').filter({ hasText: 'offline' }).waitFor();
  await goOnline();
  await press('Continue');
  await page.waitForURL(`/c/${list.shortId}/**`);
});
