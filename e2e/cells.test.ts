/*
 * Works through a table that has a field of every type, using the keyboard and the clipboard, and
 * compares the results with what the server holds. openTable prepares the sample list and returns
 * helpers bound to it: select puts the cell cursor somewhere, stored and newest poll the server
 * for a value. The tests fill in values, copy them between cells and start new rows. Their steps
 * share one table, so later expectations rest on values that earlier steps left behind.
 */
import { maxBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey, valueOf, type ValueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

/**
 * Taken from the sample itself, so a field name that the sample does not have fails to compile.
 */
type FieldName = keyof ReturnType<typeof addGeneralSample>['fields'];

/** A list with a field of every type, as a table. Ann writes a decimal comma. */
async function openTable() {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const { list, fields } = addGeneralSample(server.context, account.user.id);
  await account.call('PUT lists/:listAllId', {
    params: { listAllId: list.id },
    body: { defaultViewModus: viewTypes.TABLE },
  });
  await account.call('PUT users/me/settings', { body: { decimalFormat: 1 } });
  // All columns are in view.
  const viewport = { width: 2400, height: 900 };
  const ann = await open({ site: 'base', as: account, path: `/c/${list.shortId}`, viewport });
  const { page } = ann;
  // Reading and writing the clipboard from a page needs permission, and a prompt would stop the
  // test.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);

  const fieldOf = (field: FieldName) => `[list-element-uuid="${fields[field].uuid}"]`;
  // The row is found by the exact text of its primary column, so the titles used here have to be
  // unique in the list.
  const cell = (title: string, field: FieldName) =>
    page
      .getByRole('row')
      .filter({ has: page.locator('.voxnik-collection-control-primary').getByText(title, { exact: true }) })
      .locator(fieldOf(field));

  return {
    ann,
    cell,
    fieldOf,
    // Returns the poll without awaiting it, and the caller adds the matcher and the await. The
    // entries are fetched again in every round, so a value that is saved late is still found.
    stored: (title: string, field: FieldName, key: ValueKey) =>
      expect.poll(async () => {
        const entries = await onServer(account).entriesOf(list);
        return valueOf(
          entries.find(entry => entry.displayString === title)!,
          fields[field],
          key,
        );
      }),
    // Uploads the file to the field first and then writes its id into the entry, as the entry
    // refers to files by id. It returns once the file shows in the cell, so it can be copied right
    // away.
    async attach(title: string, fileName: string) {
      const form = new FormData();
      form.append('file', new Blob(['words']), fileName);
      const at = { listAllId: list.id, elementAllId: fields.Files.id };
      const [file] = await account.call('POST lists/:listAllId/elements/:elementAllId/files', {
        params: at,
        body: form,
      });
      const entry = (await onServer(account).entriesOf(list)).find(({ displayString }) => displayString === title)!;
      const params = { listAllId: list.id, entryAllId: entry.id };
      const body = { [valueKey(fields.Files, 'files')]: [file!.id] };
      await account.call('PUT lists/:listAllId/entries/:entryAllId', { params, body });
      await cell(title, 'Files').getByTitle(fileName).waitFor();
    },
    rows: page.locator('[list-entry-uuid]'),
    /** The value of the entry that was made last. */
    newest: (field: FieldName, key: ValueKey) =>
      expect.poll(async () =>
        valueOf(
          maxBy(await onServer(account).entriesOf(list), entry => entry.id)!,
          fields[field],
          key,
        ),
      ),
    /** Without the click that would edit it. */
    async select(title: string, field: FieldName) {
      // A dialog that is still open would take the keys meant for the cell, so it has to be gone
      // first.
      await ann.hasNoDialog();
      const target = cell(title, field);
      // Dispatched events are not followed by a click of their own, unlike a real press of the
      // mouse.
      await target.dispatchEvent('mousedown', { button: 0 });
      await target.dispatchEvent('mouseup', { button: 0 });
      await target.and(page.locator('#voxnik-cell-cursor')).waitFor();
    },
  };
}

test('every type of value is filled in by the keyboard alone', async () => {
  const { ann, cell, select, stored } = await openTable();
  const { page } = ann;
  const type = async (field: FieldName, ...keys: string[]) => {
    await select('Go live', field);
    // Words made up of letters alone are pressed as named keys, such as 'Enter' or 'ArrowDown';
    // the rest is typed. '7,5' and 'example.com' are typed because of the comma and the dot, and
    // 'x' because it is one character. A plain word such as 'soon' would be taken for a key.
    for (const key of keys)
      await (key.length > 1 && !/[^A-Z]/i.test(key) ? page.keyboard.press(key) : page.keyboard.type(key));
  };

  await type('Hours', '7,5', 'Enter');
  await stored('Go live', 'Hours', 'number').toBe(7.5);
  // This is not a number, so it must not replace the 7.5; the cell still reads '7,50' near the end
  // of the test.
  await type('Hours', 'x', 'ArrowDown');
  await type('Link', 'example.com', 'Enter');
  await stored('Go live', 'Link', 'link').toBe('example.com');
  await type('Due', '3/25/2040', 'Enter');
  // Midnight on 25 March in a zone one hour ahead of UTC is 23:00 on the 24th.
  await stored('Go live', 'Due', 'date').toBe('2040-03-24T23:00:00.000Z');
  // A click beside the box does not tick it.
  await cell('Go live', 'Paid').click({ position: { x: 18, y: 16 } });
  await type('Paid', ' ', 'x', 'Backspace');
  await stored('Go live', 'Paid', 'checked').toBe(true);

  for (const [field, title] of Object.entries({
    Status: 'Labels',
    Owner: 'Members',
    Files: 'File Upload',
    Page: 'References to other items',
    Subitems: 'Subitems',
    Dependencies: 'Dependencies',
  })) {
    // In these fields Backspace opens the dialog instead of emptying the cell. The page reference
    // is checked again at the end and is still there.
    await type(field as FieldName, 'Backspace');
    await ann.named('dialog', title).waitFor();
    // Escape is pressed again in each round until no dialog is left, as one press may close just
    // an inner layer.
    await expect.poll(() => ann.keys('Escape').then(() => page.getByRole('dialog').count())).toBe(0);
  }
  // Nobody has chosen a label here, so the second Enter only closes the dialog.
  await type('Status', 'Enter');
  await ann.named('dialog', 'Labels').waitFor();
  await ann.keys('Enter');
  await ann.hasNoDialog();
  await stored('Go live', 'Status', 'categories_sort').toMatchObject([{ name: 'To do' }]);
  // The first letter opens the dialog and must not get lost: both have to arrive in the search
  // box, where 're' leaves Review as the one match.
  await type('Status', 'r', 'e');
  await ann.hasFocusOn(page.getByPlaceholder('Search'));
  await expect
    .poll(() => page.locator('.voxnik-categories-edit .voxnik-label-chip').allTextContents())
    .toEqual(['Review']);
  await ann.press('Review');
  await ann.dialog.locator('.voxnik-ui-dialog__submit').getByRole('button').click();
  // An array in toMatchObject has to match in length too, so Review has replaced 'To do' and was
  // not added to it.
  await stored('Go live', 'Status', 'categories_sort').toMatchObject([{ name: 'Review' }]);

  // None of these fields takes typed input, so neither a letter nor Backspace may open anything.
  for (const field of ['Cost', 'Hierarchy', 'Created', 'Created By'] as const) await type(field, 'x', 'Backspace');
  await ann.hasNoDialog();
  expect(await cell('Go live', 'Hours').innerText()).toBe('7,50');
  await stored('Go live', 'Page', 'references_sort').toMatchObject([{ displayString: 'Home' }]);
});

test('a copied value arrives whole in its own field, and elsewhere as far as its text fits', async () => {
  const { ann, select, stored, attach } = await openTable();
  const { page } = ann;
  const [source, target] = ['Design the new home page', 'Go live'];
  await attach(source, 'plan.txt');

  async function copyTo(title: string, from: FieldName, to: FieldName = from) {
    await select(source, from);
    await page.keyboard.press('Control+c');
    await select(title, to);
    await page.keyboard.press('Control+v');
  }
  // Field, value key and expected value after the paste. Lists are compared by the properties
  // given here, plain values exactly.
  const copied: [FieldName, ValueKey, object | number | string | boolean][] = [
    ['Status', 'categories_sort', [{ name: 'Doing' }]],
    ['Hours', 'number', 24],
    ['Link', 'link', 'https://example.com/home'],
    ['Paid', 'checked', false],
    ['Page', 'references_sort', [{ displayString: 'Home' }]],
    ['Dependencies', 'references_sort', [{ displayString: 'Choose type and colours' }]],
    ['Owner', 'persons_sort', [{ displayname: 'Ann' }]],
    ['Files', 'filesData', [{ fileName: 'plan.txt' }]],
  ];
  for (const [field, key, value] of copied) {
    await copyTo(target, field);
    // Where the value is typed, the paste can still be changed.
    if (field === 'Hours' || field === 'Link') await page.keyboard.press('Enter');
    const shown = stored(target, field, key);
    await (typeof value === 'object' ? shown.toMatchObject(value) : shown.toBe(value));
  }

  // Subitems have one place, so they move; those that were here stay.
  const parent = 'Move the old blog posts';
  await copyTo(parent, 'Subitems');
  const names = ['Redirect the old addresses', 'Photograph the workshop', 'Draw icons for the services'];
  await stored(parent, 'Subitems', 'references_sort').toMatchObject(names.map(displayString => ({ displayString })));
  // The source has lost its subitems, which proves a move and not a copy.
  await stored(source, 'Subitems', 'references').toEqual([]);

  // The page 'Home' cannot become a dependency, so this paste must leave the earlier value alone;
  // that is checked below. The cost does fit into Hours, as its text can be read as a number.
  await copyTo(target, 'Page', 'Dependencies');
  await copyTo(target, 'Cost', 'Hours');
  await ann.keys('Enter');
  await stored(target, 'Hours', 'number').toBe(1920);
  await stored(target, 'Dependencies', 'references_sort').toMatchObject([{ displayString: 'Choose type and colours' }]);

  async function pasteText(text: string, field: FieldName) {
    // The function runs inside the page and cannot see the test's variables, so the text is passed
    // as an argument.
    await page.evaluate(text => navigator.clipboard.writeText(text), text);
    await select(target, field);
    await page.keyboard.press('Control+v');
  }
  // The comma is read as Ann's decimal sign and the unit is dropped, which gives 12.5.
  await pasteText('12,5 kg', 'Hours');
  await ann.keys('Enter');
  await stored(target, 'Hours', 'number').toBe(12.5);
  await pasteText('3/20/2040 2:30 PM', 'Due');
  // 2:30 PM is 13:30 in UTC, one hour earlier. A pasted date is saved without Enter, and its time
  // of day sets hasTime as well.
  await stored(target, 'Due', 'date').toBe('2040-03-20T13:30:00.000Z');
  await stored(target, 'Due', 'hasTime').toBe(true);
  // Text that is no date opens the field's dialog instead of being stored.
  await pasteText('soon', 'Due');
  await ann.named('dialog', 'Due').waitFor();
});

test('a row that was only begun becomes an entry with whatever is put into it first', async () => {
  const { ann, cell, select, rows, newest, attach, fieldOf } = await openTable();
  const { page } = ann;
  await attach('Go live', 'plan.txt');
  // Adds a row beneath 'Go live' and waits until it is there. The cursor ends up in the same field
  // of the new row, so the keys that follow go there without another select.
  const begin = async (field: FieldName) => {
    const count = await rows.count();
    await select('Go live', field);
    await page.keyboard.press('Control+ArrowDown');
    await expect.poll(() => rows.count()).toBe(count + 1);
  };
  const inNewRow = (field: FieldName) => rows.last().locator(fieldOf(field));

  await begin('Paid');
  await inNewRow('Paid').click();
  await newest('Paid', 'checked').toBe(true);
  await begin('Status');
  await page.keyboard.press('Enter');
  await ann.press('Review');
  await ann.dialog.locator('.voxnik-ui-dialog__submit').getByRole('button').click();
  await newest('Status', 'categories_sort').toMatchObject([{ name: 'Review' }]);

  await cell('Go live', 'Files').waitFor();
  await select('Go live', 'Files');
  await page.keyboard.press('Control+c');
  await begin('Files');
  // The clipboard still holds the files copied from 'Go live', since beginning a row does not
  // touch it.
  await page.keyboard.press('Control+v');
  await newest('Files', 'filesData').toMatchObject([{ fileName: 'plan.txt' }]);
  // Twelve rows at the start and three begun here make 15, so no begun row is left over beside the
  // entry it turned into.
  expect(await rows.count()).toBe(15);
});
