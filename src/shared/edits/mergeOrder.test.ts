import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { seededRandom } from '../testing/seededRandom';
import { mergeOrder } from './mergeOrder';

test.each([
  ['both add at the end', 'ab', 'abx', 'aby', 'abxy'],
  ['both add the same', 'a', 'ax', 'ax', 'ax'],
  ['a reordering keeps what was added', 'abc', 'abcx', 'cab', 'cabx'],
  ['a reordering does not bring back what was removed', 'abc', 'ab', 'cab', 'ab'],
  ['an addition at the end keeps a reordering', 'abc', 'cab', 'abcy', 'caby'],
  ['both move another one', 'abcde', 'bacde', 'abecd', 'beacd'],
  ['an addition below what was removed', 'abc', 'ac', 'abyc', 'ayc'],
  ['a replacement stays in its place', 'ab', 'abx', 'ay', 'ayx'],
  ['an addition at the top', 'ab', 'abx', 'yab', 'yabx'],
])('%s', (_, base, held, edited, merged) => {
  expect(mergeOrder([...held], [...edited], [...base]).join('')).toBe(merged);
});

test('whatever the lists: alone an edit holds as it is, and beside another nothing is lost, doubled or revived', () => {
  const { below } = seededRandom(1);
  const some = () =>
    range(8).reduce<number[]>((list, item) => (below(3) ? list.toSpliced(below(list.length + 1), 0, item) : list), []);
  for (const _ of range(2000)) {
    const [held, edited, base] = [some(), some(), some()];
    expect(mergeOrder(base, edited, base)).toEqual(edited);
    expect(mergeOrder(held, base, base)).toEqual(held);
    const stays = (item: number) =>
      base.includes(item) ? held.includes(item) && edited.includes(item) : held.includes(item) || edited.includes(item);
    expect(mergeOrder(held, edited, base).toSorted()).toEqual(range(8).filter(stays));
  }
});
