/*
 * Plays the part of the native app around the page: `shell.tell` hands the page events such as
 * links, shares and notifications, and `shell.called` records what the page asks of the device.
 * Events told to `null` come before there is a page, as when a share or a link starts the app.
 * Where a sign-in or an import leaves the app, a separate browser walks through the outside pages,
 * and the link it ends on is handed back to the phone. The server's public address has to be
 * changed before that walk begins.
 */
import type { BrowserContext } from 'playwright-core';
import { expect, test } from 'vitest';
import { deviceWithFiles } from '@/platform/phone/testing/deviceWithFiles';
import type { Notification } from '@/shared/records/activity';
import { redPicture } from '../server/files/testing/upload';
import { serviceStandIn } from '../server/import/testing/serviceStandIn';
import { createBrowser } from '../server/outsideSignIn/testing/createBrowser';
import { useOpenIdProvider } from '../server/outsideSignIn/testing/useOpenIdProvider';
import { testPassword } from '../server/testing/startTestServer';
import { addTasks } from './testing/addTasks';
import { detailsOf } from './testing/detailsOf';
import { onServer } from './testing/onServer';
import { answersOf, phonePage, phoneShell } from './testing/phoneShell';
import { startApp } from './testing/startApp';

test('what is shared with the phone app becomes a task, also across a sign-in that no link can forge', async () => {
  const { server, open } = await startApp({ pageDir: phonePage });
  // The scheme of the app's own links is made from the server's host name, and a numeric address gives none.
  server.settings.publicUrl = server.settings.publicUrl.replace('127.0.0.1', 'localhost');
  // The one person the provider knows. Her address counts as confirmed there.
  const people = { ann: { name: 'Ann', email: 'ann@example.com', email_verified: true } };
  await useOpenIdProvider(server, people, { names: ['google'] });
  // Her token belongs to a real account, so a refusal further down can't be due to a token that
  // doesn't exist.
  const stranger = await server.register('Mallory');
  const device = deviceWithFiles();
  const uri = 'file:///shared/timetable.png';
  device.put(uri, 'image/png', await redPicture(30, 30));
  const shell = phoneShell({
    platform: 'iOS',
    ...answersOf(device.components),
    'camera.getPicture': null,
    pickFile: null,
  });
  const picture = { uri, name: 'timetable.png', type: 'image/png' };
  // Shared before anybody is signed in, so text, address and picture must be kept through the
  // whole sign-in.
  await shell.tell(null, 'share', [{ text: 'Buy tickets' }, { text: 'https://example.com' }, picture]);
  const phone = await open({ kind: 'phone', path: '/#/login', prepare: shell.install });

  /** The page over the app, as far as the link that leads back. */
  async function signInOutside() {
    await phone.press('Sign in with Google');
    // The tab's address is read from the last recorded call, so that call has to be the opening of
    // the tab.
    await expect.poll(() => shell.called.mock.lastCall?.[0]).toBe('browserTab.open');
    const start = new URL(shell.called.mock.lastCall![1] as string);
    // Puts the host name before the value the page has sent, as the page's own part alone does not
    // give the server a link into the app.
    start.searchParams.set('redirectUrl', `localhost${start.searchParams.get('redirectUrl')}`);
    const browser = createBrowser();
    // The inner call goes as far as the provider's page, the outer one on to the choice of a
    // person. Choosing Ann then leads to the link back into the app.
    const choice = await browser.open(await browser.open(start, /\/auth$/), /\/who$/);
    return browser.open(`${choice}?as=ann`);
  }
  const forged = await signInOutside();
  // The link carries a ticket and a nonce, but no token.
  expect([...forged.searchParams.keys()].sort()).toEqual(['didRegister', 'nonce', 'ticket']);
  forged.searchParams.delete('ticket');
  // Ticket out, another account's token in, with the nonce left as it was. The app must not sign
  // in with that.
  forged.searchParams.set('token', stranger.token);
  await shell.tell(phone.page, 'link', forged.href);
  await phone.sees('The sign-in was not completed.');
  await phone.answer('OK');
  // The refused link must not block a proper one, so the whole way is walked again from the
  // button.
  await shell.tell(phone.page, 'link', (await signInOutside()).href);

  const text = phone.named('textbox', 'What would you like to do today?');
  // What was shared has outlived both the refused and the completed sign-in. The box holds the
  // text alone, without the shared address.
  await expect.poll(() => text.innerText()).toBe('Buy tickets');
  // A second share while the box is open adds a line and does not replace what is there.
  await shell.tell(phone.page, 'share', [{ text: 'and a map' }]);
  await expect.poll(() => text.innerText()).toBe('Buy tickets\nand a map');
  await phone.press('Create');
  await phone.details.getByText('Buy tickets').first().waitFor();
  await detailsOf(phone).hasFiles('timetable.png');

  expect(shell.called).toHaveBeenCalledWith('shortcuts.set', [
    { type: 'GLOBAL_ADD_ENTRIES', title: 'Add Task', icon: 'Add' },
    { type: 'GLOBAL_SEARCH', title: 'Search Tasks', icon: 'Search' },
  ]);
  await shell.tell(phone.page, 'shortcut', { type: 'GLOBAL_ADD_ENTRIES' });
  // The box opened by the shortcut starts empty, as the shared text went into the task already
  // created.
  await expect.poll(() => text.innerText()).toBe('');
});

test('links, notifications and shortcuts lead to their place in the phone app, and the back button leads out', async () => {
  const { server, open } = await startApp({ pageDir: phonePage });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const trip = await bob.createList('Trip');
  addTasks(server, trip.id, ['Tickets', 'Map']);
  await bob.share(trip, ann);
  const [tickets, map] = await onServer(bob).entriesOf(trip);
  // A new version of the page waits, and takes the old one's place before that has heard of the link.
  let pageIsOld = true;
  // Filled in by `prepare` below, since the shell is built before there is a browser context,
  // while installing an update needs the context's page.
  let context: BrowserContext;
  // The update is on offer until it has been installed. Without the switch to false, the newly
  // loaded page would find an update again and never settle.
  const shell = phoneShell({
    'updates.isUpdateAvailableForInstallation': () => pageIsOld,
    async 'updates.installUpdate'() {
      pageIsOld = false;
      const [page] = context.pages();
      // Waits for the old page to load before replacing it. The navigation itself is not awaited,
      // since the page that asked for the update is the one going away.
      await page!.waitForLoadState();
      void page!.goto('/');
    },
  });
  // The link arrives before the first page does and must still open the task in the page that
  // takes over.
  await shell.tell(null, 'link', `https://voxnik.example/i/${trip.shortId}/${tickets!.shortId}`);
  const phone = await open({ kind: 'phone', as: ann, prepare: device => shell.install((context = device)) });
  const { page, details, named } = phone;
  const goBack = () => shell.tell(page, 'backButton');
  // Searches the calls made so far, not just the last, so other calls in between do no harm.
  const wasCalled = (...call: Parameters<typeof shell.called>) =>
    expect.poll(() => shell.called.mock.calls).toContainEqual(call);

  await details.getByText('Tickets').first().waitFor();
  // The app was started by the link, with no history of its own, yet back leads from the task to
  // its list and then to the lists.
  await goBack();
  await phone.hasNoDialog();
  await phone.hasTasks('Tickets', 'Map');
  await goBack();
  await phone.listRow('Trip').waitFor();

  // The server learns which phone it is, and the icon counts what is new.
  await shell.tell(page, 'pushToken', 'token of the phone');
  await wasCalled('push.setBadge', 1);
  // Holds just the fields needed to find the task, hence the cast to the full type below.
  const notification = { notificationType: 'mention', listShortId: trip.shortId, listEntryShortId: map!.shortId };
  const data = { voxnikNotification: notification as Notification };
  await shell.tell(page, 'push', { wasInForeground: true, data });
  // The same message twice: first while the app is in front, then as one that brought it there.
  // After the second, the task must be open.
  await shell.tell(page, 'push', { wasInForeground: false, data });
  await details.getByText('Map').first().waitFor();

  await shell.tell(page, 'intent', { extras: { 'com.example.VOXNIK_SHORTCUT_ID': 'GLOBAL_SEARCH' } });
  // Any name will do for the search box, as long as it has one.
  await named('searchbox', /./).fill('Tick');
  await page.getByRole('dialog').getByText('Tickets').first().waitFor();
  // From a search with results it takes two steps back until no dialog is left, a third to reach
  // the lists, and a fourth, with nowhere left to go, to leave the app.
  await goBack();
  await goBack();
  await phone.hasNoDialog();
  await goBack();
  await phone.listRow('Trip').waitFor();
  await goBack();
  await wasCalled('exitApp');
  await wasCalled('statusBar.setTextStyle', 'default');
  await wasCalled('hideSplashScreen');
});

test('the phone app fetches lists from Microsoft To Do, whose page leads back into it', async () => {
  const { server, open } = await startApp({ pageDir: phonePage, ...(await serviceStandIn()) });
  const ann = await server.register('Ann');
  const shell = phoneShell();
  // The scheme of the app's own links is made from the server's host name, and a numeric address gives none.
  const url = `http://localhost:${server.settings.port}`;
  server.settings.publicUrl = url;
  const phone = await open({ kind: 'phone', path: `${url}/#/login`, prepare: shell.install });
  // Signs in through the form, as the page is opened at the localhost address given above.
  await phone.send({ 'Email or username': ann.email, Password: testPassword });
  await phone.press("Let's go!");
  await phone.press('Import from other apps');
  await phone.choose('Microsoft To Do Import');
  await expect.poll(() => shell.called.mock.lastCall?.[0]).toBe('browserTab.open');
  // Follows the service's pages until an address with "integrations" is reached. That link is what
  // the phone gets back.
  const link = await createBrowser().open(shell.called.mock.lastCall![1] as string, /integrations/);
  await shell.tell(phone.page, 'link', link.href);
  await phone.press('Groceries');
  // Looked for inside the dialog, where the import of the chosen list is confirmed.
  await phone.named('button', 'Import', phone.dialog).click();
  await phone.listRow('Groceries').waitFor();
});
