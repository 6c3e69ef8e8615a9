/*
 * Drives the app on touch screens, from a first registration to the same tasks on a second device.
 * The long journey is one chain: lists, order, stars and notes made early are what the tablet must
 * show at the end, and its middle part runs without a connection, from `goOffline` to `goOnline`.
 * Expected orders are written out in full after the steps, so a change to one step shifts the
 * lists below it. Two short tests then look at layout: a new row scrolled into view, and a start
 * in landscape without a shift.
 */
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { fingerOn, hideEscapeOnRequest } from './testing/finger';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/**
 * Width and height are swapped where the phone is held sideways, which gives 844 by 390.
 */
const upright = { width: 390, height: 844 };

test('a newcomer keeps tasks and lists with one finger, partly without a connection, and finds them on a tablet', async () => {
  const { open } = await startApp();
  const phone = await open({ kind: 'phone', permissions: ['clipboard-read', 'clipboard-write'] });
  const { page } = phone;
  // An init script runs when a document is loaded, so the page that is already open needs the
  // reload below to get it.
  await phone.context.addInitScript(hideEscapeOnRequest);
  await phone.reload();
  const finger = await fingerOn(page);
  const { box, named, card, sees, hasTasks, hasLists, hasNoDialog } = screenOf(page);
  const tap = (name: string) => finger.tap(named('button', name));
  const choose = (name: string) => finger.tap(named('menuitem', name));
  const footer = page.getByRole('contentinfo');

  await named('textbox', 'Email').fill('mia@example.com');
  await named('textbox', 'Name').fill('Mia');
  await named('textbox', 'Password').fill(testPassword);
  await tap('Create free account');
  await tap("Let's go!");
  await named('link', 'Inbox').tap();
  await sees('Nothing to do here yet');

  // With the keyboard up, the footer leaves what room there is to the tasks.
  await box.tap();
  // The viewport shrinks from 844 to 430 in height, as it does when a keyboard takes the lower
  // half. The footer must give way and come back later with the full height.
  await page.setViewportSize({ ...upright, height: 430 });
  await footer.waitFor({ state: 'hidden' });
  await page.keyboard.type('Milk\nBread');
  await tap('Create');
  // Of the typed lines the later one ends on top. The pasted lines further down keep their own
  // order and go above both.
  await hasTasks('Bread', 'Milk');
  await page.evaluate(() => navigator.clipboard.writeText('Soap\nTea\nFigs\nRice\nOats'));
  await page.keyboard.press('ControlOrMeta+v');
  await tap('Create 5 Tasks');
  await page.setViewportSize(upright);
  await hasTasks('Soap', 'Tea', 'Figs', 'Rice', 'Oats', 'Bread', 'Milk');

  await finger.swipeLeft(card('Milk'));
  await tap('Move to List');
  // The Inbox is still the sole list, so there is nowhere to move the task to.
  await sees('There is no other list');
  await tap('Cancel');

  // Back, whether by the arrow or by the system, never leads into what has just been left.
  await card('Milk').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).tap();
  // The address is awaited first, because going back before the dialog has been left would start
  // from the wrong place in the history.
  await page.waitForURL(/\/c\//);
  await page.goBack();
  await hasLists('Inbox');
  await tap('Create List');
  await named('textbox', 'Name').waitFor();
  // The same rule for a dialog: the gesture closes it and stays on the lists.
  await finger.goBack();
  await hasNoDialog();

  // New lists go to the end, which gives Inbox, Shop, Books, Old. The next drag turns Shop and
  // Books round.
  for (const name of ['Shop', 'Books', 'Old']) {
    await tap('Create List');
    await named('textbox', 'Name').fill(name);
    await tap('Create');
    // The next round presses the button behind the dialog, so the dialog has to be gone.
    await hasNoDialog();
  }
  await finger.dragAbove(named('link', 'Books'), named('link', 'Shop'));
  await hasLists('Inbox Books Shop Old');
  await finger.swipeLeft(named('link', 'Books'));
  await tap('More');
  await choose('Move to new Folder');
  await page.getByRole('dialog').getByRole('textbox').fill('Spare');
  await tap('Create');
  // Brackets mark a folder, and what follows them lies in it. Books therefore leaves its second
  // place and comes after Old.
  await hasLists('Inbox Shop Old [Spare] Books');
  await finger.swipeLeft(named('button', 'Spare'));
  await tap('Settings');
  await named('textbox', 'Folder Name').fill('Leisure');
  await tap('Done');
  await finger.swipeLeft(named('link', 'Old'));
  await tap('More');
  await choose('Archive');
  await tap('Archive');
  await hasLists('Inbox Shop [Leisure] Books');
  await tap('Mia');
  await choose('Archived Lists');
  await tap('Restore');
  await sees('List restored');
  await finger.goBack();
  // Going back from the archive leads to the folder's settings, which have to be closed before the
  // lists can be read.
  await named('textbox', 'Folder Name').waitFor();
  await tap('Done');
  // The restored list returns to its old place, between Shop and the folder.
  await hasLists('Inbox Shop Old [Leisure] Books');

  await tap('Mia');
  await choose('Settings');
  await tap('Theme');
  await named('switch', 'Dark Mode').tap();
  await page.locator('body.voxnik-dark-theme').waitFor();
  await finger.goBack();
  await tap('Done');

  await phone.goOffline();
  await page.getByRole('banner').getByText('Offline').waitFor();
  await tap('Create List');
  await named('textbox', 'Name').fill('Later');
  await page.keyboard.press('Enter');
  await page
    .getByRole('dialog')
    .getByText(/offline/i)
    .waitFor();
  // Creating a list needs the connection. The refusal must leave the dialog open with the typed
  // name in it, so nothing has to be typed again.
  expect(await named('textbox', 'Name').inputValue()).toBe('Later');
  await tap('Cancel');

  await named('link', 'Inbox').tap();
  await named('link', 'Soap').waitFor();
  // Ticked in this order, Tea ends before Soap: what was done last leads the done tasks.
  for (const title of ['Soap', 'Tea']) await named('checkbox', title).tap();
  await hasTasks('Figs', 'Rice', 'Oats', 'Bread', 'Milk', '✓Tea', '✓Soap');
  // Sorting by title a second time turns the order round. Done tasks stay behind the open ones
  // both times and are sorted among themselves, so Soap, Tea becomes Tea, Soap. The titles hold no
  // spaces, which lets one string be split into the expected list.
  for (const order of ['Bread Figs Milk Oats Rice ✓Soap ✓Tea', 'Rice Oats Milk Figs Bread ✓Tea ✓Soap']) {
    await tap('Sort');
    await choose('Title');
    await hasTasks(...order.split(' '));
  }
  // Starts from the descending order Rice, Oats, Milk, Figs, Bread, and takes Milk from third
  // place to first.
  await finger.dragAbove(card('Milk'), card('Rice'));
  await hasTasks('Milk', 'Rice', 'Oats', 'Figs', 'Bread', '✓Tea', '✓Soap');
  await finger.swipeLeft(card('Bread'));
  await finger.tapInSwipeMenu(named('button', 'Mark as Starred'));
  await card('Bread').getByRole('img', { name: 'Favorite' }).waitFor();
  // Until the row is back, a tap would only close its menu.
  await page.locator('.voxnik-ui-swipeable--active').waitFor({ state: 'detached' });

  // Turning the phone and leaving in the middle of a word lose nothing.
  await card('Milk').tap();
  await tap('Milk');
  // The typing goes on at the end of the title, so Milk becomes Milkshake, the name used from here
  // on.
  await page.keyboard.type('shake\n');
  await tap('Notes');
  await page.keyboard.type('Two lit');
  await page.setViewportSize({ width: upright.height, height: upright.width });
  // No second tap comes before this: the notes must keep focus and cursor through the turn, or
  // "Two lit" and "res" would not join to the "Two litres" that the tablet looks for.
  await page.keyboard.type('res');
  await page.setViewportSize(upright);
  // Leaves straight from the notes without confirming anything, so going back has to keep what was
  // typed.
  await page.goBack();
  await hasNoDialog();

  // The row's place is taken before editing begins and compared afterwards, as the rows must not
  // jump when they become selectable.
  const place = await card('Rice').boundingBox();
  await tap('Edit');
  // Nothing is selected yet, so the buttons that act on tasks are disabled, while Done stays
  // usable.
  await expect.poll(() => footer.locator(':disabled').allTextContents()).toEqual(['Move', 'Archive', 'More']);
  expect(await card('Rice').boundingBox()).toEqual(place);
  for (const title of ['Milkshake', 'Bread']) await card(title).tap();
  await sees('2 selected');
  await tap('Move');
  await page.getByRole('dialog').getByRole('button', { name: 'List' }).tap();
  await named('option', 'Shop').tap();
  await tap('Move Tasks');
  // Editing goes on after the move, and these taps select again instead of opening the details.
  for (const title of ['Rice', 'Oats']) await card(title).tap();
  await tap('Archive');
  await tap('Archive 2 Tasks');
  // Of the five open tasks two were moved to Shop and two archived, which leaves Figs.
  await hasTasks('Figs', '✓Tea', '✓Soap');
  await footer.getByRole('button', { name: 'Done' }).tap();
  // There is still no connection, so the page and the tasks must come from what the phone has
  // kept.
  await phone.reload();
  await hasTasks('Figs', '✓Tea', '✓Soap');

  await tap('Back');
  await tap('Mia');
  await choose('Logout');
  await page.getByRole('button', { name: 'Logout is not available offline.' }).tap();
  await phone.goOnline();
  // What was done offline has to be stored before the logout further down, or the tablet could not
  // find it.
  await phone.hasSaved();

  await named('link', 'Inbox').tap();
  await tap('Inbox');
  await tap('Archive');
  await tap('Restore 2 Tasks');
  await page
    .getByRole('alertdialog')
    .getByRole('button', { name: /^Restore/ })
    .tap();
  // Rice and Oats were the whole archive, so restoring both empties it.
  await sees('There are no archived Tasks');
  await page.goBack();
  await tap('Mia');
  await choose('Logout');
  await page.waitForURL(/\/(login|register)$/);

  const tablet = await open({ kind: 'tablet', path: '/login' });
  const there = screenOf(tablet.page);
  await there.named('textbox', 'Email or username').fill('mia@example.com');
  await there.named('textbox', 'Password').fill(testPassword);
  await tablet.page.keyboard.press('Enter');
  await there.hasLists('Inbox Shop Old [Leisure] Books');
  // A tablet has lists and tasks side by side, so the Inbox can be read without opening it. The
  // restored tasks stand before Figs again.
  await there.hasTasks('Rice', 'Oats', 'Figs', '✓Tea', '✓Soap');
  await there.named('link', 'Shop').tap();
  await there.card('Bread').getByRole('img', { name: 'Favorite' }).waitFor();
  await there.card('Milkshake').tap();
  await there.sees('Two litres');
});

test('a new list comes into view on a long home screen', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const mia = await server.register('Mia');
  const { page, named, field, listRow, hasNoDialog } = await open({ as: mia, kind: 'phone' });
  // The app must be up before the lists are made, so that they reach a home screen already in use.
  await named('button', 'Create List').waitFor();
  const folder = await mia.call('POST workspaces', { body: { name: 'Many' } });
  // Created one after another, so that List 30 is the last to arrive and its row shows that the
  // others are there.
  for (let number = 1; number <= 30; number++)
    await mia.call('POST workspaces/:workspaceAllId/lists', {
      params: { workspaceAllId: folder.id },
      body: { name: `List ${number}` },
    });
  await listRow('List 30').waitFor();

  await named('button', 'Create List').tap();
  await field('Name').fill('Shop');
  await page.keyboard.press('Enter');
  await hasNoDialog();
  await listRow('Shop').waitFor();
  // Runs inside the page and can use nothing from outside. A row counts as visible if the element
  // at its middle belongs to it. On a screen 844 high, a row at y 900 with height 50 has its
  // middle at 925, where `elementFromPoint` gives null, and `contains(null)` is false. A row
  // covered by something else fails too.
  const isOnTop = (row: Element) => {
    const { x, y, width, height } = row.getBoundingClientRect();
    return row.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  // Polled, because scrolling may still be under way when the row already exists.
  await expect.poll(() => listRow('Shop').evaluate(isOnTop)).toBe(true);
});

test('a phone held sideways keeps no room for a panel while it starts', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const viewport = { width: upright.height, height: upright.width };
  const phone = await open({ as: account, kind: 'phone', viewport, path: `/c/${account.inbox.shortId}` });
  // Has to be in place before the page builds anything, hence an init script and the reload after
  // it. The shift to be caught may last for a moment only, so the observer measures at changes to
  // the document instead of once at the end.
  await phone.page.addInitScript(() =>
    new MutationObserver(() => {
      // A left edge of 0, or no `main` yet, counts as fine. The mark is never taken back, so one
      // shift during the start is enough to fail the check below.
      if (document.querySelector('main')?.getBoundingClientRect().x) sessionStorage.wasPushedAside = 'yes';
    }).observe(document, { subtree: true, childList: true }),
  );
  await phone.reload();
  await phone.named('button', 'Back').waitFor();
  expect(await phone.page.evaluate(() => sessionStorage.getItem('wasPushedAside'))).toBe(null);
});
