import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { GroupedRows } from './GroupedRows';
import { groupEntries } from './groupEntries';
import { Stretches, type Gap } from './Stretches';

/** An entry's first letter is its group, "o" has no title, and a dot is a row that is not loaded. */
test.each<[held: string, gaps: Gap[], emptyLastGroup: boolean, rows: string]>([
  ['a1 a2 b1', [], false, 'A a1 a2 B b1'],
  ['o1 o2', [], true, 'o1 o2 Z'],
  ['o1 o2', [{ index: 2, size: 2 }], true, 'o1 o2 . . Z'],
  ['o1 d1 d2', [{ index: 1, size: 2 }], false, 'o1 . . D d1 d2'],
  [
    'a1 a2 b1',
    [
      { index: 1, size: 1 },
      { index: 3, size: 2 },
    ],
    false,
    'A a1 . a2 B b1 . .',
  ],
  ['b1', [{ index: 0, size: 2 }], false, '. . B b1'],
])('%s with gaps %j', (held, gaps, emptyLastGroup, expected) => {
  const entries = new Stretches(
    held.split(' ').map(uuid => ({ uuid }) as Entry),
    gaps,
  );
  const groups = groupEntries(
    entries.items,
    ({ uuid }) => uuid[0]!,
    id => (id === 'o' ? null : `${id}`.toUpperCase()),
  );
  if (emptyLastGroup) groups.push({ id: 'z', title: 'Z', listEntries: [] });
  const rows = new GroupedRows(entries, groups);

  const drawn = range(rows.length).map(index => rows.at(index));
  expect(drawn.map(row => (row?.type === 'title' ? row.title : (row?.key ?? '.'))).join(' ')).toBe(expected);
  for (const [index, row] of drawn.entries()) {
    if (row?.type !== 'listEntry') continue;
    expect([row.groupId, rows.rowIndexOf(rows.positionAt(index))]).toEqual([row.key[0], index]);
  }
});
