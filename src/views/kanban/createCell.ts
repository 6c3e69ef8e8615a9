import { isEqual } from 'es-toolkit';
import { createPagedEntries, type PagedEntries } from '@/collection/entries/createPagedEntries';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import type { Page } from '@/collection/entries/HeldEntries';
import { followQuery, type SourceBindings } from '@/collection/entries/followQuery';
import type { Stretches } from '@/collection/entries/Stretches';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { Sequence } from '@/ui/scroll/Sequence';
import type { RowTarget } from '@/ui/scroll/VirtualScrollerLogic';
import type { Place } from './combinations';

const PAGE_SIZE = 50;
/** Cards beyond each edge of the view that are loaded before anybody scrolls there. */
const ROWS_AHEAD = 12;

export interface CellInput extends SourceBindings {
  place: Place;
  lists$: ReadOnlyObservableValue<Map<number, ListWithFields>>;
  /** The first cards of the cell, if they were loaded with the board and nothing has changed since. */
  firstPage(): Page | undefined;
  /** Called with the cards that the cell held before. */
  onEntriesChanged(former: readonly Entry[]): void;
}

export type Cell = ReturnType<typeof createCell>;

const isSame = (a: Stretches<Entry>, b: Stretches<Entry> | undefined) =>
  a.items.length === b?.items.length && a.items.every((entry, at) => entry === b.items[at]) && isEqual(a.gaps, b.gaps);

/** The cards of one column in one swimlane. Those near the view are loaded, and kept up to date. */
export function createCell(scope: Scope, { place, lists$, firstPage, onEntriesChanged, ...bindings }: CellInput) {
  /** Null until the first answer. */
  const entries$ = new ObservableValue<Sequence<Entry> | null>(null);
  const queryNumber$ = new ObservableValue(0);
  const loadError$ = new ObservableValue<unknown>(null);
  let scrollPlace$ = new ObservableValue<RowTarget>({ rowIndex: 0 });
  let asked: { paged: PagedEntries; scope: Scope } | undefined;
  let held: Stretches<Entry> | undefined;
  let inView = { start: 0, end: 1 };

  let isFailing = false;
  function onFailure(error: unknown) {
    // Together with the failure an empty column is published, which must not be shown as the result.
    isFailing = true;
    queueMicrotask(() => (isFailing = false));
    loadError$.setValue(error);
    onEntriesChanged(held?.items ?? []);
  }

  followQuery(scope, lists$, bindings, {
    onFailure,
    onQuery(query) {
      asked?.scope.destroy();
      const own = scope.child();
      const paged = createPagedEntries(own, { query, pageSize: PAGE_SIZE, firstPage: firstPage(), onFailure });
      const number = queryNumber$.getValue() + 1;
      asked = { paged, scope: own };
      own.add(
        paged.entries$.stream(stretches => {
          // Every cell is told of every change in the list, but most changes leave its cards as they are.
          if (!stretches || isFailing || (queryNumber$.getValue() === number && isSame(stretches, held))) return;
          const former = held?.items ?? [];
          held = stretches;
          loadError$.setValue(null);
          entries$.setValue({ length: stretches.total, at: position => stretches.at(position) });
          if (queryNumber$.getValue() !== number) {
            // After a change of filter or order, the cards are scrolled to the top.
            if (number > 1) scrollPlace$ = new ObservableValue<RowTarget>({ rowIndex: 0 });
            queryNumber$.setValue(number);
          }
          onEntriesChanged(former);
        }),
      );
    },
  });

  const loadView = () => asked?.paged.want(inView, ROWS_AHEAD);
  const retry = () => void (loadError$.getValue() && loadView());
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && retry()));

  return {
    place,
    entries$: entries$.readOnly(),
    queryNumber$: queryNumber$.readOnly(),
    loadError$: loadError$.readOnly(),
    /** Where the cards are scrolled. The cell may be removed from the page and drawn again. */
    scrollPlace$: () => scrollPlace$,
    heldEntries: () => held?.items ?? [],
    count: () => entries$.getValue()?.length ?? 0,
    positionOf: (uuid: string) => asked?.paged.positionOf(uuid) ?? -1,
    retry,

    /** Keeps the cards from `first` to `end` loaded, and some around them. */
    async want(first: number, end: number): Promise<void> {
      inView = { start: first, end: end + 1 };
      await loadView();
    },

    /** From the first position to the last, without those that could not be loaded. */
    async loadRange(first: number, end: number): Promise<Entry[]> {
      // A cell that was just made has no query yet. Its first cards or an error must come before a range can be loaded.
      await Promise.race([entries$, loadError$].map(each => new Promise(done => ObservableValue.when(each, done))));
      if (first <= end) await asked?.paged.want({ start: first, end: end + 1 });
      const positions = Array.from({ length: Math.max(0, end - first + 1) }, (_, at) => first + at);
      return positions.flatMap(position => held?.at(position) ?? []);
    },
  };
}
