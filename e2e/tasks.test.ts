import { range } from 'es-toolkit';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { findByTag } from '@/shared/entries/getTaskData';
import { valueKey } from '@/shared/records/entry';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import type { DeviceOptions } from './testing/openDevice';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/** Ann in her list "Trip". */
async function openTrip(titles: string[], options?: DeviceOptions) {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, titles);
  const path = `/c/${trip.shortId}`;
  const ann = await open({ as: account, path, ...options });
  await ann.card(titles[0]!).waitFor();
  const first = async () => (await onServer(account).entriesOf(trip))[0];
  const notes = findByTag(
    await account.call('GET lists/:listAllId/elements', { params: { listAllId: trip.id } }),
    'todos',
    'notes',
  )!;
  return { account, trip, path, ann, first, notes };
}

test('tasks are kept with the keyboard alone', async () => {
  const { ann } = await openTrip(['Flights', 'Hotel', 'Maps', 'Camera']);
  const { page, keys } = ann;

  await keys('ArrowUp');
  await page.keyboard.type('Passport\n');
  await ann.card('Passport').waitFor();
  await keys('ArrowDown', 'ArrowDown');
  await ann.hasFocusOn(ann.card('Flights'));
  await keys('Enter');
  await page.keyboard.type(' home\n');
  await ann.hasFocusOn(ann.card('Flights home'));

  // The details take the focus, and give it back to where the arrows go on.
  await keys('Alt+Enter');
  await ann.hasFocusOn(ann.details);
  await ann.named('button', 'Notes', ann.details).press('Enter');
  await page.keyboard.type('Window seat');
  await keys('Control+Enter');
  await ann.details.getByText('Window seat').waitFor();
  await keys('Escape');
  await ann.hasFocusOn(ann.card('Flights home'));
  await keys('ArrowDown');
  await ann.hasSelected('Hotel');

  // A dialog has the keys to itself.
  await keys('ControlOrMeta+k');
  await ann.named('button', 'Close', ann.named('dialog', 'Shortcuts')).focus();
  expect(await ann.dialog.innerText(), 'keys that do nothing here').not.toMatch(/kanban|reorder|extend|quick add/i);
  await keys('Delete', 'Escape');
  await ann.hasNoDialog();
  await ann.hasSelected('Hotel');

  // A held key takes one task.
  await page.keyboard.down('Delete');
  await ann.hasSelected('Maps');
  for (let repeats = 0; repeats < 5; repeats++) await page.keyboard.down('Delete');
  await page.keyboard.up('Delete');

  await keys('ArrowDown');
  await ann.hasFocusOn(ann.card('Camera'));
  await keys('Shift+F10');
  await ann.named('menuitem', 'Archive').waitFor();
  await keys('Tab', 'ArrowUp', 'Enter');
  await ann.hasTasks('Passport', 'Flights home', 'Maps');

  // The focus is still on one task, but Enter is for all that are selected.
  await keys('ArrowDown', 'ControlOrMeta+a');
  await ann.named('button', '3 selected').waitFor();
  await keys('Enter');
  await ann.named('heading', 'Change Values of 3 Tasks').waitFor();
  await keys('Escape');
  await ann.hasNoDialog();
  await keys('Escape');
  await ann.hasSelected();
  await keys('Home');
  await ann.hasFocusOn(ann.card('Passport'));
  await keys('Tab', 'Space', 'Escape');
  await ann.hasTasks('Flights home', 'Maps', '✓Passport');
  await ann.hasSelected();
});

test('a task has an address, a menu, files, and notes that outlive a reload', async () => {
  const { account, trip, path, ann, first, notes } = await openTrip(['Pack', 'Travel']);
  const { page, details, keys } = ann;
  const { created_at } = (await first())!;

  await ann.card('Pack').click({ button: 'right' });
  await page.keyboard.type(' never mind');
  await keys('Escape');
  await ann.card('Pack').click({ button: 'right' });
  await page.keyboard.type(' & go');
  await ann.choose('Mark as Starred');
  await ann.fromMenuOf(ann.card('Travel'), 'Duplicate');
  await ann.hasTasks('Pack & go★', 'Travel', 'Travel');
  await expect.poll(first).toMatchObject({ displayString: 'Pack & go', created_at });

  await ann.card('Pack & go').click();
  await ann.writeNotes('Socks');
  await ann.named('link', 'Next', details).click();
  await details.getByText('Travel').waitFor();
  await ann.named('link', 'Previous', details).click();
  await details.getByText('Socks').waitFor();
  await ann.writeNotes(' never mind');
  await keys('Escape');
  await ann.writeNotes(', boots');
  await ann.reload();
  await details.getByText('Socks, boots').waitFor();

  await ann.named('button', 'Pack & go', details).click();
  await page.keyboard.type(' early\n');
  await expect
    .poll(first)
    .toMatchObject({ displayString: 'Pack & go early', [valueKey(notes, 'text')]: 'Socks, boots' });
  // The server can know the title before its editor has closed, which keeps the keys until then.
  await ann.named('button', 'Pack & go early', details).waitFor();
  await keys('Control+m');
  await details.and(ann.dialog).waitFor();
  await keys('ArrowRight');
  await details.getByText('Travel').waitFor();
  await keys('Control+m');
  await ann.hasNoDialog();

  await ann.context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await ann.fromDetailsMenu('Share link');
  await ann.sees('The link was copied');
  await page.goto(await page.evaluate(() => navigator.clipboard.readText()));
  await details.getByRole('checkbox', { name: 'Travel' }).click();
  await ann.hasSelected('✓Travel');
  await keys('Escape');
  await ann.address().toBe(`${path}/trip`);
  await ann.hasSelected();
  await page.goto(`/i/${trip.shortId}/nowhere`);
  await ann.address().toBe(`${path}/trip`);

  const hasFiles = (title: string, count: number) =>
    ann
      .card(title)
      .locator('.voxnik-badge-control-files', { hasText: String(count) })
      .waitFor();
  await ann.dropFiles(ann.card('Pack & go early'), 'list.txt');
  await hasFiles('Pack & go early', 1);
  await ann.dropFiles(ann.box, 'a.txt', 'b.txt');
  await ann.press('Create 2 Tasks');
  await hasFiles('a.txt', 1);
  await hasFiles('b.txt', 1);
  await ann.box.fill('Tickets');
  await ann.dropFiles(ann.box, 'not.txt', 'these.txt', 'three.txt');
  await ann.sees('You dropped 3 files');
  await keys('Escape');
  await ann.dropFiles(ann.box, 'c.txt', 'd.txt');
  await ann.press('Create 1 Task');
  await hasFiles('Tickets', 2);

  const downloads: string[] = [];
  const watch = (window: Page) => window.on('download', download => downloads.push(download.suggestedFilename()));
  watch(page);
  ann.context.on('page', watch);
  await ann.dropFiles(ann.card('Travel'), 'map.png');
  await page.locator('.voxnik-badge-image img').click();
  await ann.named('img', 'map.png', ann.dialog).waitFor();
  await ann.press('Download');
  await expect.poll(() => downloads).toContain('map.png');
  await ann.press('Delete');
  await ann.sees('Delete map.png');
  await ann.answer('Delete');
  await page.locator('.voxnik-badge-image').waitFor({ state: 'detached' });

  await ann.openList('Inbox');
  await page.goBack();
  await ann.card('Tickets').waitFor();
  await account.call('DELETE lists/:listAllId', { params: { listAllId: trip.id } });
  await ann.address().toContain(account.inbox.shortId);
});

test('a long list holds still under changes, and "all" means all but the exceptions, in the archive too', async () => {
  const { ann, path } = await openTrip(range(600).map(n => `Task ${n}`));
  const { page, keys } = ann;
  const other = screenOf(await ann.openWindow(path));
  async function addInOtherWindow(title: string, rowCount: number) {
    await other.page.bringToFront();
    await other.add(title);
    await page.bringToFront();
    await page.locator(`main [aria-setsize="${rowCount}"]`).first().waitFor();
  }

  await page.bringToFront();
  await keys('End');
  await ann.hasSelected('Task 599');
  await ann.hasFocusOn(ann.card('Task 599'));
  await keys('ArrowUp');
  await ann.hasSelected('Task 598');
  const place = await ann.card('Task 598').boundingBox();
  expect(place!.y).toBeLessThan(800);
  await addInOtherWindow('New', 602);
  expect(await ann.card('Task 598').boundingBox()).toEqual(place);
  await keys('Home');
  await ann.hasSelected('New');

  // What arrives after "select all" was not meant.
  await keys('ControlOrMeta+a');
  await ann.toggleSelected('New', 'Task 3');
  await addInOtherWindow('Newer', 603);
  await ann.named('button', '599 selected').waitFor();
  await keys('Delete');
  await ann.answer('Archive 599 Tasks');
  await ann.hasTasks('Newer', 'New', 'Task 3');
  await ann.hasSelected();
  await other.hasTasks('Newer', 'New', 'Task 3');
  await other.page.close();

  await ann.toggleSelected('Newer', 'New');
  await ann.press('2 selected');
  await ann.choose('Duplicate');
  await ann.answer('Duplicate');
  await ann.hasTasks('Newer', 'Newer', 'New', 'New', 'Task 3');

  // From here on the Inbox is on the screen, but it is the dialog's list whose tasks are meant.
  const toggle = (title: string) => ann.dialog.getByText(title, { exact: true }).click({ modifiers: ['Alt'] });
  await ann.openList('Inbox');
  await ann.add('Stays');
  await ann.openSettingsOf('Trip');
  await ann.press('Archive');
  await ann.named('button', 'Restore 599 Tasks').waitFor();
  await toggle('Task 0');
  await ann.goOffline();
  await ann.sees('part of the archive may be missing');
  await ann.press('Restore 1 Task');
  await ann.answer('Restore');
  await ann.dialog.getByText('Task 0').waitFor({ state: 'detached' });
  await ann.goOnline();
  await ann.hasSaved();
  await ann.named('button', 'Restore 598 Tasks').waitFor();

  await toggle('Task 1');
  await page.mouse.wheel(0, 100_000);
  await toggle('Task 599');
  await ann.press('2 selected');
  await ann.choose('Reverse selection');
  await ann.press('Delete 596 Tasks');
  await ann.answer('Delete');
  await ann.hasArchived('Task 1', 'Task 599');

  await ann.press('Settings');
  await ann.press('Move Tasks to List');
  await ann.press('Move Tasks');
  await ann.sees('Moved 6 Tasks to Inbox.');
  await ann.card('Task 0').waitFor();
  await ann.card('Stays').waitFor();
});

test('on a phone a task is a page: rich notes are shown safely, and going back saves them', async () => {
  const { account, trip, ann, first, notes } = await openTrip(['Pack'], { kind: 'phone' });
  const { page, details } = ann;
  const [text, textType] = [valueKey(notes, 'text'), valueKey(notes, 'textType')];
  await account.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { listAllId: trip.id, entryAllId: (await first())!.uuid },
    body: { [text]: '<b>Socks</b><img src="x" onerror="boom()">', [textType]: 'html' },
  });

  await ann.card('Pack').tap();
  await details.locator('b', { hasText: 'Socks' }).waitFor();
  await ann.press('Mark as Starred');
  await ann.writeNotes(' and shoes');
  await page.goBack();
  await details.waitFor({ state: 'detached' });
  await ann.hasTasks('Pack★');
  await expect
    .poll(first)
    .toMatchObject({ [text]: expect.stringMatching(/^<b>Socks<\/b>.*and shoes/), [textType]: 'html' });

  await ann.card('Pack').tap();
  await ann.fromDetailsMenu('Delete Task');
  await ann.answer('Delete');
  await details.waitFor({ state: 'detached' });
  await expect.poll(first).toBeUndefined();
});
