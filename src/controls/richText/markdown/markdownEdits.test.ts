import { EditorState } from '@codemirror/state';
import { marked } from 'marked';
import { expect, test } from 'vitest';
import { markdownOf, toggleBullets, toggleCodeBlock, toggleMarker, toggleNumbers } from './markdownEdits';

const edits = { bold: toggleMarker('**'), bullets: toggleBullets, numbers: toggleNumbers, code: toggleCodeBlock };

/** The selection is marked by "«" and "»". */
test.each<[keyof typeof edits, string, string]>([
  ['bold', 'a «b »c', 'a **«b»** c'],
  ['bold', 'a **«b»** c', 'a «b» c'],
  ['bold', '«**b**»', '«b»'],
  ['bold', '«»', '**«»**'],
  ['bullets', 'a«\nb»', '* a\n* b«»'],
  ['bullets', '«- a»', 'a«»'],
  ['numbers', '«a\n\nb»', '1. a\n\n2. b«»'],
  ['numbers', '«1. a\n\n2. b»', 'a\n\nb«»'],
  ['numbers', '«»', '1. «»'],
  ['numbers', '«1. a\nb\n10. c»', 'a\n1. b\n2. 10. c«»'],
  ['code', 'a\nb«c»', 'a\n```\nb«c»\n```'],
  ['code', '```js\na«»\n```\nb', 'a«»\nb'],
  ['code', '```«»\n```', '«»'],
  ['code', '```\na\n```\n«b»\n```\nc\n```', '```\na\n```\n```\n«b»\n```\n```\nc\n```'],
])('%s: %j becomes %j', (name, before, after) => {
  const selection = { anchor: before.indexOf('«'), head: before.indexOf('»') - 1 };
  const state = EditorState.create({ doc: before.replace(/[«»]/g, ''), selection });
  const changed = state.update(edits[name](state)).state;
  const { from, to } = changed.selection.main;
  expect(`${changed.sliceDoc(0, from)}«${changed.sliceDoc(from, to)}»${changed.sliceDoc(to)}`).toBe(after);
});

test('no name or address breaks out of its link', () => {
  const [name, url] = ['a](x) <b>', 'https://a.example/"(b) c'];
  expect(marked.parseInline(markdownOf({ kind: 'link', name, url }))).toBe(
    '<a href="https://a.example/%22%28b%29%20c">a](x) &lt;b&gt;</a>',
  );
  expect(marked.parseInline(markdownOf({ kind: 'embed', name: '*a* </a>', url, embedIdentifier: 'x' }))).toBe(
    '<a href="https://a.example/&quot;(b) c" voxnik-inline="x">*a* &lt;/a&gt;</a>',
  );
});
