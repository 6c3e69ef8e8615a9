import { createRef } from 'preact';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '@/testing/mount';
import { VoxnikInlineEdit, type InlineEditApi, type VoxnikInlineEditProps } from './VoxnikInlineEdit';

const editor = page.getByRole('textbox', { name: 'Title' });
const shown = page.getByRole('button', { name: 'Milk' });

async function show(props: Partial<VoxnikInlineEditProps> = {}) {
  const onEditEnd = vi.fn();
  const api = createRef<InlineEditApi>();
  const mounted = await mount(
    <div voxnik-inline-edit-container>
      <VoxnikInlineEdit label="Title" value="Milk" onEditEnd={onEditEnd} api={api} {...props} />
      <button voxnik-inline-edit-trigger>Rename</button>
    </div>,
  );
  return { ...mounted, onEditEnd, api: api.current! };
}

test.each<[Partial<VoxnikInlineEditProps>, string, string[]]>([
  [{}, ' 2 {Enter}', ['Milk 2', 'Milk']],
  [{}, 's{Escape}', ['Milk', 'Milk']],
  [{}, 's{Tab}', ['Milks', 'Milk']],
  [{}, '{Shift>}{Enter}{/Shift}', ['Milk', 'Milk']],
  [{ multiline: true }, '{Shift>}{Enter}{/Shift}<b>{Enter}', ['Milk\n<b>', 'Milk']],
  [{ onEditStart: () => ({ value: '*Milk*' }) }, '!{Enter}', ['*Milk*!', '*Milk*']],
  [{ onEditStart: () => false }, 's', ['Milk', 'Milk']],
])('%j and the keys %s end once, with %j', async (props, keys, expected) => {
  const { onEditEnd } = await show(props);
  await shown.click();
  await userEvent.keyboard(keys);
  await expect.element(shown).toBeVisible();
  expect(onEditEnd.mock.calls).toEqual([expected]);
});

test('a failed save keeps the text and says why; the next one closes and gives the focus back', async () => {
  const { onEditEnd } = await show();
  onEditEnd.mockRejectedValueOnce({ error: { description: 'The title is too long.' } });
  await userEvent.keyboard('{Tab}{Enter}');
  await userEvent.keyboard('s{Enter}');
  await expect.element(page.getByRole('alert')).toHaveTextContent('The title is too long.');
  await expect.element(editor).toHaveTextContent('Milks');

  await userEvent.keyboard('{Enter}');
  await expect.element(shown).toHaveFocus();
  expect(onEditEnd).toHaveBeenCalledTimes(2);
});

test('an edit that is kept open survives Esc, Enter and Tab, and is saved when it is removed', async () => {
  const { onEditEnd, api, container, unmount } = await show({ startOn: 'none' });
  api.setKeepOpen(true);
  await page.getByRole('button', { name: 'Rename' }).click();
  await userEvent.keyboard('x{Escape}s{Enter}{Tab}');
  expect(container.firstElementChild).toHaveClass('voxnik-inline-edit-in-progress');
  expect(onEditEnd).not.toHaveBeenCalled();

  unmount();
  expect(onEditEnd.mock.calls).toEqual([['Milks', 'Milk']]);
});
