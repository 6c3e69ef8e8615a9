import { expect, test } from 'vitest';
import type { Checklist } from '../records/entry';
import { mergeChecklists } from './mergeChecklists';

/** "A: a b+; B: c" are two checklists; "+" is a tick. */
const checklists = (sketch: string): Checklist[] =>
  (sketch ? sketch.split('; ') : []).map(part => {
    const [uuid = '', ...words] = part.split(/:? /);
    return {
      uuid,
      name: uuid,
      items: words.map(word => ({ text: word.replace('+', ''), checked: word.endsWith('+') })),
    };
  });

test.each([
  ['both make the same first checklist', '', 'A: x', 'A: y', 'A: x y'],
  ['each makes another checklist', 'A: a', 'A: a; B: x', 'A: a; C: y', 'A: a; B: x; C: y'],
  ['one ticks, the other unticks another', 'A: a b+', 'A: a+ b+', 'A: a b', 'A: a+ b'],
  ['a tick follows their rewording', 'A: a b c', 'A: a x c', 'A: a b+ c', 'A: a x+ c'],
  ['my rewording keeps their tick and its place', 'A: a b', 'A: a b+ x', 'A: a y', 'A: a y+ x'],
  ['two rewordings both stay', 'A: a b', 'A: x b', 'A: y b', 'A: x y b'],
  ['a removal leaves their rewording', 'A: a b', 'A: x b', 'A: b', 'A: x b'],
  ['a tick does not bring back a removed item', 'A: a b', 'A: b', 'A: a+ b', 'A: b'],
  ['a new item takes no tick from its neighbour', 'A: a', 'A: a+', 'A: y a', 'A: y a+'],
  ['a reordering keeps ticks and new items', 'A: a b c', 'A: a+ b c x', 'A: c a b', 'A: c a+ b x'],
  ['equal texts are ticked apart', 'A: a a', 'A: a+ a', 'A: a a+ a', 'A: a+ a+ a'],
  ['a deleted checklist stays deleted', 'A: a; B: b', 'B: b', 'A: a+; B: b', 'B: b'],
  ['but for what I wrote in it', 'A: a', '', 'A: a y', 'A: y'],
  ['and what they wrote in it', 'A: a', 'A: a x', '', 'A: x'],
])('%s, also when it meets its own result', (_, base, held, edited, merged) => {
  for (const met of [held, merged])
    expect(mergeChecklists(checklists(met), checklists(edited), checklists(base))).toEqual(checklists(merged));
});

test('a checklist is renamed by one while the other hides its ticked items', () => {
  const [base] = checklists('A: a') as [Checklist];
  const merged = mergeChecklists([{ ...base, name: 'Steps' }], [{ ...base, shouldCheckedItemsBeHidden: true }], [base]);
  expect(merged).toEqual([{ ...base, name: 'Steps', shouldCheckedItemsBeHidden: true }]);
});
