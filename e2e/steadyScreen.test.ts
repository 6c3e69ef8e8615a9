/*
 * Checks that the screen does not move under the user's hands, and that it tells the truth when
 * there is no connection or no storage. Where a pause matters, the tests stop the page's clock and
 * run it forward themselves, so that rows move only when the story lets time pass. Positions are
 * measured before the clicks and not looked up again, which is how a row that moves too early gets
 * noticed.
 */
import { expect, test } from 'vitest';
import { threadKey } from '@/sdk/core/facade/chooseThread';
import { addTasks } from './testing/addTasks';
import { createShop, wares } from './testing/createShop';
import { onServer } from './testing/onServer';
import type { DeviceOptions } from './testing/openDevice';
import { startApp } from './testing/startApp';

/**
 * Each character of titles becomes a task of its own, so 'ab' gives the two tasks a and b. It
 * returns once they are all on screen in this order, which lets a test measure or click right
 * away.
 */
async function openInbox(titles: string, options: DeviceOptions = {}) {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  addTasks(server, account.inbox.id, [...titles]);
  const ann = await open({ as: account, ...options });
  await ann.hasTasks(...titles);
  return { account, ann, page: ann.page };
}

test.each(['desktop', 'tablet'] as const)('on a %s ticked rows stay until a pause, a key or a drop', async kind => {
  const { ann, page } = await openInbox('abcdefg', { kind });
  const boxes = await Promise.all([...'abc'].map(title => ann.card(title).getByRole('checkbox').boundingBox()));
  // The page's timers stand still, so the pause comes when the story says so.
  await page.clock.install();
  // The clock can only be paused at a time ahead of it, and a minute leaves room for slow steps.
  await page.clock.pauseAt(Date.now() + 60_000);
  for (const [index, box] of boxes.entries()) {
    const point = [box!.x + box!.width / 2, box!.y + box!.height / 2] as const;
    // Clicks on bare points. A locator would find its row wherever it had gone, and hide the jump.
    await (kind === 'desktop' ? page.mouse.click(...point) : page.touchscreen.tap(...point));
    // With index 1, a and b are ticked and all seven are still in their places.
    await ann.hasTasks(...[...'abcdefg'].map((title, place) => (place <= index ? `✓${title}` : title)));
  }
  await ann.hasSaved();
  await page.clock.runFor(1000);
  // The ticked rows go below the open ones, the last one ticked first.
  await ann.hasTasks('d', 'e', 'f', 'g', '✓c', '✓b', '✓a');

  // A key moves the row at once, without any time passing on the clock.
  await ann.card('d').getByRole('checkbox').press('Space');
  await ann.hasTasks('e', 'f', 'g', '✓d', '✓c', '✓b', '✓a');

  await ann.tick('e');
  await ann.hasTasks('✓e', 'f', 'g', '✓d', '✓c', '✓b', '✓a');
  const [f, g] = await Promise.all([...'fg'].map(title => ann.card(title).boundingBox()));
  await page.mouse.move(g!.x + 200, g!.y + 10);
  await page.mouse.down();
  // The pause runs out while the button is held, and ✓e has to stay all the same. If it left, f's
  // old place would now be g's own, and the drop would not bring g before f.
  await page.clock.runFor(1000);
  await page.mouse.move(f!.x + 200, f!.y + 10, { steps: 5 });
  await page.clock.runFor(2000);
  await page.mouse.up();
  await ann.hasTasks('g', 'f', '✓e', '✓d', '✓c', '✓b', '✓a');
});

test.each(['table', 'board'] as const)('in a %s the boxes can be ticked where they stand', async screen => {
  const { server, open } = await startApp();
  const register = (name: string) => server.register(name, { appType: 'base' });
  const ann = await register('Ann');
  const shop = await createShop(screen, ann, await register('Bob'));
  const { page } = await open({ site: 'base', as: ann, path: shop.path });
  const rows = page.locator(`main ${screen === 'table' ? '[role=row][list-entry-uuid]' : '.voxnik-badge'}`);
  // All rows have to be there before one is picked by its number.
  await expect.poll(() => rows.count()).toBe(wares.length);
  const uuidOf = (row: number) => rows.nth(row).getAttribute('list-entry-uuid');
  const fourth = await uuidOf(3);
  const boxes = await Promise.all([0, 1, 2].map(row => rows.nth(row).getByRole('checkbox').boundingBox()));
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  for (const [index, box] of boxes.entries()) {
    await page.mouse.click(box!.x + box!.width / 2, box!.y + box!.height / 2);
    await expect.poll(() => rows.getByRole('checkbox', { checked: true }).count()).toBe(index + 1);
  }
  await page.clock.runFor(1000);
  // Once the three ticked rows have left, the fourth is the first.
  await expect.poll(() => uuidOf(0)).toBe(fourth);
});

test('what is typed after making a list becomes its first task, also before the list has opened', async () => {
  const { ann, page } = await openInbox('a');
  await ann.press('Create List');
  await ann.field('Name').fill('Post');
  await ann.keys('Enter');
  await ann.listRow('Post').waitFor();
  // Dialogs inside an inert part of the page do not count.
  await page.locator('[role=dialog]:not([inert] *)').waitFor({ state: 'detached' });
  // Typed in two parts, to whatever has the focus. The first does not wait for the list to open,
  // and a lost letter would show in the title.
  await page.keyboard.type('Buy st');
  await ann.hasFocusOn(ann.box);
  await page.keyboard.type('amps\n');
  await ann.hasTasks('Buy stamps');
  await ann.hasLists('Inbox Post');
});

test('the lists panel gives way to a narrow window and to an open task, and comes back', async () => {
  const { ann, page } = await openInbox('ab', { viewport: { width: 820, height: 800 } });
  // Polls the width of the main area. In a window of 820 the lists panel takes 280 and leaves 540.
  const leaves = (width: number) =>
    expect.poll(async () => (await page.getByRole('main').boundingBox())?.width).toBe(width);
  await leaves(540);
  await ann.card('a').click();
  await leaves(420);
  await ann.rename('a', 'Milk');
  await ann.named('region', 'Milk').waitFor();
  await ann.named('button', 'Close', ann.details).click();
  await leaves(540);

  // Too narrow for a panel beside the tasks: main has the full 420, and the lists open as a dialog
  // instead.
  await page.setViewportSize({ width: 420, height: 800 });
  await leaves(420);
  await ann.press('Navigation');
  await ann.hasLists('Inbox');
  await ann.keys('Escape');
  await ann.hasNoDialog();
  await page.setViewportSize({ width: 820, height: 800 });
  await leaves(540);
});

test('a sign-out that is refused leaves the screen as it is', async () => {
  const { account, ann, page } = await openInbox('a');
  await account.createList('Trip');
  await ann.openList('Trip');
  const address = page.url();
  await ann.goOffline();
  await page.locator('.brolix-ui-navigation-user').click();
  await ann.named('menuitem', 'Logout', ann.named('menu', 'Ann')).click();
  await ann.sees('not available offline');
  // The address is compared only after the message has gone, so that a late change of screen would
  // be noticed too.
  await page.getByRole('alert').waitFor({ state: 'detached' });
  expect(page.url()).toBe(address);
});

test('with a full storage and no connection, the window says that it alone has the changes', async () => {
  const { account, ann, page } = await openInbox('a');
  // The data layer runs on the page's thread here, so that the story can make its store fail. After lowering the
  // browser's quota instead, it would take half a minute until writing fails.
  await page.evaluate(key => localStorage.setItem(key, 'main thread'), threadKey);
  await ann.reload();
  await ann.isReadyForOffline(account.inbox);
  // Replaced only after the inbox is ready for offline use, as nothing can be put into the store
  // from here on. The replacement lasts until the page is loaded anew.
  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('Full.', 'QuotaExceededError');
    };
  });
  await ann.goOffline();
  await ann.add('Milk');
  await ann.hasTasks('Milk', 'a');
  await ann.sees('exist only in this window');

  // Waiting begins before the close that brings up the dialog. Dismissing it keeps the window
  // open, and with it the only copy of Milk.
  const asked = page.waitForEvent('dialog');
  await page.close({ runBeforeUnload: true });
  await (await asked).dismiss();

  await ann.goOnline();
  await onServer(account).hasTasks(account.inbox, 'Milk', 'a');
  await page.getByText('exist only in this window').waitFor({ state: 'detached' });
  await ann.reload();
});
