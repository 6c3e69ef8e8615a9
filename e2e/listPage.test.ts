/*
 * Checks on the list page that address, open task and selection keep in step, that selected tasks
 * can be moved and archived together, and that a failed opening can be retried. Tasks are created
 * through the API as the person concerned, while the page is operated by mouse and keyboard. The
 * polling helpers let a check wait until the page has caught up. The first test is one long
 * sequence: later stages count on the tasks and the selection that earlier ones left.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import type { TestPerson } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

async function addTasks(person: TestPerson, list: List, titles: string[]) {
  const params = { listAllId: list.id };
  // The key of a title contains the uuid of the list's primary field, so the fields are read
  // before the first task can be written.
  const title = (await person.call('GET lists/:listAllId/elements', { params })).find(field => field.isPrimary)!;
  for (const [sortOrder, text] of titles.entries()) {
    // entries() counts from 0, the sort order from 1. A later call starts at 1 again: "Insurance"
    // gets 1 and is therefore expected before "Passport", which got 5.
    const body = { uuid: newUuid(), sortOrder: sortOrder + 1, [`${title.uuid}_text`]: text };
    await person.call('POST lists/:listAllId/entries', { params, body });
  }
}

const cards = (page: Page) => page.locator('main .voxnik-badge');
const card = (page: Page, title: string) => cards(page).filter({ hasText: title });
/**
 * Hands back the unfinished poll, so the caller has to add a matcher and await it. Ten seconds
 * replace the default of one for checks that may depend on loading.
 */
const shown = (page: Page) => expect.poll(() => cards(page).allInnerTexts(), { timeout: 10_000 });
const selected = (page: Page) => expect.poll(() => page.locator('main .voxnik-badge-selected').allInnerTexts());
const address = (page: Page) => expect.poll(() => new URL(page.url()).pathname, { timeout: 10_000 });

test('the address opens a task, and the keys and the selection menu work on many', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const [trip, work] = [await ann.createList('Trip'), await ann.createList('Work')];
  await addTasks(ann, trip, ['Flights', 'Hotel', 'Maps', 'Camera', 'Passport', 'Tickets']);
  const { page, reload, goOffline, goOnline, hasSaved } = await open({ as: ann, path: `/c/${trip.shortId}` });
  const details = page.locator('.voxnik-ui-dialog').filter({ hasText: 'Hotel' });

  await card(page, 'Hotel').click();
  // Opening a task changes the address, and the reload then proves that the address alone brings
  // back the dialog and the selection.
  await address(page).toMatch(/^\/i\/.+\/hotel$/);
  await reload();
  await details.waitFor();
  await selected(page).toEqual(['Hotel']);
  await page.keyboard.press('Escape');
  await details.waitFor({ state: 'detached' });
  await address(page).toBe(`/c/${trip.shortId}/trip`);
  await selected(page).toEqual([]);

  // A held key takes one task.
  await card(page, 'Flights').click({ modifiers: ['Alt'] });
  // A second down without an up counts as a repeat of a held key. The first archives "Flights" and
  // hands the selection to "Hotel"; the repeat must leave "Hotel" alone, since it is moved in the
  // next stage.
  await page.keyboard.down('Delete');
  await selected(page).toEqual(['Hotel']);
  await page.keyboard.down('Delete');
  await page.keyboard.up('Delete');

  await goOffline();
  // Adds "Maps" to "Hotel", which is still selected; hence "2 selected".
  await card(page, 'Maps').click({ modifiers: ['Alt'] });
  await page.getByRole('button', { name: '2 selected' }).click();
  await page.getByRole('menuitem', { name: 'Move Tasks to List' }).click();
  await page.getByRole('dialog').getByRole('button', { name: /^List/ }).click();
  await page.getByRole('dialog').getByText('Work').click();
  await page.getByRole('button', { name: 'Move Tasks', exact: true }).click();
  await page.getByText('Moved 2 Tasks to Work.').waitFor();
  // Six tasks less the archived "Flights" and the two moved ones leave three, and the page shows
  // this while still offline.
  await shown(page).toEqual(['Camera', 'Passport', 'Tickets']);
  await goOnline();
  // The server is asked about the move next, so the changes made offline have to reach it first.
  await hasSaved();
  const moved = await ann.call('POST lists/:listAllId/entries/filter', { params: { listAllId: work.id }, body: {} });
  expect(moved.map(entry => entry.displayString).sort()).toEqual(['Hotel', 'Maps']);

  // What arrives after "select all" was not meant.
  await page.keyboard.press('ControlOrMeta+A');
  // Selecting everything took three tasks, and this click takes "Passport" out again, which leaves
  // "Camera" and "Tickets".
  await card(page, 'Passport').click({ modifiers: ['Alt'] });
  await addTasks(ann, trip, ['Insurance']);
  await card(page, 'Insurance').waitFor();
  // The count is checked after "Insurance" is on the page: still 2, not 3.
  await page.getByRole('button', { name: '2 selected' }).waitFor();
  await page.keyboard.press('Delete');
  await page.getByRole('button', { name: 'Archive Tasks' }).click();
  await shown(page).toEqual(['Insurance', 'Passport']);
  await selected(page).toEqual([]);

  await page.getByRole('link', { name: 'Work' }).click();
  await card(page, 'Maps').waitFor();
  await page.goBack();
  await card(page, 'Passport').waitFor();
  expect(new URL(page.url()).pathname).toBe(`/c/${trip.shortId}/trip`);

  await ann.call('PUT lists/:listAllId', { params: { listAllId: trip.id }, body: { name: 'Lisbon' } });
  await page.getByRole('heading', { name: 'Lisbon' }).waitFor();
  await address(page).toBe(`/c/${trip.shortId}/lisbon`);
  // The list's short id stands where a task's would be expected. The page must end up at the list
  // under its new name.
  await page.goto(`/i/${trip.shortId}/nowhere`);
  await address(page).toBe(`/c/${trip.shortId}/lisbon`);
  await ann.call('DELETE lists/:listAllId', { params: { listAllId: trip.id } });
  // With the open list deleted, the page has to go somewhere that exists, which is the Inbox.
  await address(page).toContain(ann.inbox.shortId);
});

test('a list that could not be opened says so, and opens at the next try', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  await addTasks(ann, trip, ['Flights']);
  // Starts in the Inbox, so that the replacement below is in place before "Trip" is opened for the
  // first time.
  const { page } = await open({ as: ann, path: `/c/${ann.inbox.shortId}` });
  await page.getByRole('link', { name: 'Trip' }).waitFor();
  await page.evaluate(listId => {
    const { listViews } = voxnik;
    // Fails one opening of one list. Calls for other lists pass through; the first call for "Trip"
    // restores the original function and returns views whose loading is rejected, so Retry meets
    // the real one. The function runs in the browser, which is why the id is passed as an
    // argument.
    voxnik.listViews = list => {
      if (list.listId !== listId) return listViews(list);
      voxnik.listViews = listViews;
      return { ...listViews(list), loadPreferred: () => Promise.reject(new Error('No views')) };
    };
  }, trip.id);

  await page.getByRole('link', { name: 'Trip' }).click();
  await page.getByRole('alert').getByRole('button', { name: 'Retry' }).click();
  await shown(page).toEqual(['Flights']);
});
