import { range } from 'es-toolkit';
import { createPagedEntries, PAGE_SIZE, type PagedEntries } from '@/collection/entries/createPagedEntries';
import type { EntryQuery, ListWithFields } from '@/collection/entries/EntrySource';
import { followQuery, type SourceBindings } from '@/collection/entries/followQuery';
import { Stretches } from '@/collection/entries/Stretches';
import type { ReloadableChanges } from '@/sdk/core/protocol/events';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { KeptPlaces } from './KeptPlaces';

/** Rows beyond each edge of the view that are loaded before anybody scrolls there. */
const ROWS_AHEAD = 50;

interface Input extends SourceBindings {
  of$: ReadOnlyObservableValue<ListWithFields>;
  /** True in an order that no change can disturb, because new entries belong at the end anyway. */
  staysInOrder(): boolean;
  onFailure(error: unknown): void;
}

/**
 * The rows of a table, kept up to date. Changed entries keep their places and new ones come last, until the table is
 * sorted or filtered anew. After a change of sorting or filter, the old rows stay until the new ones are loaded.
 */
export function createTableRows(scope: Scope, input: Input) {
  const voxnik = VoxnikStore();
  const { id: listId } = input.of$.getValue().list;
  const lists$ = scope.ComputedObservableValue([input.of$], of => new Map([[listId, of]]));
  /** Null until the first answer. */
  const rows$ = new ObservableValue<Stretches<Entry> | null>(null);
  const sortOrderIsInconsistent$ = new ObservableValue(false);
  let wanted = { start: 0, end: 1 };
  let asked: { scope: Scope; paged: PagedEntries; places: KeptPlaces } | undefined;
  /** The query whose rows are shown. While a new one is loading this is the former one, which still follows changes. */
  let shown: typeof asked;

  function keepPlaces(places: KeptPlaces, matches: EntryQuery['matches'], changes: ReloadableChanges<Entry>) {
    const { added = [], changed = [], removed = [] } = changes;
    const before = rows$.getValue()!;
    const indexes = new Map(before.items.map(({ uuid }, index) => [uuid, index]));
    for (const { uuid } of removed) places.drop(uuid);
    for (const entry of [...added, ...changed]) {
      const index = indexes.get(entry.uuid);
      if (!matches(entry)) {
        places.drop(entry.uuid);
        continue;
      }
      if (index !== undefined) places.change(entry, before.items[index]!, before.items[index - 1]);
      // While some rows are not loaded, a changed entry may be one of those. Only a new entry certainly is not.
      else if (before.gaps.length === 0 || added.includes(entry)) places.add(entry);
      if (!input.staysInOrder()) sortOrderIsInconsistent$.setValue(true);
    }
  }

  function onQuery(query: EntryQuery) {
    if (asked !== shown) asked?.scope.destroy();
    const own = scope.child();
    const places = new KeptPlaces(query.order.compare);
    // Subscribed before the pages, so that the places are noted before the pages sort the change in.
    own.add(
      voxnik
        .entries({ listId })
        .subscribe(changes => void (shown?.places === places && keepPlaces(places, query.matches, changes))),
    );
    own.add(
      voxnik.entries({ listId }).onReloadNeeded(() => {
        places.clear();
        sortOrderIsInconsistent$.setValue(false);
      }),
    );
    const paged = createPagedEntries(own, {
      query,
      wanted,
      holdsEnd: true,
      arrange: entries => places.applyTo(entries),
      addsAtEnd: true,
      onFailure: input.onFailure,
    });
    asked = { scope: own, paged, places };
    own.add(
      paged.entries$.stream(entries => {
        if (!entries || !paged.hasAnswer()) return;
        if (shown?.scope !== own) {
          shown?.scope.destroy();
          shown = asked;
          sortOrderIsInconsistent$.setValue(false);
        }
        rows$.setValue(entries);
      }),
    );
  }
  followQuery(scope, lists$, input, { onQuery, onFailure: input.onFailure });

  async function load(start: number, end: number) {
    // Each row that keeps its place may have shifted the others by one, so that many more are loaded.
    await asked?.paged.want({ start, end }, ROWS_AHEAD + asked.places.size);
  }
  const loadWanted = () => void load(wanted.start, wanted.end);
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && loadWanted()));

  const heldBetween = (start: number, end: number) =>
    range(start, end).flatMap(position => rows$.getValue()?.at(position) ?? []);

  async function loadBetween(start: number, end: number) {
    for (let from = start; from < end && rows$.getValue()?.gapWithin({ start, end }); from += PAGE_SIZE)
      await load(from, Math.min(from + PAGE_SIZE, end));
    loadWanted();
    return heldBetween(start, end);
  }

  return {
    rows$: rows$.readOnly(),
    /** True when entries have changed since the rows were sorted, and may be out of order. */
    sortOrderIsInconsistent$: sortOrderIsInconsistent$.readOnly(),

    /** Keeps these rows loaded, `end` not included, and some around them. */
    want(start: number, end: number): void {
      wanted = { start, end };
      loadWanted();
    },

    /** Tries again after a failure. */
    retry: loadWanted,
    /** False after a failure, until what could not be loaded is there. */
    isLoaded: () => !!asked?.paged.isLoaded(),

    /** -1 for an entry that is not held. */
    rowOf: (uuid: string) => shown?.paged.positionOf(uuid) ?? -1,

    /** The entries from `start` to `end`, which is not included. No promise if all of them are loaded. */
    entriesBetween: (start: number, end: number): Entry[] | Promise<Entry[]> =>
      rows$.getValue()?.gapWithin({ start, end }) ? loadBetween(start, end) : heldBetween(start, end),
  };
}
