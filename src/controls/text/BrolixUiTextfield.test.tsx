import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { signInWith } from '@/localization/testing/signInWith';
import { valueKey, type Entry } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { BrolixUiTextfield } from './BrolixUiTextfield';

const notes = makeTodoList().fields.notes;

const types = ['plain', 'markdown', 'html'] as const;

test.each([
  ...types.map(type => [type, '{ArrowRight}', 'Bread, wine'] as const),
  ...types.map(type => [type, '{ArrowLeft}', 'Bread'] as const),
  ['html', '{Control>}a{/Control}', 'Bread'] as const,
])('while "Bread, wine" is stored over "Bread", an open %s text after %s shows "%s"', async (textType, keys, shown) => {
  signInWith({});
  const holding = (text: string) =>
    makeEntry(0, { [valueKey(notes, 'text')]: text, [valueKey(notes, 'textType')]: textType });
  const listEntry$ = new ObservableValue<Entry>(holding('Bread'));
  await mount(<BrolixUiTextfield canEdit listEntry$={listEntry$} element={notes} />);
  await page.getByRole('button', { name: notes.name }).click();
  const editor = page.getByRole('textbox');
  await expect.element(editor).toHaveFocus();
  await userEvent.keyboard(keys);
  listEntry$.setValue(holding('Bread, wine'));
  await new Promise(requestAnimationFrame);
  await expect.element(editor).toHaveFocus();
  const field = editor.element() as HTMLTextAreaElement;
  expect(field.value ?? field.textContent).toBe(shown);
});
