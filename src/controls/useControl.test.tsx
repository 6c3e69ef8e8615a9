import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { useController } from '@/shell/useController';
import { mount } from '@/testing/mount';
import { createControlEdit } from './createControlEdit';
import { useControl } from './useControl';

function Control({ name, save, canEdit = true }: { name: string; save(text: string): unknown; canEdit?: boolean }) {
  const edit = useController(scope =>
    createControlEdit(scope, { read: () => name, save: text => save(text) }, () => {}),
  );
  const control = useControl(edit, { canEdit });
  return (
    <div {...control.root}>
      {control.isEditing ? (
        <input value={edit.copy$.getValue()!} onInput={event => edit.set(event.currentTarget.value)} />
      ) : (
        <button>{name}</button>
      )}
    </div>
  );
}

const button = (name: string) => page.getByRole('button', { name });
const editor = page.getByRole('textbox');

async function typeInFirst() {
  const save = vi.fn();
  await mount(
    <>
      <Control name="first" save={save} />
      <Control name="second" save={save} />
      <Control name="locked" save={save} canEdit={false} />
    </>,
  );
  await button('first').click();
  await expect.element(editor).toHaveFocus();
  await editor.fill('typed');
  return save;
}

test.each([
  ['{Enter}', [['typed']], 'first'],
  ['{Escape}', [], 'first'],
  ['{Tab}', [['typed']], 'second'],
])('%s ends the edit', async (key, saved, focused) => {
  const save = await typeInFirst();
  await userEvent.keyboard(key);
  await expect.element(editor).not.toBeInTheDocument();
  await expect.element(button(focused)).toHaveFocus();
  expect(save.mock.calls).toEqual(saved);
});

test('a click on another control only saves; the next one edits it, if that is allowed', async () => {
  const save = await typeInFirst();
  await button('second').click();
  await expect.element(editor).not.toBeInTheDocument();
  expect(save.mock.calls).toEqual([['typed']]);
  await button('locked').click();
  await button('second').click();
  await expect.element(editor).toHaveValue('second');
});

test('a save that fails keeps the editor with its text', async () => {
  const save = await typeInFirst();
  let fail!: (error: Error) => void;
  save.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
  await button('second').click();
  fail(new Error('No room'));
  await new Promise(requestAnimationFrame);
  await expect.element(editor).toHaveValue('typed');
});
