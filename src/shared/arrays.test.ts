import { expect, test } from 'vitest';
import { diffArrayWithObjects, moveInArray, moveObjectInArrayInFrontOfAnchor } from './arrays';

const records = <T>(...ids: T[]) => ids.map(id => ({ id }));

test('the difference of two lists leaves out holes and empty identifiers', () => {
  expect(diffArrayWithObjects(records(1, 2, 3, 0, 5), [...records(3, 1, 4), null, { id: 5 }])).toEqual({
    addedArrayElements: records(2),
    removedArrayElements: records(4),
    changedPositionMap: { 3: { fromIndex: 0, toIndex: 2 }, 1: { fromIndex: 1, toIndex: 0 } },
  });
});

test('an element stands at its target index after a move', () => {
  expect(moveInArray([...'abcd'], 0, 2).join('')).toBe('bcad');
  expect(moveInArray([...'abcd'], 3, 1).join('')).toBe('adbc');
});

test.each([
  ['a', 'c', 'bcad'],
  ['d', 'a', 'adbc'],
  ['d', -1, 'dabc'],
  ['c', 'x', 'cabd'],
  ['x', 'a', 'abcd'],
])('moving %s behind %s gives %s', (moved, anchor, expected) => {
  const array = records(...'abcd');
  moveObjectInArrayInFrontOfAnchor(array, moved, anchor);
  expect(array).toEqual(records(...expected));
});
