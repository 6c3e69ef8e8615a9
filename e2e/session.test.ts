import { TOTP } from 'otpauth';
import { chromium } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { findBrowser } from '../scripts/findBrowser.mjs';
import { openList } from '../server/entries/testing/openList';
import { addWithFile, formWith } from '../server/files/testing/upload';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleWiki } from '../server/sample/addSampleWiki';
import { testPassword, type TestPerson, type TestServer } from '../server/testing/startTestServer';
import { onServer } from './testing/onServer';
import { openDevice } from './testing/openDevice';
import { returnWithToken } from './testing/outsideSignIn';
import { screenOf, type Screen } from './testing/screenOf';
import { startApp } from './testing/startApp';
import { wikiOf } from './testing/wikiOf';

const guestScreen = /^\/(login|register)$/;

const newToken = async (server: TestServer, { email }: TestPerson) =>
  (await server.guest.call('POST auth/login', { body: { emailOrUsername: email, password: testPassword } })).token;

/** Ends every other session of the person. Returns the new password. */
async function changePasswordElsewhere(server: TestServer, { email }: TestPerson) {
  const [oldPassword, newPassword] = [testPassword, 'blue7berries'];
  const elsewhere = await server.signIn(email);
  await elsewhere.call('PUT users/me/changePassword', {
    body: { oldPassword, newPassword, newPasswordConfirmation: newPassword },
  });
  return newPassword;
}

test('refused tokens are forgotten, and a link that leads nowhere does not strand a sign-in', async () => {
  const { server, open } = await startApp();
  const { page, context, url, reload, address, field, keys } = await open({ kind: 'phone', as: { token: 'stale' } });
  await address().toBe('/register');
  expect(await page.evaluate(() => localStorage.getItem('jwt'))).toBe(null);
  // Another program at this host name wants people to use its account.
  await context.addCookies([{ name: 'access_token', value: (await server.register('Eve')).token, url }]);
  await reload();
  await address().toBe('/register');

  await returnWithToken(page, 'expired');
  await page.getByLabel('Password', { exact: true }).waitFor();
  expect(page.url()).not.toContain('expired');

  await page.goto('/today');
  await address().toBe('/login');
  // The next screen's code comes while the person types.
  await page.waitForFunction(() => performance.getEntriesByType('resource').some(({ name }) => /user-.*js/.test(name)));
  await field('Email or username').fill((await server.register('Cem')).email);
  await field('Password').fill(testPassword);
  await keys('Enter');
  await address().toBe('/today');

  const ann = await open();
  await returnWithToken(ann.page, (await server.register('Ann')).token, { nextState: 'list' });
  await ann.address().toMatch(/^\/c\//);
});

test.each(['a reload', 'its window was closed'])(
  'cleared site data signs out after %s, although the worker runs on',
  async after => {
    const { server, open } = await startApp();
    const account = await server.register('Ann');
    const ann = await open({ as: account, keepsWorker: true });
    await ann.isReadyForOffline(account.inbox);
    // An open window that still writes would store everything anew.
    await ann.goOffline();
    const bystander = await ann.context.newPage();
    await bystander.goto('/icon.png');
    const settings = await ann.context.newCDPSession(bystander);
    if (after !== 'a reload') {
      await ann.page.close();
      // The worker has learned of it once its own lock is the only one.
      const locks = () => bystander.evaluate(() => navigator.locks.query());
      await expect.poll(locks).toMatchObject({ held: [{ mode: 'exclusive' }], pending: [] });
    }
    await settings.send('Storage.clearDataForOrigin', { origin: ann.url, storageTypes: 'indexeddb,local_storage' });
    await ann.context.clearCookies();

    if (after === 'a reload') await ann.reload();
    const page = after === 'a reload' ? ann.page : await ann.openWindow();
    await expect.poll(() => page.evaluate(() => voxnik.accessToken().load())).toBe(null);
  },
);

test('neither the end of a session nor signing out drops unsent changes unasked', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const ann = await open({ as: account });
  const { page, sees, answer } = ann;
  await ann.isReadyForOffline(account.inbox);
  await ann.goOffline();
  await ann.add('Milk');
  await ann.hasTasks('Milk');
  await account.call('POST auth/logout', { body: {} });

  await ann.goOnline();
  await answer('Log in again');
  await page.locator('body.voxnik-is-guest').waitFor({ state: 'attached' });
  await returnWithToken(page, (await server.register('Bob')).token);
  await sees('Unsaved changes');
  await answer('Cancel');
  await page.getByLabel('Password', { exact: true }).waitFor();

  const token = await newToken(server, account);
  const saved = onServer(server.callerWith(await newToken(server, account)));
  await returnWithToken(page, token);
  await ann.hasTasks('Milk');
  expect(page.url()).not.toContain(token);
  await saved.hasTasks(account.inbox, 'Milk');

  await ann.goOffline();
  await ann.add('Bread');
  await ann.fromUserMenu('Logout');
  await sees('not available offline');

  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => log.mockRestore());
  server.context.db.run("CREATE TRIGGER jam BEFORE INSERT ON entries BEGIN SELECT RAISE(ABORT, 'jammed'); END");
  await ann.goOnline();
  // The question about the failed save covers the menu.
  await ann.named('button', 'Retry').waitFor();
  await page.goto('/logout');
  await sees('Unsaved changes');
  await answer('Cancel');

  server.context.db.run('DROP TRIGGER jam');
  await answer('Retry');
  await ann.fromUserMenu('Logout');
  await ann.field('Email or username').waitFor();
  expect(await server.callerWith(token).outcome('GET auth/currentuser')).toBe('A1');
  await saved.hasTasks(account.inbox, 'Bread', 'Milk');
});

test('other windows learn of a sign-out and of a sign-in, and keep nothing', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await ann.createList('Secrets');
  const first = await open({ as: ann });
  const { page } = first;
  const second = screenOf(await first.openWindow());
  await second.hasLists('Inbox Secrets');

  await page.goto('/logout');
  await first.address().toMatch(guestScreen);
  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
  await second.sees('It seems like you logged out from another tab.');
  await second.answer('Log in again');
  await second.page.getByLabel('Password', { exact: true }).waitFor();

  await returnWithToken(page, bob.token);
  await first.sees('Welcome, Bob!');
  await second.answer('Continue as Bob');
  await second.sees('Welcome, Bob!');
  await second.press("Let's go!");
  await second.hasLists('Inbox');
});

const comeBackTo = ({ page }: Pick<Screen, 'page'>) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

test("at a name that no other program shares, a window learns of another account's cookie", async () => {
  const { server } = await startApp();
  const [bob, cleo] = [await server.register('Bob'), await server.register('Cleo')];
  const { port } = server.settings;
  const { executablePath, args } = findBrowser();
  const browser = await chromium.launch({
    executablePath,
    args: [...args, `--host-resolver-rules=MAP todo.example 127.0.0.1:${port}`],
  });
  onTestFinished(() => browser.close());
  const device = await openDevice(browser, port, { as: bob, origin: 'http://todo.example' });

  await device.sees('Welcome, Bob!');
  // Otherwise Bob's first setting would still be unsent, and keep him signed in.
  await expect.poll(() => bob.call('GET auth/currentuser')).toMatchObject({ settings: { language: 'en' } });
  await device.hasSaved();
  await device.context.addCookies([{ name: 'access_token', value: cleo.token, url: device.url }]);
  await comeBackTo(device);
  await device.sees('We logged off user Bob.');
  await device.answer('Continue as Cleo');
  await device.sees('Welcome, Cleo!');
});

test('where the two apps share a name, the person of each stays signed in and opens their own files', async () => {
  const { server, open } = await startApp({ furtherPorts: { base: 0, public: 0 } });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await bob.call('POST users/me/app-instances', { body: { appType: 'base' } });
  async function fileOf(person: TestPerson) {
    const { file } = await addWithFile(person, await openList(person), formWith(person.user.fullname, 'a.txt'));
    return `/api/v1/files/${file.id}`;
  }
  const [annsFile, bobsFile] = [await fileOf(ann), await fileOf(bob)];
  const load = ({ page }: Pick<Screen, 'page'>, address: string) =>
    page.evaluate(file => fetch(file).then(answer => answer.text()), address);

  const todos = await open({ as: ann });
  const general = screenOf(await todos.context.newPage());
  await general.page.goto(`http://127.0.0.1:${server.settings.furtherPorts.base}/login`);
  await general.field('Email or username').fill(bob.email);
  await general.field('Password').fill(testPassword);
  await general.keys('Enter');
  await general.page.locator('body.voxnik-is-user').waitFor({ state: 'attached' });
  expect(await load(general, bobsFile)).toBe('Bob');
  await comeBackTo(todos);
  await expect.poll(() => load(todos, annsFile)).toBe('Ann');

  await general.page.goto(new URL('/logout', general.page.url()).href);
  await general.address().toMatch(guestScreen);
  await todos.reload();
  await todos.hasLists('Inbox');
  await expect.poll(() => load(todos, annsFile)).toBe('Ann');
});

test.each(['Ann', 'Bob'])("after Ann's sign-out a second window leads on to where %s belongs", async name => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const secrets = await ann.createList('Secrets');
  const first = await open({ as: ann });
  const second = screenOf(await first.openWindow(`/c/${secrets.shortId}`));
  await second.box.waitFor();

  await first.page.goto('/logout');
  await first.address().toMatch(guestScreen);
  await second.sees('It seems like you logged out from another tab.');
  await returnWithToken(first.page, name === 'Ann' ? await newToken(server, ann) : bob.token);
  await first.page.locator('body.voxnik-is-user').waitFor({ state: 'attached' });
  await second.answer('Log in again');
  await second.address().toMatch(name === 'Ann' ? /secrets/ : /inbox/);
  if (name === 'Ann') await second.named('heading', 'Secrets').waitFor();
});

test.each(['Ann', 'Bob'])(
  "when Ann's session ends elsewhere, her window hides what is hers, and leads on to where %s belongs",
  async name => {
    const { server, open } = await startApp();
    const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
    const secrets = await ann.createList('Secrets');
    const first = await open({ as: ann });
    const second = screenOf(await first.openWindow(`/c/${secrets.shortId}`));
    await second.add('Tea');
    await second.card('Tea').click();
    await second.named('button', 'Tea', second.details).click();
    await second.keys('End');
    await second.page.keyboard.type(' and cake');

    const newPassword = await changePasswordElsewhere(server, ann);
    await second.sees('Your session has ended.');
    const isSeen = () => second.page.locator('main').evaluate(main => main.checkVisibility({ opacityProperty: true }));
    expect([await second.page.title(), await isSeen()]).toEqual(['Voxnik', false]);
    await second.page.goBack({ waitUntil: 'commit' });
    await second.address().toContain('tea');

    const returning = name === 'Ann' ? await server.signIn(ann.email, newPassword) : bob;
    await first.answer('Log in again');
    await first.page.locator('body.voxnik-is-guest').waitFor({ state: 'attached' });
    await returnWithToken(first.page, returning.token);
    if (name === 'Bob') await first.answer('Discard');
    await first.page.locator('body.voxnik-is-user').waitFor({ state: 'attached' });
    await second.answer('Log in again');
    if (name === 'Bob') return second.address().toMatch(/inbox/);
    await second.hasTasks('Tea and cake');
    await onServer(returning).hasTasks(secrets, 'Tea and cake');
  },
);

test('the notice of an ended session lies over what filled the screen, and a step back asks nothing about unsaved text', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const { list } = addSampleWiki(server.context, ann.id, addGeneralSample(server.context, ann.id, []));
  const screen = await open({ site: 'base', as: ann, path: `/c/${list.shortId}` });
  const wiki = wikiOf(screen);
  await wiki.go('The first week');
  await wiki.isOn('The first week');
  await wiki.write(' Then rest.');
  const { page } = screen;
  await page.evaluate(() => document.querySelector('main')!.requestFullscreen());

  const newPassword = await changePasswordElsewhere(server, ann);
  await screen.sees('Your session has ended.');
  await expect.poll(() => page.evaluate(() => document.fullscreenElement)).toBe(null);
  await page.goBack({ waitUntil: 'commit' });
  await screen.address().toContain('the-first-week');

  await screen.answer('Log in again');
  await screen.field('Email or username').fill(ann.email);
  await screen.field('Password').fill(newPassword);
  await screen.keys('Enter');
  await wiki.reads('Then rest.');
});

test('a password changed in one window leaves the other signed in, also while the answer is on its way', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const { page, context, field, openWindow, press, sees } = await open({ as: ann, path: '/profile' });
  const second = screenOf(await openWindow());
  await second.add('Tea');
  await second.hasSaved();
  await context.route('**/changePassword', async route => {
    const response = await route.fetch();
    const refusal = second.page.waitForResponse(answer => answer.status() === 401);
    await comeBackTo(second);
    await refusal;
    await route.fulfill({ response });
  });

  await page.bringToFront();
  await press('Authentication');
  await press('Change password');
  await field('Old password').fill(testPassword);
  await field('New password').fill('blue7berries');
  await field('Confirm password').fill('blue7berries');
  await press('Save');
  await sees('Your password was changed successfully!');
  await second.add('Cake');
  await second.hasSaved();
  await second.hasTasks('Cake', 'Tea');
  await second.hasNoDialog();
});

test('a window that looks for its session while another signs out tells of the sign-out', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const first = await open({ as: ann });
  const second = screenOf(await first.openWindow());
  await second.hasTasks();

  await first.page.bringToFront();
  const letAnswersThrough = first.holdAnswers();
  await first.fromUserMenu('Logout');
  await expect.poll(() => ann.outcome('GET auth/currentuser')).toBe('A1');
  // This answer alone comes at once.
  await second.page.route('**/auth/currentuser?*', async route => {
    const url = route.request().url().replace(first.url, `http://127.0.0.1:${server.settings.port}`);
    await route.fulfill({ response: await route.fetch({ url }) });
  });
  const refusal = second.page.waitForResponse(answer => answer.status() === 401);
  await comeBackTo(second);
  await refusal;
  letAnswersThrough();
  await first.address().toMatch(guestScreen);
  await second.sees('It seems like you logged out from another tab.');
});

test('a text that was being typed in a newer window when it was closed is saved, and no sign-out asks about it', async () => {
  const { server, open } = await startApp();
  const ann = await open({ as: await server.register('Ann') });
  await ann.add('Tea');
  const newer = screenOf(await ann.openWindow());
  await newer.card('Tea').click();
  await newer.writeNotes('Green');
  await newer.page.close();

  await ann.card('Tea').click();
  await ann.details.getByText('Green', { exact: true }).waitFor();
  await ann.hasSaved();
  await ann.fromUserMenu('Logout');
  await ann.field('Email or username').waitFor();
});

test('whoever comes from another app, or has removed this one, installs it before any screen', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [ann, bob] = [await server.register('Ann', { appType: 'base' }), await server.register('Bob')];
  await bob.call('DELETE users/me/app-instances', { body: { appType: 'todos', password: testPassword } });

  for (const options of [{ as: ann, kind: 'phone' }, { as: bob }] as const) {
    const { named, keys, answer, hasLists } = await open(options);
    await named('button', 'Install').waitFor();
    await keys('Escape', 'Enter');
    await answer('Install');
    await hasLists('Inbox');
  }
});

test.each(['signs out', 'is replaced'])('what she typed and counted is gone from a device where she %s', async way => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { page, ...screen } = await open({ as: ann });
  const stored = () => page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
  await screen.add('Tea');
  await page.keyboard.type('Secret task');
  await screen.card('Tea').click();
  await screen.writeNotes('Secret notes');
  await screen.hasSaved();
  expect((await stored()).match(/Secret/g)).toHaveLength(2);
  const count = new RegExp(`${ann.inbox.id}\\W+total`);
  await expect.poll(stored).toMatch(count);
  // The notes find no task to be saved in, and so stay a draft.
  await page.evaluate(() => {
    const key = Object.keys(localStorage).find(each => each.includes('drafts'))!;
    const [draft] = JSON.parse(localStorage[key]);
    localStorage[key] = JSON.stringify([{ ...draft, uuid: crypto.randomUUID() }]);
  });

  await page.reload();
  await screen.sees('Secret task');
  if (way === 'signs out') {
    await screen.fromUserMenu('Logout');
    await screen.answer('Discard');
    await screen.field('Email or username').waitFor();
  } else {
    await ann.call('POST auth/logout', { body: {} });
    await comeBackTo({ page });
    await screen.answer('Log in again');
    await page.locator('body.voxnik-is-guest').waitFor({ state: 'attached' });
    expect((await stored()).match(/Secret/g)).toHaveLength(2);
    const { secret } = await bob.call('GET users/me/twofactor/setup');
    await bob.call('PUT users/me/twofactor/setup', { body: { token: new TOTP({ secret }).generate() } });
    const [code] = await bob.call('GET users/me/twofactor/backup');
    await screen.send({ 'Email or username': bob.email, Password: testPassword });
    await screen.send({ 'Your two factor code...': code! });
    await screen.answer('Discard');
    await screen.address().toContain(bob.inbox.shortId);
    await screen.box.waitFor();
  }
  await expect.poll(stored).not.toContain('Secret');
  expect(await stored()).not.toMatch(count);
});
