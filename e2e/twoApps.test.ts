/*
 * Runs the to-do app and the general app on one server and checks who is signed in where. Each
 * test registers its own accounts through the API and then opens screens for them.
 * connectToGeneralApp is the common road: it takes a screen of the to-do app, connects one list
 * and hands back a screen of the window that opened. Windows of one browser affect each other's
 * sessions, so the order of sign-ins and logouts matters.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { addTasks } from './testing/addTasks';
import { fingerOn } from './testing/finger';
import { homeOf } from './testing/homeOf';
import { hasStarted, type Device } from './testing/openDevice';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/** From the list's settings to a new window of the general app. */
async function connectToGeneralApp(todos: Device, listName: string) {
  await todos.openSettingsOf(listName);
  await todos.press('Voxnik Universe');
  await todos.sees('Not connected, yet.');
  // The wait for the window is set up before the click that opens it, and without await: the event
  // comes only after the click, so awaiting it here would hang.
  const opening = todos.context.waitForEvent('page');
  await todos.press('Connect');
  const general = screenOf(await opening);
  await general.sees(`Do you want to connect "${listName}"`);
  await general.press('Connect');
  // The connection is made in the other window, and this button shows that the to-do app has heard
  // of it. The settings dialog stays open for the caller to close.
  await todos.named('button', 'Open').waitFor();
  return general;
}

test.each([
  ['under names of their own', {}],
  ['on two ports of an IP address', { base: 0, public: 0 }],
])('a to-do list opens in the general app without a second sign-in, %s', async (_, ports) => {
  const { server, open } = await startApp({ furtherPorts: { ...ports } });
  // Asks for the key and not for its value, because the port given there is 0 and would count as
  // false.
  const sharesName = 'base' in ports;
  const ann = await server.register('Ann');
  await ann.call('POST users/me/app-instances', { body: { appType: 'base' } });
  const party = await ann.createList('Party');
  addTasks(server, party.id, ['Cake', 'Music']);
  // The general app must know the address from which it is opened.
  const origin = sharesName ? `http://127.0.0.1:${server.settings.port}` : undefined;
  const todos = await open({ as: ann, path: `/c/${party.shortId}`, origin });
  const addresses: string[] = [];
  // Listening on the context and not on the page also catches the requests of the window that
  // opens later. It has to start before the connecting, when the sign-in is passed on.
  todos.context.on('request', request => addresses.push(request.url()));

  const general = await connectToGeneralApp(todos, 'Party');
  expect(new URL(general.page.url()).hostname).toBe(sharesName ? '127.0.0.1' : 'base.localhost');
  await general.hasTasks('Cake', 'Music');
  // Comparing the filtered list with an empty one, instead of a yes or no, names the address with
  // the token when the test fails.
  expect(addresses.filter(address => address.includes(ann.token))).toEqual([]);
  expect(await general.page.evaluate(() => window.opener)).toBe(null);

  await todos.reload();
  await todos.add('Balloons');
  await general.hasTasks('Balloons', 'Cake', 'Music');
  await general.tick('Cake');
  await todos.hasTasks('Balloons', 'Music', '✓Cake');

  await general.press('Party');
  await general.press('Voxnik Universe');
  await general.press('Disconnect');
  await general.answer('Disconnect');
  await general.address().toBe('/');
  await general.hasNoDialog();

  // This logout ends the session of the general app alone: after a reload the to-do app still has
  // Ann with both lists, as disconnecting did not delete Party.
  await general.fromUserMenu('Logout');
  await general.address().toMatch(/login|register/);
  await todos.reload();
  await todos.hasLists('Inbox Party');
});

test('whoever logs out leaves the other app too, and a link between the apps leads the next person into their own', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  for (const [person, name] of [
    [ann, 'Party'],
    [bob, 'Trip'],
  ] as const) {
    await person.call('POST users/me/app-instances', { body: { appType: 'base' } });
    await person.call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
    await person.createList(name);
  }
  const todos = await open({ as: ann });
  /** Returns the address that the general app shows then. */
  async function visitGeneralAppAndLogOut(listName: string) {
    const general = await connectToGeneralApp(todos, listName);
    // Read while the window still exists, since Bob's address is opened again at the end, when
    // nobody is signed in.
    const address = general.page.url();
    // A change that still waits on the device would keep the next person's session out.
    await general.hasSaved();
    await general.page.close();
    await todos.press('Done');
    await todos.hasNoDialog();
    await todos.fromUserMenu('Logout');
    await todos.address().toMatch(/login|register/);
    return address;
  }

  await todos.listRow('Party').click();
  // Ann's address is not needed. Her round leaves a used general app behind in this browser, and
  // Bob's round then has to get the question about his own Trip there.
  await visitGeneralAppAndLogOut('Party');
  await todos.page.goto('/login');
  await todos.field('Email or username').fill(bob.email);
  await todos.field('Password').fill(testPassword);
  await todos.keys('Enter');
  await todos.hasLists('Inbox Trip');
  const address = await visitGeneralAppAndLogOut('Trip');

  // Bob logged out in the to-do app only, yet his old address in the general app asks him to log
  // in again, so that session has ended too.
  const left = screenOf(await todos.openWindow(address));
  await left.answer('Log in again');
  await left.address().toMatch(/login|register/);
});

// Service workers are blocked so that the route below sees the page's own request. The listener
// for the new window is added after Ann's window has opened, because once would otherwise be used
// up by hers. It answers the first request for the current user with a reload and, with times: 1,
// lets the same request of the reloaded page through.
test('a link between the apps leads into the own account, although somebody else is still signed in there', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  for (const person of [ann, bob]) await person.call('POST users/me/app-instances', { body: { appType: 'base' } });
  await bob.createList('Trip');
  const todos = await open({ as: bob });
  const anns = screenOf(await todos.openWindow(`${todos.url.replace('127.0.0.1', 'base.localhost')}/login`));
  await anns.send({ 'Email or username': ann.email, Password: testPassword });
  await anns.named('button', 'Ann').waitFor();
  await anns.hasSaved();

  // Bob grows impatient before the new window knows who is signed in, and reloads it.
  todos.context.once('page', opened => opened.route('**/auth/currentuser*', () => opened.reload(), { times: 1 }));
  await todos.page.bringToFront();
  await todos.listRow('Trip').click();
  const bobs = await connectToGeneralApp(todos, 'Trip');
  await bobs.named('button', 'Bob').waitFor();
  await anns.sees('We logged off user Ann.');
  await anns.answer('Continue as Bob');
  await anns.named('button', 'Bob').waitFor();
});

// The page of the public site plays the other site. It opens the general app under a hand-over
// name and answers the message from there with a ticket of Mallory's. A guest must stay a guest,
// and Ann must stay Ann.
test.each(['a guest', 'Ann'])("another site cannot sign %s in with a stranger's ticket", async victimName => {
  const { server, open } = await startApp();
  const mallory = await server.register('Mallory', { appType: 'base' });
  const { ticket } = await mallory.call('POST auth/hand-over');
  const { page, context, url, openWindow } = await open({ site: 'public', path: '/login' });
  const general = url.replace('public.', 'base.');
  if (victimName === 'Ann') {
    const { email } = await server.register('Ann', { appType: 'base' });
    const anns = screenOf(await openWindow(`${general}/login`));
    await anns.send({ 'Email or username': email, Password: testPassword });
    await anns.named('button', 'Ann').waitFor();
  }

  const opening: Promise<Page> = context.waitForEvent('page');
  const wasAsked = page.evaluate(
    ([target, ticket]) =>
      new Promise(resolve => {
        const opened = window.open(target, 'voxnik-hand-over:1')!;
        // postMessage returns nothing, so ?? true turns the answer into the true that is expected
        // below.
        addEventListener('message', () => resolve(opened.postMessage({ user: 'Mallory', ticket }, '*') ?? true));
      }),
    [general, ticket],
  );
  const victim = await opening;
  // Without this check the test would also pass if the window had never asked and the ticket had
  // never been sent.
  expect(await wasAsked).toBe(true);
  await hasStarted(victim);
  if (victimName === 'Ann') await screenOf(victim).named('button', 'Ann').waitFor();
  else await screenOf(victim).address().toBe('/register');
  // A guest can still redeem the ticket, so the window did not turn it down for being spoiled.
  expect(await server.guest.outcome('POST auth/take-over', { body: { ticket } })).toBe('ok');
});

test('a link asks the owner to connect the list, shows it to a reader as it is, and in a frame hides what it names', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob', { appType: 'base' })];
  const party = await ann.createList('Party');
  addTasks(server, party.id, ['Cake']);
  await ann.share(party, bob, 'readOnlyListUser');
  const reader = await open({ site: 'base', as: bob, path: `/c/${party.shortId}` });
  await reader.hasTasks('Cake');
  await reader.named('heading', 'Party').waitFor();

  await ann.call('POST users/me/app-instances', { body: { appType: 'base' } });
  const owner = await open({ site: 'base', as: ann, path: `/c/${party.shortId}` });
  await owner.sees('Do you want to connect "Party"');
  await owner.press('Cancel');
  await owner.address().toBe('/');

  // Once it is connected, only who may change the list can disconnect it.
  await owner.page.goto(`/c/${party.shortId}`);
  await owner.press('Connect');
  await reader.press('Party');
  await reader.press('Voxnik Universe');
  await reader.sees('Connected');
  // count does not wait, so the text Connected has to be there first; otherwise zero could just
  // mean that the dialog was not drawn yet.
  expect(await reader.named('button', 'Disconnect').count()).toBe(0);

  await ann.call('PUT lists/:listAllId/publish', { params: { listAllId: party.id } });
  const address = `${reader.url.replace('base.', 'public.')}/c/${party.shortId}?hide=listName`;
  const site = await reader.context.newPage();
  // Gives the page a real address before its content is replaced, so that the frame does not sit
  // in about:blank.
  await site.goto(`${reader.url}/alive`);
  await site.setContent(`<iframe src="${address}" width="900" height="500"></iframe>`);
  const frame = site.frameLocator('iframe');
  await frame.getByText('Cake').waitFor();
  await frame.getByRole('button', { name: 'View larger version' }).waitFor();
  expect(await frame.getByRole('heading', { name: 'Party' }).count()).toBe(0);
});

test("the general app offers no way to be rid of the to-do app's Inbox or its folder", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann');
  await account.createList('Trips');
  await account.call('POST users/me/app-instances', { body: { appType: 'base' } });
  const ann = await open({ site: 'base', as: account });
  const home = homeOf(ann);
  await ann.press('Navigation');
  await ann.hasLists('[My Lists] Inbox Trips [My Workspace]');

  // Inside its folder, the Inbox may stand anywhere.
  await home.row('Inbox').press('Alt+ArrowDown');
  await ann.hasLists('[My Lists] Trips Inbox [My Workspace]');
  // The Inbox is last in its folder now, so a further step down would take it out. Neither that
  // nor the drag into the empty folder may change the order, Trips before Inbox.
  await home.row('Inbox').press('Alt+ArrowDown');
  await ann.drag(home.row('Inbox'), ann.panel.getByText('No lists in this folder, yet.'));
  await home.hasTiles('[My Lists] Trips Inbox [My Workspace]');
  await ann.hasNoDialog();

  // Trips is the counterexample: it shows that both buttons exist under these names, so the empty
  // list for the Inbox means something.
  for (const [name, buttons] of [
    ['Trips', ['Archive', 'Delete']],
    ['Inbox', []],
  ] as const) {
    await home.tile(name).getByRole('button').click();
    await ann.sees('Latest Activity');
    expect(await ann.dialog.getByRole('button', { name: /^(Archive|Delete)$/ }).allInnerTexts()).toEqual(buttons);
    await ann.keys('Escape');
    await ann.hasNoDialog();
  }
  await ann.named('button', 'My Lists', ann.page.locator('main')).click();
  await ann.field('Description').waitFor();
  expect(await ann.page.getByRole('button', { name: /^(Disconnect|Delete Folder)$/ }).count()).toBe(0);

  const phone = await open({ site: 'base', as: account, kind: 'phone' });
  const finger = await fingerOn(phone.page);
  await finger.swipeLeft(homeOf(phone).row('Inbox'));
  await finger.tapInSwipeMenu(phone.named('button', 'Access'));
  await phone.hasMembers('Ann (List Owner)');
});
