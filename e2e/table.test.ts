import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import { startApp } from './testing/startApp';
import { tableOf } from './testing/tableOf';

async function startTable() {
  const { server, open } = await startApp();
  const register = (name: string) => server.register(name, { appType: 'base' });
  const [annsAccount, bobsAccount] = [await register('Ann'), await register('Bob')];
  const list = await annsAccount.createList('Shopping');
  await annsAccount.share(list, bobsAccount);
  const at = { params: { listAllId: list.id } };
  const body = [
    { name: 'Price', elementcategory: elementCategoryIds.Number },
    { name: 'Shop', elementcategory: elementCategoryIds.Textfield },
  ];
  await annsAccount.call('POST lists/:listAllId/elements', { ...at, body });
  const fields = await annsAccount.call('GET lists/:listAllId/elements', at);
  const [title, price, shop] = ['Title', 'Price', 'Shop'].map(name => fields.find(field => field.name === name)!);
  const add = (account: typeof annsAccount, name: string, cost?: number) =>
    account.call('POST lists/:listAllId/entries', {
      ...at,
      body: { [valueKey(title!, 'text')]: name, [valueKey(price!, 'number')]: cost },
    });
  for (const [name, cost] of [
    ['Bread', 4],
    ['Cheese', 9],
    ['Apples', 2],
  ] as const)
    await add(annsAccount, name, cost);

  const hidden = fields
    .filter(field => ![title, price, shop].includes(field))
    .map(({ uuid }) => [uuid, { isHidden: true }]);
  const { shortId } = await annsAccount.call('POST users/me/lists/:listAllId/views', {
    ...at,
    body: { name: 'Table', type: viewTypes.TABLE, isPublic: true, settings: Object.fromEntries(hidden) },
  });
  const ann = await open({ site: 'base', as: annsAccount, path: `/c/${list.shortId}?v=${shortId}` });
  return { ann, table: tableOf(ann), bobAdds: (name: string, cost?: number) => add(bobsAccount, name, cost) };
}

test('a table is arranged, found so again, and filled by keyboard while a colleague adds to it', async () => {
  const { ann, table, bobAdds } = await startTable();
  await table.hasRows('Bread | 4.00 |', 'Cheese | 9.00 |', 'Apples | 2.00 |');
  await table.hasColumns('Title 3', 'Price 15.00', 'Shop 0');

  await table.header('Price').hover();
  await ann.press('Sort by Price');
  await table.hasRows('Apples | 2.00 |', 'Bread | 4.00 |', 'Cheese | 9.00 |');
  await ann.press('15.00');
  await ann.named('option', 'Maximum').click();
  await table.hasColumns('Title 3', 'Price 9.00', 'Shop 0');
  await table.resize('Price', 60);
  expect(await table.widthOf('Price')).toBe(210);
  await table.header('Price').getByRole('separator').press('ArrowLeft');
  await expect.poll(() => table.widthOf('Price')).toBe(194);
  await table.move('Price', 'Title');
  await table.hasColumns('Price 9.00', 'Title 3', 'Shop 0');
  await table.hide('Shop');

  await ann.hasSaved();
  await ann.reload();
  await table.hasColumns('Price 9.00', 'Title 3');
  await table.hasRows('2.00 | Apples', '4.00 | Bread', '9.00 | Cheese');
  expect(await table.widthOf('Price')).toBe(194);

  // Rows stay under the cursor, whatever is typed and whoever adds to the list.
  await table.cell('Apples', 0).click();
  await ann.keys('Escape');
  await ann.page.keyboard.type('20\n');
  await bobAdds('Dates', 1);
  await table.hasRows('20.00 | Apples', '4.00 | Bread', '9.00 | Cheese', '1.00 | Dates');
  await ann.page.keyboard.type('40\n');
  await table.hasRows('20.00 | Apples', '40.00 | Bread', '9.00 | Cheese', '1.00 | Dates');
  await table.hasColumns('Price 40.00', 'Title 4');
  await ann.page.getByTitle('Some items were added or changed after the table was last sorted').waitFor();

  await table.header('Price').hover();
  await ann.press('Sort by Price');
  await table.hasRows('40.00 | Bread', '20.00 | Apples', '9.00 | Cheese', '1.00 | Dates');

  await ann.press('Add Field');
  await ann.named('textbox', 'Name').fill('Shelf');
  await ann.press('Create');
  await table.hasColumns('Price 40.00', 'Title 4', 'Shelf 0');
  await ann.page.locator('#voxnik-cell-cursor').waitFor();
  await ann.page.keyboard.type('Top\n');
  await table.hasRows('40.00 | Bread | Top', '20.00 | Apples |', '9.00 | Cheese |', '1.00 | Dates |');

  // Enter edits the new column's first cell, and does not press "Add Field" again.
  await ann.press('Add Field');
  await ann.named('textbox', 'Name').fill('Aisle');
  await ann.press('Create');
  await table.hasColumns('Price 40.00', 'Title 4', 'Shelf 1', 'Aisle 0');
  await table.cell('Bread', 3).and(ann.page.locator('#voxnik-cell-cursor')).waitFor();
  await ann.hasFocusOn(ann.page.getByRole('grid'));
  await ann.keys('Enter');
  await ann.page.keyboard.type('Left\n');
  await table.hasRows('40.00 | Bread | Top | Left', '20.00 | Apples |  |', '9.00 | Cheese |  |', '1.00 | Dates |  |');
});

test('beside the open details, the keyboard still moves in the table and fills it', async () => {
  const { ann, table } = await startTable();
  await ann.press('Open Bread');
  await ann.named('button', 'Price', ann.details).waitFor();
  await table.cell('Bread', 2).click();
  await ann.keys('Escape', 'ArrowLeft', 'ArrowDown');
  await ann.page.keyboard.type('20\n');
  await table.hasRows('Bread | 4.00 |', 'Cheese | 20.00 |', 'Apples | 2.00 |');
  await ann.named('heading', 'Apples', ann.details).waitFor();
});

test('whoever adds one entry after the other writes none of them into those of a colleague', async () => {
  const { ann, table, bobAdds } = await startTable();
  // Had the button still the focus, a blank that is typed before the entry is there would press it once more.
  const hasKeptFocus = await ann.page.locator('.voxnik-collection-row--add-entry').evaluate((button: HTMLElement) => {
    button.focus();
    button.click();
    return document.activeElement === button;
  });
  expect(hasKeptFocus).toBe(false);
  await ann.page.keyboard.type('Dates');
  await table.hasRows('Bread | 4.00 |', 'Cheese | 9.00 |', 'Apples | 2.00 |', '|  |');
  await bobAdds('Eggs', 3);
  await table.row('Eggs').waitFor();
  await ann.page.keyboard.type('\nFlour\n');
  await table.hasRows(
    'Bread | 4.00 |',
    'Cheese | 9.00 |',
    'Apples | 2.00 |',
    'Dates |  |',
    'Eggs | 3.00 |',
    'Flour |  |',
    'Task |  |',
  );
});
