import { expect, test } from 'vitest';
import { valueKey, valueOf, type Entry } from '../records/entry';
import { makeFullList } from '../testing/lists';
import { makeWriteContext } from '../testing/makeWriteContext';
import { seededRandom } from '../testing/seededRandom';
import { applyBulkAction } from './applyBulkAction';
import { createEntry, createSubentry } from './createEntry';
import { EntryRuleError } from './EntryRuleError';
import { evaluateSubentryPathsForElement } from './evaluateSubentryPathsForElement';
import { isTaskDone } from './isTaskDone';
import { moveInOutline } from './moveInOutline';
import { restoreEntries } from './restoreEntries';
import { trashEntries } from './trashEntries';
import { updateEntry } from './updateEntry';

const { schema, fields, todo, done } = makeFullList();
const { subentries } = fields;
const children = valueKey(subentries, 'references');
const state = valueKey(fields.stage, 'categories');

/** a (b (c), d), e, f */
function makeOutline() {
  const list = makeWriteContext(schema);
  const { context, stored, log } = list;
  let day = 0;
  for (const uuid of 'aef') createEntry(context, { uuid, [valueKey(subentries, 'connected')]: true });
  for (const [parent, uuid] of ['ab', 'bc', 'ad']) createSubentry(context, parent!, subentries, { uuid: uuid! });
  log.written.clear();
  log.walks = 0;
  const row = (entry: Entry) => {
    const number = valueOf(entry, subentries, 'path')?.split('.').map(Number).join('.');
    const marks =
      (isTaskDone(entry, schema.taskData) ? '✓' : '') + (valueOf(entry, subentries, 'connected') ? '' : '°');
    return `${number}${entry.uuid}${marks}`;
  };
  return {
    ...list,
    shown: () =>
      [...stored.values()]
        .filter(entry => !entry.deprecated_at)
        .map(row)
        .sort()
        .join(' '),
    trash: (uuids: string) => trashEntries(context, uuids, new Date(Date.UTC(2027, 0, ++day)).toISOString()),
    restore: (uuids: string) => restoreEntries(context, uuids),
    move: (uuid: string, beforeAnchorAllId: string | null, targetDepth: number, connected = true) =>
      moveInOutline(context, uuid, { beforeAnchorAllId, targetDepth, connected, elementAllId: subentries.id }),
  };
}

test.each<[string, string | null]>([
  ['f', null],
  ['b', 'a'],
])('%s, moved below %s, does not take the place of an entry in the trash', (moved, above) => {
  const { move, trash, restore, stored } = makeOutline();
  move('e', above, 0);
  trash('e');
  move(moved, above, 0);
  restore('e');
  const [place, placeOfRestored] = [moved, 'e'].map(uuid => valueOf(stored.get(uuid)!, subentries, 'sortOrder'));
  expect(place).toBeLessThan(placeOfRestored as number);
});

type Outline = ReturnType<typeof makeOutline>;
const rows = (text: string) => text.split(' ').sort().join(' ');

test.each<[string, (outline: Outline) => unknown, string]>([
  ['first under a shallower anchor', o => o.move('f', 'a', 3), '1a 1.1f 1.2b 1.2.1c 1.3d 2e'],
  ["behind a deeper anchor's ancestor", o => o.move('e', 'c', 1), '1a 1.1b 1.1.1c 1.2e 1.3d 2f'],
  ['down among its siblings', o => o.move('b', 'd', 1), '1a 1.1d 1.2b 1.2.1c 2e 3f'],
  ['out to the top level', o => o.move('b', 'd', 0, false), '1a 1.1d 2b 2.1c 3e 4f'],
  ['to the very top', o => o.move('f', null, 0), '1f 2a 2.1b 2.1.1c 2.2d 3e'],
  ['out of the outline', o => o.move('b', null, 0, false), '1a 1.1d 2e 3f 4b° 4.1c°'],
  ['behind a vanished anchor', o => o.move('f', 'gone', 1), '1a 1.1b 1.1.1c 1.2d 2e 3f'],
  [
    'into the same gap until no number is left',
    o => Array.from({ length: 121 }, (_, turn) => o.move(turn % 2 ? 'e' : 'f', 'a', 0)),
    '1a 1.1b 1.1.1c 1.2d 2f 3e',
  ],
  ['linked away', o => updateEntry(o.context, 'e', { [children]: ['b'] }, 'append'), '1a 1.1d 2e 2.1b 2.1.1c 3f'],
  ['unlinked', o => updateEntry(o.context, 'a', { [children]: ['b'] }, 'remove'), '1a 1.1d 2e 3f 4b° 4.1c°'],
  ['a trashed parent', o => trashEntries(o.context, ['b']), '1a 1.1d 2e 3f 4c'],
  ['restored below its parent', o => (o.trash('b'), o.restore('b')), '1a 1.1b 1.1.1c 1.2d 2e 3f'],
  [
    'restored without a child that has found another parent',
    o => (o.trash('b'), o.move('c', 'e', 1), o.restore('b')),
    '1a 1.1b 1.2d 2e 2.1c 3f',
  ],
  [
    'archived one after the other, restored together',
    o => (o.trash('b'), o.trash('d'), o.trash('a'), o.trash('c'), o.restore('abcd')),
    '1a 1.1b 1.1.1c 1.2d 2e 3f',
  ],
  [
    'restored before its parent',
    o => (o.trash('b'), o.trash('a'), o.restore('b'), o.restore('a')),
    '1a 1.1b 1.1.1c 1.2d 2e 3f',
  ],
  ['restored alone of a family', o => (o.trash('ab'), o.restore('b')), '1e 2f 3d 4b 4.1c'],
  [
    'restored when its parent is done',
    o => (o.trash('b'), updateEntry(o.context, 'a', { [state]: [done.id] }), o.restore('b')),
    '1a✓ 1.1d✓ 2e 3f 4b 4.1c',
  ],
  [
    'done, and restored with its parent',
    o => (updateEntry(o.context, 'a', { [state]: [done.id] }), o.trash('ab'), o.restore('ab')),
    '1a✓ 1.1b✓ 1.1.1c✓ 1.2d✓ 2e 3f',
  ],
  [
    'restored when its parent stands below its child',
    o => (o.trash('b'), o.move('a', 'c', 1), o.restore('b')),
    '1e 2f 3b 3.1c 3.1.1a 3.1.1.1d',
  ],
  ['done spreads down', o => updateEntry(o.context, 'a', { [state]: [done.id] }), '1a✓ 1.1b✓ 1.1.1c✓ 1.2d✓ 2e 3f'],
  [
    'reopening spreads up',
    o => (updateEntry(o.context, 'a', { [state]: [done.id] }), updateEntry(o.context, 'b', { [state]: [todo.id] })),
    '1a 1.1b 1.1.1c✓ 1.2d✓ 2e 3f',
  ],
])('%s', (_, change, expected) => {
  const outline = makeOutline();
  change(outline);
  expect(outline.shown()).toBe(rows(expected));
});

test.each<(outline: Outline) => unknown>([
  o => o.move('a', 'c', 3),
  o => updateEntry(o.context, 'c', { [children]: ['a'] }),
  o => updateEntry(o.context, 'c', { [children]: ['c'] }),
  o => createSubentry(o.context, 'c', subentries, { uuid: 'x', [children]: ['b'] }),
])('a cycle is refused before anything is stored (%#)', change => {
  const outline = makeOutline();
  expect(() => change(outline)).toThrow('Cyclic hierarchy detected');
  expect(outline.log.written.size).toBe(0);
});

test("a change below the top level reads no more than its branch, and shows in the parent's copy", () => {
  const { context, stored, log } = makeOutline();
  updateEntry(context, 'c', { [valueKey(fields.title, 'text')]: 'Renamed', [state]: [done.id] });
  createSubentry(context, 'b', subentries, { uuid: 'x', sortOrder: 1 });
  expect(log).toEqual({ written: new Set('bcx'), walks: 0 });
  expect(valueOf(stored.get('b')!, subentries, 'references_sort')).toMatchObject([
    { uuid: 'c', displayString: 'Renamed', [state]: [done.id] },
    { uuid: 'x', [state]: [todo.id] },
  ]);
});

test('after any series of writes, numbering the whole outline finds nothing to correct', () => {
  for (let seed = 0; seed < 60; seed++) {
    const { below, pick, some } = seededRandom(seed);
    const { context, stored, log, move } = makeOutline();
    const one = () => pick([...stored.keys()]);
    const several = () => some([...stored.keys()]);
    const writes = [
      () => createEntry(context, { uuid: `n${stored.size}`, [children]: below(3) ? [] : [one()] }),
      () => createSubentry(context, one(), subentries, { uuid: `n${stored.size}` }),
      () => move(one(), below(6) ? one() : null, below(4), below(2) === 0),
      () => updateEntry(context, one(), { [children]: [one(), one()] }, pick(['replace', 'append', 'remove'] as const)),
      () => updateEntry(context, one(), { [state]: [pick([todo, done]).id] }),
      () => applyBulkAction(context, several(), subentries, { bulkAction: 'set', value: below(2) === 0 }),
      () => trashEntries(context, [one(), one()]),
      () => restoreEntries(context, several()),
    ];
    for (let step = 0; step < 60; step++) {
      log.written.clear();
      try {
        pick(writes)();
      } catch (error) {
        if (!(error instanceof EntryRuleError) || log.written.size > 0) throw error;
      }
      log.written.clear();
      evaluateSubentryPathsForElement(context, subentries);
      expect([...log.written], `seed ${seed}, step ${step}`).toEqual([]);
    }
  }
});
