/*
 * Tests the list shown as rows below an "Add Task" box: entering, sorting, ticking and archiving
 * tasks offline, keeping the place in a list of 2000, and turning dropped files into tasks. listOn
 * binds locators and polling checks to one page, so the same checks serve a second window or a
 * phone. The offline test depends on its preparation: both lists and the app must be on the device
 * before the connection is cut, because the page is later reloaded without it.
 */
import { range } from 'es-toolkit';
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

function listOn(page: Page) {
  const rows = page.locator('.voxnik-virtual-list__row > .voxnik-grouped-list-entries__row');
  return {
    box: page.getByRole('textbox', { name: 'Add Task' }),
    row: (title: string) => rows.filter({ has: page.getByText(title, { exact: true }) }),
    // Compares the texts of the rows in their order. The heading "Done" is a row too, so what
    // follows it in an expectation is a ticked task.
    shows: (...titles: string[]) =>
      expect.poll(async () => (await rows.allInnerTexts()).map(text => text.trim())).toEqual(titles),
    hasSelected: (title: string) =>
      expect.poll(() => page.locator('.voxnik-badge-selected').allInnerTexts()).toEqual([title]),
  };
}

/**
 * The share is the point of release as a part of the target's height. For a row at y 100 that is
 * 40 high, 0.8 gives 132, in the lower half, and the task lands below the row; 0.2 gives 108,
 * which aims above it. The eight steps send moves in between instead of a single jump.
 */
async function drag(page: Page, from: Locator, to: Locator, share = 0.8) {
  await from.hover();
  await page.mouse.down();
  const { x, y, width, height } = (await to.boundingBox())!;
  await page.mouse.move(x + width / 2, y + height * share, { steps: 8 });
  await page.mouse.up();
}

test('tasks are typed, pasted, ticked, dragged and archived without a connection', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const work = await ann.createList('Work');
  const device = await open({ as: ann, permissions: ['clipboard-read', 'clipboard-write'] });
  const { page } = device;
  const { box, row, shows, hasSelected } = listOn(page);
  for (const listId of [ann.inbox.id, work.id]) {
    // "Work" is checked as well as the Inbox, because a task is dragged to it while offline.
    await expect.poll(() => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), listId)).toBe(true);
  }
  await box.waitFor();
  await device.isInstalled();
  await device.goOffline();

  await box.click();
  await page.keyboard.type('one\ntwo\n');
  await page.evaluate(() => navigator.clipboard.writeText('a\nb\n\nc'));
  await page.keyboard.press('ControlOrMeta+v');
  await page.getByRole('button', { name: 'Create 3 Tasks' }).click();
  // Typed tasks go to the top one by one, so "two" stands above "one". Pasted lines arrive
  // together and keep their order, and the blank line makes no task: four lines, three tasks.
  await shows('a', 'b', 'c', 'two', 'one', 'Done');

  await row('b').getByRole('checkbox').click();
  await shows('a', 'c', 'two', 'one', 'Done', 'b');
  await drag(page, row('a'), row('two'));
  await shows('c', 'two', 'a', 'one', 'Done', 'b');
  // "b" is ticked, so dropping it above the open task "c" must not take it out from under "Done".
  await drag(page, row('b'), row('c'), 0.2);
  await shows('c', 'two', 'a', 'one', 'Done', 'b');
  await drag(page, row('one'), page.locator(`[list-uuid="${work.uuid}"]`), 0.5);
  await shows('c', 'two', 'a', 'Done', 'b');

  await box.click();
  // From the empty box the arrow leads to the first row, "c".
  await page.keyboard.press('ArrowDown');
  await hasSelected('c');
  // The first down archives "c" and selects "two". The five that follow without an up are repeats
  // of a held key and must not archive "two" as well.
  await page.keyboard.down('Delete');
  await hasSelected('two');
  for (let repeats = 0; repeats < 5; repeats++) await page.keyboard.down('Delete');
  await page.keyboard.up('Delete');
  // From the first row the arrow leads back to the box, so the text typed next becomes a draft
  // there.
  await page.keyboard.press('ArrowUp');
  await page.keyboard.type('not sent');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('menuitem', { name: 'Hide' }).click();
  await shows('two', 'a', 'Done');

  // Still offline: the order, the hidden done tasks and the draft must come from the device.
  await device.reload();
  await shows('two', 'a', 'Done');
  expect(await box.innerText()).toBe('not sent');

  await device.goOnline();
  // The phone is opened after this, so the task dragged to "Work" must have reached the server by
  // now.
  await device.hasSaved();
  const phone = await open({ kind: 'phone', as: ann, path: `/c/${work.shortId}` });
  await listOn(phone.page).shows('one', 'Done');
});

test('the far end of a long list is reached at once, and holds still while somebody adds tasks at the top', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  addTasks(
    server,
    ann.inbox.id,
    range(2000).map(n => `Task ${n}`),
  );
  const { page, openWindow } = await open({ as: ann });
  const { row, hasSelected } = listOn(page);
  await row('Task 0').waitFor();

  await page.keyboard.press('End');
  await hasSelected('Task 1999');
  await page.keyboard.press('ArrowUp');
  await hasSelected('Task 1998');
  const place = await row('Task 1998').boundingBox();
  // Makes sure that the row is on the screen, as a steady position far outside it would prove
  // nothing.
  expect(place!.y).toBeLessThan(800);

  await listOn(await openWindow()).box.pressSequentially('new\nnewer\n');
  // Waits until both additions from the other window have been counted here. Without this the
  // position could be compared before anything had changed.
  await expect.poll(() => page.getByRole('listitem').last().getAttribute('aria-setsize')).toBe('2003');
  expect(await row('Task 1998').boundingBox()).toEqual(place);
  await page.keyboard.press('Home');
  // The task entered last stands first.
  await hasSelected('newer');
});

test('files that are dropped on the box become tasks that carry them', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { page } = await open({ as: ann });
  const { box } = listOn(page);
  async function drop(...names: string[]) {
    // DataTransfer and File are objects of the browser, so they are built in the page and handed
    // to the event by reference.
    const dataTransfer = await page.evaluateHandle(names => {
      const carried = new DataTransfer();
      for (const name of names) carried.items.add(new File([name], name, { type: 'text/plain' }));
      return carried;
    }, names);
    await box.dispatchEvent('drop', { dataTransfer });
  }
  const filesByTitle = async () => {
    const { listEntries } = await page.evaluate(listId => voxnik.entries({ listId }).loadForListView({}), ann.inbox.id);
    // The key of the files field has a prefix in front of "_files", so it is found by its ending.
    // A task with one file is then written as "a.txt: 1".
    const filesOf = (entry: object) => Object.entries(entry).find(([key]) => key.endsWith('_files'))?.[1] as number[];
    return listEntries.map(entry => `${entry.displayString}: ${filesOf(entry).length}`);
  };

  await drop('a.txt', 'b.txt');
  await page.getByRole('button', { name: 'Create 2 Tasks' }).click();
  await expect.poll(filesByTitle).toEqual(['a.txt: 1', 'b.txt: 1']);
  await box.fill('Tickets');
  // With text in the box both files go to a single task of that title; with the box empty, as
  // above, they made one task per file.
  await drop('c.txt', 'd.txt');
  await page.getByRole('button', { name: 'Create 1 Task' }).click();

  await expect.poll(filesByTitle).toEqual(['Tickets: 2', 'a.txt: 1', 'b.txt: 1']);
});
