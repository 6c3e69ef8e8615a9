import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '@/testing/mount';

const list = (ids: string) => (
  <div id="list">
    {[...ids].map(id => (
      <div key={id} id={id} contentEditable="plaintext-only" />
    ))}
  </div>
);

test.each([
  ['abcdef', 'bcdefa'],
  ['abcdef', 'fabcde'],
  ['abcdef', 'dcuvba'],
  ['abcdef', 'xyzefc'],
])('a text that is typed in keeps its caret while its list changes from %s to %s', async (before, after) => {
  const { rerender } = await mount(list(before));
  for (const id of before) {
    if (!after.includes(id)) continue;
    rerender(list(before));
    const title = document.getElementById(id)!;
    title.focus();
    title.textContent = 'Moo';
    getSelection()!.selectAllChildren(title);
    getSelection()!.collapseToEnd();
    rerender(list(after));
    await userEvent.keyboard('d');
    expect([id, title.textContent]).toEqual([id, 'Mood']);
    expect([...document.getElementById('list')!.children].map(child => child.id).join('')).toBe(after);
  }
});
