import { expect, test } from 'vitest';
import { valueOf, type ValueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { entryDetailsOf } from './testing/entryDetailsOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

/** Ann writes a decimal comma, and may make labels while she chooses one. */
async function openSample(path?: string) {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const { list, fields } = addGeneralSample(server.context, account.user.id);
  const params = { listAllId: list.id, elementAllId: fields.Status.id };
  await account.call('PUT users/me/settings', { body: { decimalFormat: 1 } });
  await account.call('PUT lists/:listAllId/elements/:elementAllId', {
    params,
    body: { elementData: { ...fields.Status.elementData, allowInlineCreation: true } },
  });
  const ann = await open({ site: 'base', as: account, path: path ?? `/c/${list.shortId}` });

  const stored = (field: keyof typeof fields, key: ValueKey) =>
    expect.poll(async () => {
      const entries = await onServer(account).entriesOf(list);
      return valueOf(
        entries.find(entry => entry.displayString === 'Go live')!,
        fields[field],
        key,
      );
    });
  async function labels() {
    const all = await account.call('GET lists/:listAllId/elements', { params });
    return all.find(({ id }) => id === fields.Status.id)!.elementData.predefinedCategories!.map(({ name }) => name);
  }
  return { ann, stored, labels };
}

test('values are filled in in the details, show on the card, and are not changed by being looked at', async () => {
  const { ann, stored, labels } = await openSample();
  const { valueOf: value, section } = entryDetailsOf(ann);
  const card = ann.card('Go live');
  const clickOutside = () => ann.details.getByRole('tab', { name: 'Changes' }).click();
  await card.getByRole('link').first().click();

  await value('Hours').click();
  await ann.send({ Hours: 'soon' });
  await section('Hours').getByText('Not a valid number').waitFor();
  await ann.field('Hours').fill('1,234');
  await clickOutside();
  await value('Hours').getByText('1,23', { exact: true }).click();
  expect(await ann.field('Hours').inputValue()).toBe('1,234');
  await clickOutside();
  await value('Cost').getByText('98,72').waitFor();

  await section('Paid').getByRole('checkbox').click();
  await ann.dropFiles(section('Files'), 'plan.png');
  await card.getByRole('img', { name: 'Files' }).waitFor();
  await value('Link').click();
  await ann.send({ Link: 'example.com/live' });
  expect(await value('Link').getByRole('link').getAttribute('href')).toBe('http://example.com/live');

  await value('Status').click();
  await ann.send({ 'Add label...': 'Dropped' });
  await ann.named('button', 'Dropped').waitFor();
  await ann.keys('Escape');
  await value('Status').getByRole('button', { name: 'To do' }).click();

  // A new label needs the server, and waits in the editor until there is one.
  await ann.goOffline();
  await ann.field('Add label...').fill('Urgent');
  await clickOutside();
  await ann.sees(/not available.*offline/i);
  await ann.goOnline();
  const isSaved = () => clickOutside().then(() => card.getByText('Urgent').count());
  await expect.poll(isSaved).toBe(1);
  await stored('Status', 'categories_sort').toMatchObject([{ name: 'Urgent' }]);

  await ann.page.reload();
  await expect.poll(() => card.textContent()).toMatch(/Urgent.*1,23.*98,72.*example\.com\/live/);
  await card.getByRole('img', { name: 'Paid: Yes' }).waitFor();
  await stored('Hours', 'number').toBe(1.234);
  expect(await labels()).toEqual(['To do', 'Doing', 'Review', 'Done', 'Urgent']);
});

test('every kind of cell is edited in place, and shows on the card', async () => {
  const { ann, stored } = await openSample('/debug/voxnik-ui-controls');
  const { page } = ann;
  const cell = (name: string) => ann.named('row', name).getByRole('gridcell');
  const shows = (name: string, text: string | RegExp) => expect.poll(() => cell(name).innerText()).toMatch(text);
  async function begin(name: string, key = 'Enter') {
    await ann.hasNoDialog();
    await cell(name).press(key);
    await ann.dialog.waitFor();
  }
  await ann.press('Find an entry and show its cells');
  await ann.dialog.locator('input').fill('Go live');
  await ann.dialog.locator('.voxnik-badge').getByText('Go live').click();

  // A digit replaces a number, a letter leaves it, and Esc saves nothing.
  await begin('Hours', '7');
  await page.keyboard.type(',5\n');
  await shows('Cost', '600,00');
  await begin('Hours', 'x');
  expect(await ann.field('Hours').inputValue()).toBe('7,5');
  await page.keyboard.type('x\n');
  await ann.sees('Not a valid number');
  await ann.keys('Backspace', '9', 'Escape');

  await begin('Link', 'e');
  await page.keyboard.type('xample.com\n');
  await begin('Notes', 'S');
  await ann.hasFocusOn(ann.dialog.getByRole('textbox'));
  await page.keyboard.type('oon');
  await ann.press('Save');
  await begin('Due');
  await ann.send({ 'Start date...': '3/25/2040' });
  await begin('Status');
  await ann.press('Review');
  await ann.keys('Escape');
  await shows('Status', 'To do');
  await begin('Status');
  await ann.send({ 'Add label...': 'Urgent' });
  await ann.keys('Enter');
  await begin('Page');
  await ann.named('button', /^Add /, ann.dialog).click();
  await ann.named('button', 'Blog', ann.dialog).click();
  await shows('Page', /Home\s+Blog/);
  await ann.press('Done');
  for (const [name, text] of Object.entries({ Owner: 'Ann', Dependencies: 'screen reader', Files: /upload/i })) {
    await begin(name);
    await ann.dialog.getByText(text).and(page.locator(':not([inert] *)')).first().waitFor();
    await expect.poll(() => ann.keys('Escape').then(() => page.getByRole('dialog').count())).toBe(0);
  }
  await begin('Subitems');
  await ann.named('dialog', 'References to other items').waitFor();
  await ann.press('Done');
  await ann.hasNoDialog();
  await cell('Paid').click();

  await stored('Paid', 'checked').toBe(true);
  await stored('Hours', 'number').toBe(7.5);
  await shows('Due', '03/25/2040');
  await page.goto('/');
  await page.getByText('Relaunch').first().click();
  await expect.poll(() => ann.card('Go live').textContent()).toMatch(/Urgent.*2040.*7,50.*example\.com.*Soon.*Blog/);
});
