/*
 * Takes a list's custom fields through their life in the browser: a text field becomes a number, a
 * label and a formula are added, the order changes and a field is deleted. The list and its first
 * entries are made through the server's API, and the cards in the open list show what each step
 * did to the values.
 */
import { expect, test } from 'vitest';
import { elementCategoryIds } from '../src/shared/constants/elementCategoryIds';
import { valueKey } from '../src/shared/records/entry';
import { fieldsOf } from './testing/fieldsOf';
import { startApp } from './testing/startApp';

test('fields are converted, added, computed, reordered and deleted, with a warning before any value goes', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const list = await account.createList('Shop');
  const params = { listAllId: list.id };
  const [title] = await account.call('GET lists/:listAllId/elements', { params });
  const [price] = await account.call('POST lists/:listAllId/elements', {
    params,
    body: [{ name: 'Unit price', elementcategory: elementCategoryIds.Textfield }],
  });
  // "12" can become a number and "ask Bo" cannot, which is why the warning below speaks of exactly
  // one value.
  for (const [name, text] of Object.entries({ Tea: '12', Cake: 'ask Bo' })) {
    const body = { [valueKey(title!, 'text')]: name, [valueKey(price!, 'text')]: text };
    await account.call('POST lists/:listAllId/entries', { params, body });
  }
  const ann = await open({ site: 'base', as: account, path: `/c/${list.shortId}` });
  const fields = fieldsOf(ann);
  await fields.openFieldsOf('Shop');

  // Declined, the conversion leaves the field as it was.
  await fields.row('Unit price').click();
  // After "No" the field is still open with its Save button, so the second round can choose the
  // type again. After "Yes" the form is gone and a field can be added.
  for (const answer of ['No', 'Yes']) {
    await fields.chooseType('Number');
    await ann.press('Convert');
    await ann.sees('One value does not fit the new type and will be lost for good.');
    await ann.answer(answer);
    await ann.named('button', answer === 'No' ? 'Save' : 'Add Custom Field').waitFor();
  }

  await fields.begin('Labels', 'Shelf');
  await ann.named('textbox', 'Add label...').click();
  await ann.page.keyboard.type('Top\nBottom\n');
  await ann.press(/^Default Label/);
  await ann.named('option', 'Bottom').click();
  await fields.create('Shelf');

  await fields.begin('Formula', 'Dozen');
  await fields.formula.click();
  // "Unit" is enough for the suggestion, and Enter completes it to "{Unit price}".
  await ann.page.keyboard.type('Unit');
  await fields.hasSuggestions('Unit price');
  await ann.keys('Enter');
  await ann.named('option', /^\*/).click();
  await ann.page.keyboard.type('12');
  expect(await fields.formula.inputValue()).toBe('{Unit price} * 12');
  await fields.create('Dozen');

  await ann.drag(fields.row('Dozen'), fields.row('Unit price'), 0.1);
  await fields.hasFields('Dozen', 'Unit price', 'Shelf');
  // Tea costs 12, so a dozen makes 144. It has to stand before the 12 because Dozen was dragged
  // above Unit price.
  await expect.poll(() => ann.card('Tea').textContent()).toMatch(/144.*12/);
  // The default label is for new entries alone.
  await account.call('POST lists/:listAllId/entries', { params, body: { [valueKey(title!, 'text')]: 'Milk' } });
  await expect.poll(() => ann.card('Milk').textContent()).toMatch(/Bottom/);
  // This is read once, without polling. It comes after Milk's label has appeared, so the default
  // has had its effect by then.
  expect(await ann.card('Tea').textContent()).not.toMatch(/Bottom/);

  await fields.row('Shelf').click();
  await ann.press('Delete');
  await ann.sees(/delete this field and its contents/);
  await ann.answer('Delete');
  await fields.hasFields('Dozen', 'Unit price');
  await expect.poll(() => ann.card('Milk').textContent()).not.toMatch(/Bottom/);
});
