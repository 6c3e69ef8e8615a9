/*
 * Follows two people who share a list, one changing it in bulk while the other watches, and then a
 * picture on a card from its drop to its deletion. Dialogs open on top of one another here, so top
 * and button look in the last one and mean a different dialog as soon as another opens or closes.
 * In the first test the members, the tasks and the connection change step by step, and both pages
 * are compared along the way. Bulk changes pass through confirmChange, which answers the question
 * that comes before them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

/**
 * The dialog opened last is the last in the document. The locator is evaluated at each use, so the
 * same call reaches the confirmation once that is open.
 */
const top = (page: Page) => page.locator('[role=dialog], [role=alertdialog]').last();
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true });
const listRow = (page: Page, name: string) => page.getByRole('navigation').getByRole('link', { name }).first();
const card = (page: Page, title: string) => page.locator('a.voxnik-badge', { hasText: title });
const titlesOn = (page: Page) => expect.poll(() => page.locator('.voxnik-badge-element-heading').allInnerTexts());

async function openSettings(page: Page, name: string) {
  await listRow(page, name).click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Settings' }).click();
}

async function confirmChange(page: Page) {
  await button(page, 'Change').click();
  // Both buttons are called "Change". Without this wait the second click could hit the first
  // dialog again instead of the question on top of it.
  await page.getByText('Do you want to change').waitFor();
  await button(page, 'Change').click();
  await page.getByRole('tablist').waitFor({ state: 'detached' });
}

test('a list is made with members, changed in bulk before their eyes, and duplicated', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  addTasks(server, ann.inbox.id, ['Buy stamps']);
  // Bob's page is open before the list exists, so the list has to appear there without a reload.
  const { page: bobs } = await open({ as: bob });
  const { page, goOffline, goOnline } = await open({ as: ann });

  await page.getByRole('navigation').getByRole('button', { name: 'Create List' }).click();
  await top(page).getByRole('textbox').fill('Party');
  await button(page, 'Add Member').click();
  await top(page).getByRole('searchbox').fill(bob.email);
  await button(page, 'Bob').click();
  await button(page, 'Add Member').click();
  await top(page).getByRole('searchbox').fill('cy.young@example.com');
  // No account has this address, so an invitation is offered. The name "Cy Young" in the group
  // below comes from the part before the @.
  await button(page, 'Invite "cy.young@example.com" to Voxnik').click();
  await button(page, 'Send Invitation').click();
  await top(page).getByRole('group', { name: 'Cy Young' }).waitFor();
  await button(page, 'Create').click();
  await listRow(bobs, 'Party').click();
  await expect.poll(() => server.mails().map(({ to }) => to)).toContain('cy.young@example.com');
  // The title shows that "Party" is open. Typing earlier could put the tasks into the list that
  // was open before.
  await expect.poll(() => bobs.title()).toContain('Party');
  for (const title of ['Buy ice', 'Buy cups', 'Cook']) {
    await bobs.getByRole('textbox').fill(title);
    await bobs.keyboard.press('Enter');
  }
  await titlesOn(page).toEqual(['Cook', 'Buy cups', 'Buy ice']);

  // A few chosen tasks need no connection.
  await goOffline();
  for (const title of ['Cook', 'Buy ice']) await card(page, title).click({ modifiers: ['Alt'] });
  await page.keyboard.press('Enter');
  await button(page, 'Title').waitFor();
  // No new value has been chosen yet, so there is nothing to apply.
  expect(await button(page, 'Change').isDisabled()).toBe(true);
  // The button shows the field to be changed, which is the title at first, and opens the choice of
  // another.
  await button(page, 'Title').click();
  await page.getByRole('option', { name: 'Assigned To' }).click();
  await button(page, 'Bob').click();
  await confirmChange(page);

  // A whole list does. It is the list of the settings, not the open one.
  await listRow(page, 'Inbox').click();
  await titlesOn(page).toEqual(['Buy stamps']);
  await openSettings(page, 'Party');
  await button(page, 'Bulk action').click();
  await page.getByRole('tab', { name: 'Replace' }).click();
  await page.getByRole('textbox', { name: 'Value to replace' }).fill('Buy');
  await page.getByRole('textbox', { name: 'Replace with' }).fill('Order');
  // The hint stays until the connection is back; the change is confirmed after that.
  await top(page).getByText('not available offline').waitFor();
  await goOnline();
  await confirmChange(page);
  await titlesOn(bobs).toEqual(['Cook', 'Order cups', 'Order ice']);
  // Picks the titles of cards that show a person. "Order cups" must be missing: it was not among
  // the two tasks chosen offline.
  const assigned = bobs.locator('a.voxnik-badge:has(.voxnik-badge-control-persons) .voxnik-badge-element-heading');
  expect(await assigned.allInnerTexts()).toEqual(['Cook', 'Order ice']);
  // "Buy stamps" contains the replaced word too, but belongs to the Inbox, which was merely the
  // open list.
  await titlesOn(page).toEqual(['Buy stamps']);

  await button(page, 'Duplicate List').click();
  await button(page, 'Clone').click();
  await expect.poll(() => page.title()).toContain('Party (copy)');
  // The drag below works with bare mouse events, which would land on a dialog that still covers
  // the card.
  await top(page).waitFor({ state: 'detached' });

  await card(page, 'Cook').hover();
  await page.mouse.down();
  const inbox = (await listRow(page, 'Inbox').boundingBox())!;
  await page.mouse.move(inbox.x + 20, inbox.y + inbox.height / 2, { steps: 20 });
  // Releasing the button before the row has recognised the card would drop it without a target.
  await page.locator('.voxnik-move-entry-to-list-target-hovered').waitFor();
  await page.mouse.up();
  await titlesOn(page).toEqual(['Order cups', 'Order ice']);
  await listRow(page, 'Inbox').click();
  // The order within the Inbox is left open; both tasks just have to be there.
  await titlesOn(page).toEqual(expect.arrayContaining(['Cook', 'Buy stamps']));
});

test("a card's picture opens in the preview, where it is downloaded and deleted", async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  addTasks(server, ann.inbox.id, ['Paint']);
  const { page, context } = await open({ as: ann });

  // Draws a small picture in the page itself, since a canvas and a DataTransfer exist only in the
  // browser.
  const dataTransfer = await page.evaluateHandle(async () => {
    const canvas = new OffscreenCanvas(40, 30);
    canvas.getContext('2d')!.fillRect(0, 0, 20, 20);
    const carried = new DataTransfer();
    carried.items.add(new File([await canvas.convertToBlob()], 'wall.png', { type: 'image/png' }));
    return carried;
  });
  // A drag from outside first enters, then hovers and then drops. The three events carry the same
  // object, so the files stay the same throughout.
  await card(page, 'Paint').dispatchEvent('dragenter', { dataTransfer });
  for (const type of ['dragover', 'drop']) await card(page, 'Paint').dispatchEvent(type, { dataTransfer });
  await page.locator('.voxnik-badge-image img').click();
  await top(page).getByRole('img', { name: 'wall.png' }).waitFor();

  const downloads: string[] = [];
  const watch = (window: Page) => window.on('download', download => downloads.push(download.suggestedFilename()));
  watch(page);
  // The download may start in this page or in a new window, so both are watched, and before the
  // press, as an early event would be lost.
  context.on('page', watch);
  await button(page, 'Download').click();
  await expect.poll(() => downloads).toContain('wall.png');

  await button(page, 'Delete').click();
  await page.getByText('Delete wall.png').waitFor();
  // The first Delete brings up the question, and this one answers it, because button now looks in
  // the dialog on top.
  await button(page, 'Delete').click();
  await page.locator('.voxnik-badge-image').waitFor({ state: 'detached' });
});
