/*
 * Drives the dialog in a browser, with a stubbed store and a mocked `apply`, to check what is
 * handed over after fields, tabs and values have changed. Each test opens the dialog, enters
 * something, confirms, and then looks at the calls of `apply`.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { loadLaterTexts } from '@/localization/textTables';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { makeFullList } from '@/shared/testing/lists';
import { VoxnikStore } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { SetValueDialog } from './SetValueDialog';

const fieldOf = (id: number, name: string, type: ElementCategoryName, elementData = {}) =>
  ({ id, uuid: name, name, elementcategory: elementCategoryByName(type).id, elementData }) as Element;
const predefinedCategories = [
  { id: 1, name: 'Open', colorHex: '#123456' },
  { id: 2, name: 'Gone', colorHex: '#123456', deprecated_at: '2026-01-01T00:00:00.000Z' },
];
const listElements = [
  fieldOf(1, 'Cost', 'Formula'),
  fieldOf(2, 'Hours', 'Number'),
  fieldOf(3, 'Days', 'Number'),
  fieldOf(5, 'Notes', 'Textfield'),
  fieldOf(4, 'Status', 'Categories', { multiple: false, predefinedCategories }),
];
const button = (name: string) => page.getByRole('button', { name, exact: true });
const notSupported = page.getByText('This bulk action is not supported');

async function changeField(from: string, to: string) {
  await button(from).click();
  await page.getByRole('option', { name: to }).click();
  // Waits until the options are gone, so that the next click meets the dialog and not the closing
  // menu.
  await expect.element(page.getByRole('listbox')).not.toBeInTheDocument();
}

async function openDialog(selectedListElement: Element, countAgain = () => 3) {
  await loadLaterTexts();
  VoxnikStore.provide(() => ({ isOnline: () => true, onConnectionChanged: () => () => {} }) as never);
  await mountWithDialogs(<div />);
  const apply = vi.fn().mockResolvedValue([]);
  const params = { list: makeFullList().list, listElements, count: 3, countAgain, isByFilter: true, apply };
  // `closed` is wrapped in an object on purpose. An async function that returned the bare promise
  // would wait for the dialog to close, before the test could use it.
  return { apply, closed: SetValueDialog({ ...params, selectedListElement }).open() };
}

/**
 * Two buttons are named "Change". The first opens the question, and the second is looked up within
 * that question.
 */
async function submit() {
  await button('Change').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Change' }).click();
}

test('another field keeps the action, and the value if it is of the same type; what it cannot do is said', async () => {
  const { apply, closed } = await openDialog(listElements[0]!);
  await expect.element(notSupported).toBeVisible();
  await expect.element(button('Change')).toBeDisabled();

  await changeField('Cost', 'Hours');
  await page.getByRole('tab', { name: 'Add' }).click();
  await changeField('Hours', 'Status');
  // "Add" was kept from the number field, but "Status" holds a single label, to which nothing can
  // be added.
  await expect.element(notSupported).toBeVisible();
  await page.getByRole('tab', { name: 'Set' }).click();
  await expect.element(button('Open')).toBeVisible();
  await expect.element(button('Gone')).not.toBeInTheDocument();

  await changeField('Status', 'Hours');
  await page.getByRole('textbox').fill('1,200.5');
  // Both fields are numbers, so the entered value moves along to "Days".
  await changeField('Hours', 'Days');
  await submit();
  await closed;
  // The text 1,200.5 arrives as the number 1200.5. `replaceWith` was never entered and still has
  // the empty value of a number field.
  expect(apply.mock.calls).toEqual([[listElements[2], { bulkAction: 'set', value: 1200.5, replaceWith: null }]]);
});

// "Add" joins the text to an existing one, so its leading blank counts. "Set" makes it the whole
// value, so it is trimmed.
test.each([
  ['Add', ' (old)'],
  ['Set', '(old)'],
])('"%s" of " (old)" gives a text "%s"', async (tab, value) => {
  const notes = listElements.find(({ name }) => name === 'Notes')!;
  const { apply, closed } = await openDialog(notes);
  await page.getByRole('tab', { name: tab }).click();
  await page.getByRole('textbox').fill(' (old)');
  await submit();
  await closed;
  expect(apply).toHaveBeenCalledWith(notes, expect.objectContaining({ value }));
});

test('it asks again when others have added entries before the answer', async () => {
  // The dialog opens with a count of 3, but counting again gives 5.
  const { apply, closed } = await openDialog(listElements[1]!, () => 5);
  await page.getByRole('textbox').fill('2');
  await submit();
  // The first answer was for 3 entries and does not hold for 5. The question returns with the new
  // number, and nothing may be applied until that is confirmed too.
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('the 5 selected Tasks');
  expect(apply).not.toHaveBeenCalled();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Change' }).click();
  await closed;
  expect(apply).toHaveBeenCalledOnce();
});
