/*
 * Tests a task's card and its details on desktop and phone, with a second writer interfering
 * through the API. startWithTasks makes the account, the list and the tasks, and hands back calls
 * that read or change the first task behind the page's back. The tests type into the page, change
 * the same task from elsewhere or cut the connection, and then poll the server for what was kept.
 * The small locators above the tests are shared by all of them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { findByTag } from '@/shared/entries/getTaskData';
import { valueKey, valueOf, type EntryValues } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { startApp } from './testing/startApp';

async function startWithTasks(...titles: string[]) {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  await ann.call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  const list = await ann.createList('Home');
  const params = { listAllId: list.id };
  const elements = await ann.call('GET lists/:listAllId/elements', { params });
  const [title, notes] = [findByTag(elements, 'todos', 'title')!, findByTag(elements, 'todos', 'notes')!];
  // The ids are made here rather than by the server, so the first task can be addressed later
  // without reading any response.
  const uuids = titles.map(() => newUuid());
  for (const [index, uuid] of uuids.entries()) {
    const body = { uuid, sortOrder: index, [valueKey(title, 'text')]: titles[index] };
    await ann.call('POST lists/:listAllId/entries', { params, body });
  }
  const ofFirst = { params: { ...params, entryAllId: uuids[0]! } };
  // Fetches the task anew at each call, which is what lets it be handed to expect.poll as it is.
  const first = () => ann.call('GET lists/:listAllId/entries/:entryAllId', ofFirst);
  return {
    server,
    ann,
    list,
    title,
    notes,
    first,
    savedNotes: async () => valueOf(await first(), notes, 'text'),
    changeFirst: (body: EntryValues) => ann.call('PUT lists/:listAllId/entries/:entryAllId', { ...ofFirst, body }),
    // The options are spread last, so a caller can open the same list as somebody else, or on a
    // phone, and keep the path.
    open: (options?: Parameters<typeof open>[0]) => open({ as: ann, path: `/c/${list.shortId}`, ...options }),
  };
}

/**
 * The text matches as a part of the title: 'Jerry' finds 'Tom & Jerry <b>', and after duplicating,
 * 'Spike' finds two cards, which is why one of them is then picked with first().
 */
const card = (page: Page, title: string) => page.locator('a.voxnik-badge', { hasText: title });
const details = (page: Page) => page.locator('.voxnik-entry-details-dialog');
const row = (page: Page, name: string) => page.getByRole('menuitem', { name });
const notesField = (page: Page) => page.getByRole('textbox', { name: 'Notes' });

/**
 * Goes through the button that opens the notes for editing, then types key by key. The text is
 * added after what is there: ', boots' after 'Shoes' gives 'Shoes, boots'.
 */
async function typeNotes(page: Page, text: string) {
  await details(page).getByRole('button', { name: 'Notes' }).click();
  await notesField(page).pressSequentially(text);
}

test('a card is renamed, starred, duplicated and archived from its menu, takes a file, and offers a reader less', async () => {
  const { server, ann, list, title, first, changeFirst, open } = await startWithTasks('Tom', 'Spike');
  const { created_at } = await first();
  const { page } = await open();

  await card(page, 'Tom').click({ button: 'right' });
  await page.keyboard.type(' & Jerry');
  // Another writer renames the task while its title is being typed. The card shows 'Thomas' for a
  // time, but the typing goes on from 'Tom & Jerry', and that is what gets saved.
  await changeFirst({ [valueKey(title, 'text')]: 'Thomas' });
  await card(page, 'Thomas').waitFor({ state: 'attached' });
  await page.keyboard.type(' <b>');
  await row(page, 'Mark as Starred').click();
  await card(page, 'Tom & Jerry <b>').locator('.voxnik-badge-user-tag').waitFor();
  // The markup in the title stays plain text, and the unchanged creation time shows that the entry
  // was edited and not replaced.
  await expect.poll(first).toMatchObject({ displayString: 'Tom & Jerry <b>', created_at });

  await card(page, 'Spike').click({ button: 'right' });
  await page.keyboard.type(' never mind');
  // Escape drops the typed words, so the copy made next carries the old title.
  await page.keyboard.press('Escape');
  await card(page, 'Spike').click({ button: 'right' });
  await row(page, 'Duplicate').click();
  await expect.poll(() => card(page, 'Spike').allInnerTexts()).toEqual(['Spike', 'Spike']);

  await card(page, 'Spike')
    .first()
    .click({ modifiers: ['Alt'] });
  await page.locator('.voxnik-badge-selected').click({ button: 'right' });
  for (const key of ['Tab', 'ArrowUp', 'Enter']) await page.keyboard.press(key);
  await expect.poll(() => card(page, 'Spike').count()).toBe(1);
  // Enter has to run the chosen row of the menu and must not also open the card beneath it.
  expect(await details(page).count()).toBe(0);

  // A DataTransfer has to be created inside the page, so the test holds a handle to it and passes
  // that along with all three drag events.
  const dataTransfer = await page.evaluateHandle(() => {
    const dragged = new DataTransfer();
    dragged.items.add(new File(['milk'], 'list.txt', { type: 'text/plain' }));
    return dragged;
  });
  for (const type of ['dragenter', 'dragover', 'drop']) await card(page, 'Jerry').dispatchEvent(type, { dataTransfer });
  await card(page, 'Jerry').locator('.voxnik-badge-control-files', { hasText: '1' }).waitFor();

  const bob = await server.register('Bob');
  await bob.call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  await ann.share(list, bob, 'readOnlyListUser');
  const reader = await open({ as: bob });
  await card(reader.page, 'Spike').click({ button: 'right' });
  // The exact list is compared, so a row that changes the task would fail the test if it were
  // offered to a reader.
  expect(await reader.page.getByRole('menuitem').allInnerTexts()).toEqual(['Mark as Starred', 'Copy to List']);
  expect(await reader.page.locator('.voxnik-badge-title-input').count()).toBe(0);
});

test('notes outlive a change from elsewhere, another task, a reload and a lost connection', async () => {
  const { notes, first, savedNotes, changeFirst, open } = await startWithTasks('Pack', 'Travel');
  const { page, reload, goOffline, goOnline } = await open();

  await card(page, 'Pack').click();
  await typeNotes(page, 'Socks\n');
  // The notes are overwritten on the server while they are being edited. The checklist comes along
  // as a visible sign: once its progress shows on the card, the change has reached the page.
  await changeFirst({
    [valueKey(notes, 'text')]: 'Hat',
    checklists: [{ uuid: newUuid(), name: 'x', items: [{ text: 'x', checked: true }] }],
  });
  await page.locator('.voxnik-badge-progress').waitFor();
  await page.keyboard.type('Shoes');
  await card(page, 'Travel').click();
  // Leaving for another task saves the notes, and what was typed wins over 'Hat'.
  await expect.poll(savedNotes).toBe('Socks\nShoes');

  await details(page).getByRole('button', { name: 'Previous' }).click();
  await details(page).getByText('Shoes').waitFor();
  await typeNotes(page, ' never mind');
  await page.keyboard.press('Escape');
  await typeNotes(page, ', boots');
  // The reload comes in the middle of editing, with neither Escape nor another click before it, so
  // the last words must survive without being confirmed.
  await reload();
  await details(page).getByText('Shoes, boots').waitFor();
  await expect.poll(savedNotes).toBe('Socks\nShoes, boots');

  // From here to goOnline the title, the tick and the notes are changed without a connection. The
  // page has to show them at once and send them later.
  await goOffline();
  await details(page).getByRole('button', { name: 'Pack', exact: true }).click();
  await page.keyboard.type(' lightly\n');
  await details(page).getByRole('checkbox').click();
  await page.locator('.voxnik-badge-checked', { hasText: 'Pack lightly' }).waitFor();
  await typeNotes(page, '!');
  await page.keyboard.press('Control+Enter');
  await page.keyboard.press('Control+m');
  await page.locator('[role=dialog].voxnik-entry-details-dialog').waitFor();
  await page.keyboard.press('ArrowLeft');
  await details(page).getByText('Travel').waitFor();
  await goOnline();
  await expect
    .poll(first)
    .toMatchObject({ displayString: 'Pack lightly', [valueKey(notes, 'text')]: 'Socks\nShoes, boots!' });
});

test('on a phone a task is a page: rich notes are shown safely, and going back saves them', async () => {
  const { notes, first, changeFirst, open } = await startWithTasks('Pack');
  // The image cannot be loaded from 'x', so its handler would run and throw if it were kept when
  // the notes are shown.
  const html = '<b>Socks</b><img src="x" onerror="throw new Error(\'ran\')">';
  await changeFirst({ [valueKey(notes, 'text')]: html, [valueKey(notes, 'textType')]: 'html' });
  const { page } = await open({ kind: 'phone' });

  await card(page, 'Pack').tap();
  await details(page).locator('b', { hasText: 'Socks' }).waitFor();
  await details(page).getByRole('button', { name: 'Mark as Starred' }).tap();
  await typeNotes(page, ' and shoes');
  await page.goBack();
  await details(page).waitFor({ state: 'detached' });
  await card(page, 'Pack').locator('.voxnik-badge-user-tag').waitFor();
  // Editing turns the notes from HTML into Markdown: the bold word becomes **Socks**, and the
  // image keeps its source but has no handler.
  await expect.poll(first).toMatchObject({
    [valueKey(notes, 'text')]: '**Socks**![](x) and shoes',
    [valueKey(notes, 'textType')]: 'markdown',
  });

  await card(page, 'Pack').tap();
  await details(page).getByRole('button', { name: 'Actions' }).tap();
  await row(page, 'Delete Task').tap();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).tap();
  await details(page).waitFor({ state: 'detached' });
  // Fetching a deleted task rejects, so both outcomes are turned into words that the poll can
  // compare until the deletion has reached the server.
  await expect
    .poll(() =>
      first().then(
        () => 'there',
        () => 'gone',
      ),
    )
    .toBe('gone');
});
