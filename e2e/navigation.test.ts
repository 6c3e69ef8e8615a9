import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestPerson } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

const panelOf = (page: Page) => page.getByRole('navigation');
const rowOf = (page: Page, name: string) => panelOf(page).getByRole('link', { name: new RegExp(`^${name}( My|$)`) });
const folderOf = (page: Page, name: string) => panelOf(page).getByRole('button', { name, exact: true });
const cardsOf = (page: Page) => page.getByRole('main').getByText(/^(Apples|Bread|Cheese)$/);

/** Folders in brackets, lists plain, from top to bottom. */
const outlineOf = (page: Page) => () =>
  panelOf(page)
    .locator('a .voxnik-ui-list__row__title, [role=heading]')
    .evaluateAll(all => all.map(each => (each.role ? `[${each.textContent}]` : each.textContent)).join(' '));

async function pointIn(target: Locator, down: number) {
  const { x, y, width, height } = (await target.boundingBox())!;
  return { x: x + Math.min(width / 2, 120), y: y + height * down };
}

async function drag(page: Page, source: Locator, target: Locator, down = 0.5) {
  await source.hover();
  const [from, to] = await Promise.all([pointIn(source, 0.5), pointIn(target, down)]);
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(to.x, to.y, { steps: 12 });
  await page.evaluate(async () => {
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
  });
  await page.mouse.up();
  await page.waitForFunction(() => !document.querySelector('.gu-mirror') && !document.getAnimations().length);
}

async function choose(page: Page, name: string) {
  await page.getByRole('menuitem', { name }).click();
  await page.getByRole('menu').waitFor({ state: 'detached' });
}

async function addGroceries(ann: TestPerson) {
  const list = await ann.createList('Groceries');
  const params = { listAllId: list.id };
  const title = (await ann.call('GET lists/:listAllId/elements', { params })).find(field => field.isPrimary)!;
  for (const text of ['Bread', 'Apples', 'Cheese'])
    await ann.call('POST lists/:listAllId/entries', { params, body: { [`${title.uuid}_text`]: text } });
  return list;
}

test('lists and folders are arranged in the panel, also without a connection, and stay so on every device', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await addGroceries(ann);
  await ann.createList('Books');
  await ann.call('POST workspaces', { body: { name: 'Work' } });
  await bob.share(await bob.createList('Party'), ann);
  const [desktop, phone] = await Promise.all([open({ as: ann }), open({ as: ann, kind: 'phone' })]);
  const { page } = desktop;
  const outline = outlineOf(page);
  await expect.poll(outline).toBe('Inbox Groceries Books [Shared Lists] Party [Work]');
  await expect.poll(() => panelOf(page).locator('.voxnik-todos-stats').allTextContents()).toEqual(['3']);

  await desktop.goOffline();
  await drag(page, rowOf(page, 'Books'), rowOf(page, 'Groceries'), 0.1);
  await expect.poll(outline).toBe('Inbox Books Groceries [Shared Lists] Party [Work]');
  await drag(page, rowOf(page, 'Party'), rowOf(page, 'Books'));
  await drag(page, rowOf(page, 'Groceries'), rowOf(page, 'Party'));
  expect(await outline()).toBe('Inbox Books Groceries [Shared Lists] Party [Work]');
  await drag(page, rowOf(page, 'Books'), page.getByText('No lists in this folder, yet.'), 0);
  await expect.poll(outline).toBe('Inbox Groceries [Shared Lists] Party [Work] Books');
  await drag(page, folderOf(page, 'Work'), folderOf(page, 'Shared Lists'), 0.1);
  await folderOf(page, 'Shared Lists').click();
  await expect.poll(outline).toBe('Inbox Groceries [Work] Books [Shared Lists]');

  await rowOf(page, 'Groceries').click({ button: 'right' });
  await choose(page, 'Duplicate List');
  await page.getByText('Cloning the list did not work').waitFor();

  await desktop.goOnline();
  await desktop.hasSaved();
  await phone.reload();
  await expect.poll(outlineOf(phone.page)).toBe('Inbox Groceries [Work] Books [Shared Lists]');
  const { lists } = (await ann.call('GET users/me/workspacesWithLists')).find(({ id }) => id === ann.folder.id)!;
  expect(lists[0]!.id).toBe(ann.inbox.id);

  await rowOf(page, 'Groceries').click({ button: 'right' });
  await choose(page, 'Duplicate List');
  await expect.poll(outline).toBe('Inbox Groceries Groceries copy [Work] Books [Shared Lists]');

  await rowOf(page, 'Groceries copy').click({ button: 'right' });
  await choose(page, 'Move to new Folder');
  await page.getByRole('dialog').getByRole('textbox').fill('Spare');
  await page.keyboard.press('Enter');
  await expect.poll(outline).toBe('Inbox Groceries [Work] Books [Shared Lists] [Spare] Groceries copy');

  // A list that somebody else owns cannot be removed.
  await folderOf(page, 'Shared Lists').click();
  await rowOf(page, 'Party').click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Settings' }).waitFor();
  expect(await page.getByRole('menuitem', { name: /Archive|Delete|Disconnect/ }).count()).toBe(0);
  await page.keyboard.press('Escape');

  // The closed panel stays closed, but comes out for a task that is dragged to the bar.
  await rowOf(page, 'Groceries').click();
  await page.getByRole('button', { name: 'Navigation' }).focus();
  for (const state of ['detached', 'visible', 'detached'] as const) {
    await page.keyboard.press('Enter');
    await panelOf(page).waitFor({ state });
    await page.locator('[aria-label=Navigation]:focus').waitFor();
  }
  await desktop.reload();
  await cardsOf(page).first().hover();
  expect(await panelOf(page).count()).toBe(0);
  await page.mouse.down();
  await page.mouse.move(100, 20, { steps: 10 });
  await rowOf(page, 'Books').waitFor();
  await page.waitForFunction(() => !document.getAnimations().length);
  const books = await pointIn(rowOf(page, 'Books'), 0.5);
  await page.mouse.move(books.x, books.y, { steps: 5 });
  await page.locator('.voxnik-move-entry-to-list-target-hovered').waitFor();
  await page.mouse.up();
  await expect.poll(() => cardsOf(page).count()).toBe(2);
  await panelOf(page).waitFor({ state: 'detached' });
});
