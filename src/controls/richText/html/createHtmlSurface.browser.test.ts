import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { createHtmlSurface } from './createHtmlSurface';

function open(html: string) {
  const element = document.body.appendChild(Object.assign(document.createElement('div'), { contentEditable: 'true' }));
  const reports: string[] = [];
  const surface = createHtmlSurface(element, html, changed => reports.push(changed));
  onTestFinished(() => {
    surface.destroy();
    element.remove();
  });
  surface.focus(true);
  return { element, surface, reports };
}

function transfer(forms: Record<string, string>) {
  const data = new DataTransfer();
  for (const [type, content] of Object.entries(forms)) data.setData(type, content);
  return data;
}

test('opening reports nothing, and a key changes nothing but its place', async () => {
  const stored = '<p style="text-align: center;"><u>{{x}}</u> <a href="/c/1" voxnik-inline="x" rel="noopener"></a></p>';
  const { reports } = open(`${stored}<p>a</p>`);
  expect(reports).toEqual([]);
  await userEvent.keyboard('b');
  expect(reports).toEqual([`${stored}<p>ab</p>`]);
});

test('a new link replaces those that the selection touches, and is undone like typing', async () => {
  const before = 'a <a href="/c/1" rel="noopener">old</a> b';
  const { element, surface, reports } = open(before);
  getSelection()!.setBaseAndExtent(element.firstChild!, 1, element.children[0]!.firstChild!, 1);
  element.blur();
  surface.insert(Object.assign(document.createElement('a'), { textContent: 'new' }));
  expect(reports.at(-1)).toBe('a<a>new</a> b');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(reports.at(-1)).toBe(before);
  surface.travel('redo');
  expect(reports.at(-1)).toBe('a<a>new</a> b');
});

test('Ctrl+B, I and U together format the next letters, even where the browser would do something else', async () => {
  const { element } = open('a');
  const formats = () => ['bold', 'italic', 'underline'].filter(name => document.queryCommandState(name));
  // A made-up event sets off nothing in the browser itself.
  for (const key of 'biu') element.dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey: true }));
  await userEvent.keyboard('b');
  expect(formats()).toEqual(['bold', 'italic', 'underline']);
  await userEvent.keyboard('{Control>}bi{/Control}c');
  expect(formats()).toEqual(['underline']);
});

test('a selection that the browser loses while formatting it can be formatted further', () => {
  const { element, surface, reports } = open('a b');
  getSelection()!.selectAllChildren(element);
  element.addEventListener('input', () => getSelection()!.removeAllRanges());
  surface.run('bold');
  surface.run('italic');
  expect(reports.at(-1)).toBe('<b><i>a b</i></b>');
});

test('links are inserted where the caret is seen: in the last paragraph, and beside a link that it touches', async () => {
  const { surface, reports } = open('<p>See </p>');
  for (const textContent of ['b', 'c']) {
    surface.insert(Object.assign(document.createElement('a'), { href: '/c/1', textContent }));
    await userEvent.keyboard('{End}');
  }
  await userEvent.keyboard('{ArrowLeft}{ArrowLeft}');
  surface.insert(Object.assign(document.createElement('a'), { textContent: 'a' }));
  expect(reports.at(-1)).toBe('<p>See <a>a</a><a href="/c/1">b</a><a href="/c/1">c</a></p>');
});

test.each<[Record<string, string>, string]>([
  [
    { 'text/html': '<b style="color: #fff" onclick="boom()">b</b><script>boom()</script><i>c</i>' },
    'a<b>b</b><i>c</i>',
  ],
  [{ 'text/plain': '<script>' }, 'a&lt;script&gt;'],
])('%j is pasted and dropped as %s', (forms, html) => {
  const pasted = open('a');
  pasted.element.dispatchEvent(new ClipboardEvent('paste', { clipboardData: transfer(forms) }));
  const dropped = open('a');
  dropped.element.dispatchEvent(new DragEvent('drop', { dataTransfer: transfer(forms) }));
  expect([pasted.reports, dropped.reports]).toEqual([[html], [html]]);
});
