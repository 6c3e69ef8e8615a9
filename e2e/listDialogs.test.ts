/*
 * Goes through the dialogs for lists, folders and archives, on a computer and a phone, with the
 * connection cut in places. The small helpers at the top carry much of it: top and button look in
 * the frontmost dialog, soon repeats a reading until it fits, and outlineOf asks the server for
 * folders and lists. Changes are made in the page and then compared with the server, or made
 * through the API and awaited in the page.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { List } from '@/shared/records/list';
import type { TestPerson } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

/**
 * The last dialog in the document is taken for the one in front. A locator is looked up anew at
 * each use, so the same call follows as dialogs open and close.
 */
const top = (page: Page) => page.locator('[role=dialog], [role=alertdialog]').last();
/**
 * Exact names matter, as several are the beginning of others: 'Archive' and 'Archive List', 'Move'
 * and 'Move to Folder'.
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true });
/**
 * The last of no dialogs counts as detached, so this waits until none is left.
 */
const allClosed = (page: Page) => top(page).waitFor({ state: 'detached' });
const soon = <T>(read: () => Promise<T>) => expect.poll(read, { timeout: 10_000 });

/** On the server: each folder with its lists. */
const outlineOf = (person: TestPerson) =>
  soon(async () => {
    const workspaces = await person.call('GET users/me/workspacesWithLists');
    // A folder without lists leaves its place empty: 'Inbox,Trip |  | Garden' has three folders,
    // the second one empty.
    return workspaces.map(({ lists }) => lists.map(({ name }) => name).join()).join(' | ');
  });

async function addTasks(person: TestPerson, list: List, titles: string[]) {
  const params = { listAllId: list.id };
  const title = (await person.call('GET lists/:listAllId/elements', { params })).find(field => field.isPrimary)!;
  // Posted one by one with the positions 1, 2, 3 and so on; a second call for the same list begins
  // at 1 again.
  for (const [index, text] of titles.entries()) {
    const body = { sortOrder: index + 1, [`${title.uuid}_text`]: text };
    await person.call('POST lists/:listAllId/entries', { params, body });
  }
}

async function openSettings(page: Page, name: string) {
  await page.getByRole('navigation').getByRole('link', { name }).click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Settings' }).click();
  // The Description field stands for the finished dialog; a caller may count elements straight
  // afterwards, which does not wait.
  await top(page).getByRole('textbox', { name: 'Description' }).waitFor();
}

test('a list is made in a new folder, set up, archived and brought back, and the folder is deleted', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const { page, goOffline, goOnline } = await open({ as: ann });

  await page.getByRole('navigation').getByRole('button', { name: 'Create List' }).click();
  // Without a name Enter must leave the dialog and the focus as they are, since the next keys go
  // to whatever has the focus.
  await top(page).getByRole('textbox').press('Enter');
  await page.keyboard.type('Trip');
  await goOffline();
  await top(page).getByText('It is not possible to create lists offline').waitFor();
  // Offline, Enter must not lose the name: it is still in the field once the connection is back.
  await page.keyboard.press('Enter');
  await goOnline();
  expect(await top(page).getByRole('textbox').inputValue()).toBe('Trip');
  await button(page, 'Create').click();
  await soon(() => page.title()).toContain('Trip');
  await outlineOf(ann).toBe('Inbox,Trip');
  const work = await ann.call('POST workspaces', { body: { name: 'Work' } });

  await page.getByRole('navigation').getByRole('button', { name: 'Create List' }).first().click();
  await top(page).getByRole('textbox').fill('Garden');
  await button(page, ann.folder.name).click();
  await button(page, 'Create New Folder').click();
  await page.getByRole('dialog', { name: 'New Folder' }).getByRole('textbox').fill('Home');
  await page.keyboard.press('Enter');
  await button(page, 'Home').waitFor();
  await button(page, 'Create').click();
  await outlineOf(ann).toBe('Inbox,Trip |  | Garden');

  await openSettings(page, 'Trip');
  const name = top(page).getByRole('textbox', { name: 'List name' });
  await name.fill('');
  await name.press('Enter');
  await page.getByText('The new list name was empty').waitFor();
  // Escape in the field takes back the typing alone; the dialog stays, as the field is read again
  // right after.
  await name.fill('Forgotten');
  await name.press('Escape');
  expect(await name.inputValue()).toBe('Trip');

  // What is being typed survives a change from elsewhere, and is saved without a connection.
  const params = { listAllId: (await ann.call('GET users/me/workspacesWithLists'))[0]!.lists[1]!.id };
  await name.fill('Lisbon');
  await ann.call('PUT lists/:listAllId', { params, body: { name: 'Porto' } });
  // The heading already shows the name from the server while the field keeps Lisbon.
  await top(page).getByRole('heading', { name: 'Porto' }).waitFor();
  await goOffline();
  await name.press('Enter');
  await top(page).getByRole('textbox', { name: 'Description' }).fill('In May');
  await button(page, 'Vacation').click();
  await button(page, 'Icon color').click();
  await page.getByRole('option').first().click();
  await button(page, 'Print List').click();
  await page.getByText('This feature is not available offline').waitFor();
  await goOnline();
  // What was changed offline arrives after all, with Lisbon winning over Porto, which the server
  // got earlier. The colour is whichever option comes first, so just its form is checked.
  await soon(() => ann.call('GET lists/:listAllId', { params })).toMatchObject({
    name: 'Lisbon',
    description: 'In May',
    iconClassNames: 'fa fa-plane',
    iconColor: expect.stringMatching(/^#/),
  });

  await button(page, 'Move to Folder').click();
  await page.getByRole('option', { name: 'Work' }).click();
  await button(page, 'Move').click();
  await outlineOf(ann).toBe('Inbox | Lisbon | Garden');

  await button(page, 'Archive List').click();
  await button(page, 'Archive').click();
  await allClosed(page);
  await outlineOf(ann).toBe('Inbox |  | Garden');
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await button(page, 'Restore').waitFor();
  await button(page, 'Restore').click();
  await top(page).getByText('There are no archived lists').waitFor();
  await outlineOf(ann).toBe('Inbox | Lisbon | Garden');

  // No Enter follows; that the question below says 'Delete Travel' shows that leaving the field is
  // enough to rename the folder.
  await top(page).getByRole('textbox', { name: 'Folder Name' }).fill('Travel');
  await button(page, 'Settings').click();
  await button(page, 'Delete Folder').click();
  await top(page).getByText('Delete Travel').waitFor();
  await button(page, 'Delete').click();
  await soon(() => page.title()).toContain('Inbox');
  // The deleted folder is Work, renamed to Travel, and Lisbon goes with it.
  await outlineOf(ann).toBe('Inbox | Garden');
  expect(await ann.outcome('GET workspaces/:workspaceAllId', { params: { workspaceAllId: work.id } })).not.toBe('ok');

  await openSettings(page, 'Garden');
  await button(page, 'Permanently delete List').click();
  await button(page, 'Delete').click();
  await page.getByText('List deleted successfully.').waitFor();
  const home = (await ann.call('GET users/me/workspacesWithLists'))[1]!;
  const archive = { params: { workspaceAllId: home.id } };
  // Both readings are needed: an archived list would be missing from the first as well.
  expect([home.lists, await ann.call('GET workspaces/:workspaceAllId/deprecated-lists', archive)]).toEqual([[], []]);
});

test('the archive of a list that is not open pages, follows changes and spares the exceptions', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  const params = { listAllId: trip.id };
  // An empty filter with shouldDeleteAll takes all entries of Trip into the archive, so a second
  // call archives again what has been restored.
  const archiveAll = () =>
    ann.call('POST lists/:listAllId/entries/delete/filter', { params, body: { shouldDeleteAll: true, filter: {} } });
  await addTasks(ann, ann.inbox, ['Stays']);
  await addTasks(
    ann,
    trip,
    Array.from({ length: 90 }, (_, index) => `Task ${index + 1}`),
  );
  await archiveAll();
  const { page, goOffline, goOnline, hasSaved } = await open({ as: ann });
  const cards = top(page).locator('.voxnik-badge');
  // The exact text keeps 'Task 1' from also matching 'Task 10'.
  const toggle = (title: string) =>
    top(page)
      .getByText(title, { exact: true })
      .click({ modifiers: ['Alt'] });

  await openSettings(page, 'Trip');
  await button(page, 'Archive').click();
  // The number is that of the whole archive while nothing is selected, and that of the selection
  // afterwards.
  await button(page, 'Restore 90 Tasks').waitFor();
  await toggle('Task 1');
  await button(page, 'Restore 1 Task').waitFor();
  await goOffline();
  await top(page).getByText('part of the archive may be missing').waitFor();
  await button(page, 'Restore 1 Task').click();
  await button(page, 'Restore').click();
  // Restored without a connection, Task 1 leaves the dialog at once; the server hears of it after
  // goOnline, and 90 - 1 = 89 remain.
  await soon(() => cards.first().innerText()).toBe('Task 2');
  await goOnline();
  await hasSaved();
  await button(page, 'Restore 89 Tasks').waitFor();
  await archiveAll();
  await button(page, 'Restore 90 Tasks').waitFor();

  await toggle('Task 2');
  await top(page).locator('.voxnik-scrollable-badges').hover();
  await page.mouse.wheel(0, 10_000);
  await toggle('Task 90');
  // Reversed, the two chosen tasks become the exceptions: 90 - 2 = 88 are deleted, and Task 2 and
  // Task 90 stay.
  await button(page, '2 selected').click();
  await page.getByRole('menuitem', { name: 'Reverse selection' }).click();
  await button(page, 'Delete 88 Tasks').click();
  await button(page, 'Delete').click();
  await soon(() => cards.allInnerTexts()).toEqual(['Task 2', 'Task 90']);

  await button(page, 'Restore 2 Tasks').click();
  await button(page, 'Restore').click();
  await top(page).getByText('There are no archived Tasks in this list.').waitFor();

  // The Inbox is on the screen, but it is the dialog's list whose tasks are meant.
  await button(page, 'Settings').click();
  await button(page, 'Move Tasks to List').click();
  await button(page, 'Move Tasks').click();
  // Read from the page behind the dialog and sorted, because the order of the moved tasks is not
  // the point here.
  await soon(async () => (await page.locator('main .voxnik-badge').allInnerTexts()).sort()).toEqual([
    'Stays',
    'Task 2',
    'Task 90',
  ]);
});

test('on the home screen tiles are arranged, and a reader is offered nothing to change', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await ann.createList('Books');
  await ann.call('POST workspaces', { body: { name: 'Work' } });
  const party = await bob.createList('Party');
  await bob.share(party, ann, 'readOnlyListUser');
  const { page } = await open({ as: ann, path: '/mycollections' });
  const main = page.getByRole('main');
  const tile = (name: string) => main.getByRole('link', { name });

  await ann.createList('Trip');
  await tile('Trip New').waitFor();
  await tile('Trip').focus();
  await page.keyboard.press('Alt+ArrowLeft');
  // Trip came last and has moved one place to the left, before Books.
  await outlineOf(ann).toContain('Inbox,Trip,Books');

  const target = (await main.getByRole('region', { name: 'Work' }).getByText('Create List').boundingBox())!;
  await tile('Books').hover();
  await page.mouse.down();
  await page.mouse.move(target.x + 20, target.y + 40, { steps: 15 });
  // The tile has to show in Work before the mouse lets go, or it could drop in the old folder.
  await main.getByRole('region', { name: 'Work' }).locator('.gu-transit').waitFor();
  await page.mouse.up();
  await button(page, 'Move').click();
  await outlineOf(ann).toMatch(/Inbox,Trip \|.* Books/);

  await openSettings(page, 'Party');
  expect(await top(page).getByRole('textbox', { disabled: false }).count()).toBe(0);
  expect(
    await top(page)
      .getByRole('button', { name: /Move|delete|Archive List|Icon/ })
      .count(),
  ).toBe(0);
  await bob.call('DELETE lists/:listAllId', { params: { listAllId: party.id } });
  await allClosed(page);

  // The Inbox would go with its folder.
  await page.goto(`/workspaces/${ann.folder.shortId}`);
  await top(page).getByRole('textbox', { name: 'Description' }).waitFor();
  expect(await button(page, 'Delete Folder').count()).toBe(0);
});

test('on a phone the open tasks are mailed and printed, and an archived list comes back through the Inbox', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  await addTasks(ann, trip, ['Flights', 'Hotel & pool', 'Maps']);
  const { page, hasSaved, context } = await open({ as: ann, kind: 'phone', path: `/c/${trip.shortId}` });
  // The page gets its own window.open, which keeps the last address in the document instead of
  // opening a mail program or a print window. It is polled there, decoded.
  await page.evaluate(() => {
    window.open = address => {
      document.body.dataset.opened = String(address);
      return null;
    };
  });
  const opened = () => soon(() => page.evaluate(() => decodeURIComponent(document.body.dataset.opened ?? '')));

  await page.locator('.voxnik-badge').filter({ hasText: 'Maps' }).getByRole('checkbox').tap();
  await hasSaved();
  await page.getByRole('button', { name: 'Trip' }).tap();
  await button(page, 'Settings').waitFor();
  await button(page, 'Settings').tap();
  await button(page, 'Email List').tap();
  await opened().toMatch(/^mailto:\?subject=Voxnik To Do - Trip&body=Trip\r\n\r\n.*Flights.*Hotel & pool/s);
  await opened().not.toContain('Maps');
  await button(page, 'Print List').tap();
  await opened().toMatch(/^blob:/);

  // Each title has 18 x 110 = 1,980 characters, so twelve make 23,760, too much for a mail
  // address. The body is then left out and the text goes to the clipboard.
  await addTasks(
    ann,
    trip,
    Array.from({ length: 12 }, () => 'Too long to mail. '.repeat(110)),
  );
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await button(page, 'Email List').tap();
  await opened().toBe('mailto:?subject=Voxnik To Do - Trip');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('Flights');
  await page.getByText('It has been copied').tap();

  await button(page, 'Archive List').tap();
  await button(page, 'Archive').tap();
  await page.getByRole('navigation').getByRole('link', { name: 'Inbox' }).tap();
  // Trip is archived and no longer open, so it is reached through the dialog of another list.
  await page.getByRole('button', { name: 'Inbox' }).tap();
  await button(page, 'Archived Lists').tap();
  await button(page, 'Restore').waitFor();
  await button(page, 'Restore').tap();
  await outlineOf(ann).toBe('Inbox,Trip');
});
