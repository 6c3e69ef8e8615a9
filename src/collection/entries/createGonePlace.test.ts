import { expect, onTestFinished, test, vi } from 'vitest';
import { makeEntry } from '@/shared/testing/records';
import { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { Selections } from '../state/Selections';
import { createGonePlace } from './createGonePlace';

const [a, b, c, d, e] = ['a', 'b', 'c', 'd', 'e'].map((uuid, index) => makeEntry(index, { uuid }));
const key = { listId: a!.listId };

/** Five rows, of which the middle one is selected. */
function openRows() {
  vi.stubGlobal('window', new EventTarget());
  onTestFinished(() => void vi.unstubAllGlobals());
  const selections = new Selections(() => 5);
  CollectionServiceSelectedEntries.provide(() => selections);
  let rows = [a!, b!, c!, d!, e!];
  let filter = 'some';
  const positionOf = (uuid: string) => rows.findIndex(row => row.uuid === uuid);
  const place = createGonePlace(new Scope(), {
    current: () => selections.getSelectedListEntryUuids(key)[0],
    isShown: uuid => positionOf(uuid) >= 0,
    filter: () => filter,
  });
  const select = (uuid: string) => selections.replaceSelection({ ...key, selectedUuids: [uuid] });
  select('c');

  return {
    select,
    changeTo(next: typeof rows, former = rows) {
      rows = next;
      place.follow({ positionOf }, former);
    },
    exclude: () => selections.excludeEntries([c!], () => null),
    setFilter: (next: string) => (filter = next),
    press: (type: string, key?: string) => window.dispatchEvent(Object.assign(new Event(type), { key })),
    /** Which row the arrow leads to. "-" is beyond the ends, null means that no place is remembered. */
    leadsTo(direction: 1 | -1) {
      const from = place.from(direction);
      return from ? (rows[from.position + direction]?.uuid ?? '-') : null;
    },
  };
}

test.each<[string, (on: ReturnType<typeof openRows>) => unknown, string | null, string | null]>([
  ['it has left', () => {}, 'b', 'd'],
  ['it is no longer selected', on => on.exclude(), 'b', 'd'],
  ['its neighbours have left too', on => on.changeTo([a!, e!]), 'a', 'e'],
  ['it was the last that is left below', on => on.changeTo([a!, b!]), 'b', '-'],
  ['others have come below the last', on => on.changeTo([a!, makeEntry(9, { uuid: 'new' })]), 'a', 'new'],
  ['it was selected anew and left again', on => [on.changeTo([d!, c!, e!]), on.changeTo([d!, e!])], 'd', 'e'],
  ['Esc was pressed', on => on.press('keydown', 'Escape'), null, null],
  ['the pointer was pressed', on => on.press('pointerdown'), null, null],
  [
    'the pointer was pressed while its row was held in place',
    on => [on.press('pointerdown'), on.changeTo([a!, e!], [a!, c!, e!])],
    null,
    null,
  ],
  ['another one was selected', on => on.select('a'), null, null],
  ['the filter is another one', on => on.setFilter('other'), null, null],
])('where the arrow keys go on from the place of an entry when %s', (_, happens, up, down) => {
  const on = openRows();
  expect(on.leadsTo(1)).toBeNull();
  on.changeTo([a!, b!, d!, e!]);
  happens(on);
  expect([on.leadsTo(-1), on.leadsTo(1)]).toEqual([up, down]);
});
