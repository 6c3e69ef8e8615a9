import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { signInWith } from '@/localization/testing/signInWith';
import type { TextType } from '@/shared/constants/formats';
import { valueKey, type Entry } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { BrolixUiTextfield } from './BrolixUiTextfield';

const notes = makeTodoList().fields.notes;

async function openNotes(textType: TextType) {
  signInWith({});
  const holding = (text: string) =>
    makeEntry(0, { [valueKey(notes, 'text')]: text, [valueKey(notes, 'textType')]: textType });
  const listEntry$ = new ObservableValue<Entry>(holding('Bread'));
  await mount(<BrolixUiTextfield canEdit listEntry$={listEntry$} element={notes} />);
  await page.getByRole('button', { name: notes.name }).click();
  const editor = page.getByRole('textbox');
  await expect.element(editor).toHaveFocus();
  return {
    editor,
    async store(text: string) {
      listEntry$.setValue(holding(text));
      await new Promise(requestAnimationFrame);
    },
    text() {
      const field = editor.element() as HTMLTextAreaElement;
      return field.value ?? field.textContent;
    },
  };
}

const types = ['plain', 'markdown', 'html'] as const;

test.each([
  ...types.map(type => [type, '{ArrowRight}', 'Bread, wine'] as const),
  ...types.map(type => [type, '{ArrowLeft}', 'Bread'] as const),
  ['html', '{Control>}a{/Control}', 'Bread'] as const,
])('while "Bread, wine" is stored over "Bread", an open %s text after %s shows "%s"', async (textType, keys, shown) => {
  const { editor, store, text } = await openNotes(textType);
  await userEvent.keyboard(keys);
  await store('Bread, wine');
  await expect.element(editor).toHaveFocus();
  expect(text()).toBe(shown);
});

test('a line that is stored below the open text appears while the window has no focus', async () => {
  const { store, text } = await openNotes('plain');
  await store('Bread\nWine');
  expect(text()).toBe('Bread');
  vi.spyOn(document, 'hasFocus').mockReturnValue(false);
  await store('Bread\nWine\nTea');
  expect(text()).toBe('Bread\nWine\nTea');
});
