import { expect, onTestFinished, test, vi } from 'vitest';
import { globals } from '@/shell/globals';
import { utils } from './utils';

test.each([
  ['#abc', undefined, 'rgba(170,187,204, 1)'],
  ['#FF0000', 0.5, 'rgba(255,0,0, 0.5)'],
  ['#000', 2, 'rgba(0,0,0, 1)'],
  ['abc', 1, 'rgba(0,0,0,0)'],
])('the colour %s with an alpha of %s', (hex, alpha, expected) => {
  expect(utils.hexToRgba(hex, alpha)).toBe(expected);
});

const entry = (id: number, sortOrder: string, group = 0) => ({ id, uuid: `u${id}`, sortOrder, group });

test.each([
  ['between two places, read as numbers', entry(9, '2.5'), [], 3],
  ['at an equal place, by its id', entry(2, '2'), [], 1],
  ['without a place, last', entry(2, 'none'), [], 4],
  ['by an earlier key first', entry(9, '99', -1), ['group'], 1],
])('an entry stands %s', (_, listEntry, preSort, index) => {
  const listEntries = [null, entry(5, '2'), null, entry(6, '10')];
  expect(utils.findIndexOfListEntryViaSortOrderAndId({ listEntries, listEntry, preSort })).toBe(index);
});

test.each([
  [{ tag: 'img', attributes: { dataId: 5 }, text: 'lost' }, '<img data-id="5"/>'],
  [{ text: '<b>', html: '<i>' }, '<div>&lt;b&gt;</div>'],
  [
    [{ classes: ['a', 'b'], style: { fontSize: '1px' }, children: [{ tag: 'p', html: '<i>' }] }, { tag: 'br' }],
    '<div class="a b" style="font-size:1px;"><p><i></p></div><br/>',
  ],
])('the template %j', (template, markup) => {
  expect(utils.renderJson(template)).toBe(markup);
});

test('no class, attribute or tag breaks out of a template', () => {
  const attack = '" onclick="alert(1)';
  const markup = utils.renderJson({ classes: attack, attributes: { title: attack, 'a onload': 1 } });
  const element = new DOMParser().parseFromString(markup, 'text/html').body.firstElementChild!;
  expect(element.getAttributeNames()).toEqual(['class', 'title', 'a-onload']);
  expect(() => utils.renderJson({ tag: 'p onclick=alert(1)' })).toThrow('tag did not pass');
});

test('an identifier is busy until its promise has ended, also by a failure', async () => {
  const guarded = (start: () => Promise<string>) => utils.preventParallelPromiseExecution('save', start);
  const first = guarded(() => Promise.reject(new Error('failed')));
  const second = guarded(async () => 'second');
  await expect(second).rejects.toMatch(/identifier: save$/);
  await expect(first).rejects.toThrow('failed');
  expect(await guarded(async () => 'third')).toBe('third');
});

test("settings get this app's defaults unless another app is named", () => {
  const settingsOf = (appType?: string) => utils.getUserSettingsForAppWithDefaults({ appType });
  expect(settingsOf()).toEqual(settingsOf(globals.appType));
  expect(settingsOf('base')).not.toEqual(settingsOf('todos'));
});

test('the caret is set, read and typed at across nested elements', async () => {
  const editor = Object.assign(document.createElement('div'), { contentEditable: 'true' });
  editor.append('ab', Object.assign(document.createElement('b'), { textContent: 'cd' }), 'ef');
  document.body.append(editor);
  onTestFinished(() => editor.remove());
  const caretAfterSetting = (position: number) => {
    utils.setCaretPositionInContentEditableElement(editor, position);
    return utils.getCaretPositionInContentEditableElement(editor);
  };
  expect([-1, 99, 3].map(caretAfterSetting)).toEqual([0, 6, 3]);
  utils.insertAtCaretPosition('<x>');
  expect(editor.innerHTML).toBe('ab<b>c&lt;x&gt;d</b>ef');

  const changed = vi.fn();
  editor.addEventListener('contenteditable-change', changed);
  utils.addContentEditableChangeEvent(editor);
  for (const name of ['keyup', 'paste']) editor.dispatchEvent(new Event(name));
  await expect.poll(() => changed).toHaveBeenCalledOnce();
});
