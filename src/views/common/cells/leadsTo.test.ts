/*
 * Runs leadsTo through a table of cases, without a grid or a page. Each case lays a few changed
 * fields over a common stand in the middle of a three-by-three grid, so the table shows just what
 * sets the case apart. The lead is then turned into a short text such as "2, 1", row before
 * column.
 */
import { expect, test } from 'vitest';
import { leadsTo, type Stand, type Step } from './leadsTo';

const down = { x: 0, y: 1 };
const up = { x: 0, y: -1 };
const right = { x: 1, y: 0 };
const tab = { ...right, wraps: true };
const enter = { ...down, isEnter: true };

/** In the middle of three rows and three columns. */
const middle: Stand = {
  row: 1,
  column: 1,
  lastRow: 2,
  columnCount: 3,
  isSelected: true,
  hasGone: false,
  isJustAdded: false,
  mayBeginRow: true,
};
/**
 * The row below has moved up to the same index, so from row 1, down leads to 1 again and up to 0.
 */
const gone = { hasGone: true };
const atEnd = { column: 2 };
const added = { isJustAdded: true };

test.each<[string, Partial<Stand>, Step, string | null]>([
  ['below the last row', { row: 2 }, down, 'new row, 1'],
  ['below the last row, extending', { row: 2 }, { ...down, extend: true }, '2, 1'],
  ['below the last row where none can begin', { row: 2, mayBeginRow: false }, down, '2, 1'],
  ['down from a row that has gone', gone, down, '1, 1'],
  ['up from a row that has gone', gone, up, '0, 1'],
  ['along a row that has gone', gone, tab, 'unseen, 2'],
  ['over the end of a row that has gone', { ...gone, ...atEnd }, tab, '1, 0'],
  ['up where the first row has gone', { ...gone, row: 0 }, up, null],
  ['down where the last row has gone', { ...gone, row: 3 }, down, 'new row, 1'],
  ['down where the last row has gone and none can begin', { ...gone, row: 3, mayBeginRow: false }, down, null],
  ['up where the last row has gone', { ...gone, row: 3 }, up, '2, 1'],
  ['the first key', { isSelected: false }, right, '1, 1'],
  ['Tab without a selected cell', { isSelected: false }, tab, null],
  ['the first key in an empty grid', { isSelected: false, row: 0, lastRow: -1 }, right, 'new row, 1'],
  ['Enter in the added row', added, enter, 'new row, 1'],
  ['Down in the added row', added, down, '2, 1'],
  ['Tab in the added row', added, tab, '1, 2'],
  ['Tab over the end of the added row', { ...added, ...atEnd }, tab, 'new row, 0'],
])('%s', (_, stand, step, expected) => {
  const lead = leadsTo({ ...middle, ...stand }, step);
  // The flags are asked before the number, because a lead with a flag has a row too: a begun row
  // here is 3, one past lastRow.
  const row = lead?.isInGoneRow ? 'unseen' : lead?.beginsRow ? 'new row' : lead?.row;
  // A null lead stays null, so "no row there" differs from a place.
  expect(lead && `${row}, ${lead.column}`).toBe(expected);
});
