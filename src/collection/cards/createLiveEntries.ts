import { debounce, sumBy } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { FilterTree } from '@/shared/records/view';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { Sequence } from '@/ui/scroll/Sequence';
import { createPagedEntries, type PagedEntries } from '../entries/createPagedEntries';
import type { EntryQuery, ListWithFields } from '../entries/EntrySource';
import { followQuery, type SourceBindings } from '../entries/followQuery';

const PAGE_SIZE = 50;
/** Rows beyond each edge of the view that are loaded before anybody scrolls there. */
const ROWS_AHEAD = 12;
/** In ms after the last change. */
const RECOUNT_DELAY = 150;

export interface LiveEntriesInput extends SourceBindings {
  lists$: ReadOnlyObservableValue<ListWithFields[]>;
  /**
   * What `total$` counts: the entries that belong here regardless of the search. By default, all entries of the lists.
   */
  totalFilter?(of: ListWithFields): FilterTree | null | undefined;
}

export type LiveEntries = ReturnType<typeof createLiveEntries>;

/**
 * The entries that pass a filter, for `VoxnikScrollableBadges`, kept up to date. After a change of the filter, the old
 * rows stay until the new ones are loaded.
 */
export function createLiveEntries(scope: Scope, input: LiveEntriesInput) {
  const voxnik = VoxnikStore();
  const listsById$ = scope.ComputedObservableValue([input.lists$], all => new Map(all.map(of => [of.list.id, of])));
  /** Null until the first answer. */
  const entries$ = new ObservableValue<Sequence<Entry> | null>(null);
  const queryNumber$ = new ObservableValue(0);
  const total$ = new ObservableValue(0);
  const loadError$ = new ObservableValue<unknown>(null);
  const beginCount = scope.newestOnly();
  const onFailure = (error: unknown) => loadError$.setValue(error);
  let asked: { number: number; query: EntryQuery; paged: PagedEntries; scope: Scope } | undefined;

  async function count() {
    const isNewest = beginCount();
    const countIn = (of: ListWithFields) =>
      voxnik.entries({ listId: of.list.id }).count({ filter: input.totalFilter?.(of) });
    const counts = await Promise.all(input.lists$.getValue().map(countIn)).catch(console.warn);
    if (counts && isNewest()) total$.setValue(sumBy(counts, ({ filteredTotal }) => filteredTotal));
  }
  const countSoon = debounce(count, RECOUNT_DELAY);
  scope.add(countSoon.cancel);

  function onQuery(query: EntryQuery) {
    asked?.scope.destroy();
    const [own, number] = [scope.child(), (asked?.number ?? 0) + 1];
    const paged = createPagedEntries(own, { query, pageSize: PAGE_SIZE, onFailure });
    asked = { number, query, paged, scope: own };
    loadError$.setValue(null);
    own.add(
      paged.entries$.stream(held => {
        if (!held) return;
        entries$.setValue({ length: held.total, at: position => held.at(position) });
        if (queryNumber$.getValue() !== number) queryNumber$.setValue(number);
      }),
    );
    for (const source of query.sources) {
      own.add(voxnik.entries(source).subscribe(() => countSoon()));
      own.add(voxnik.entries(source).onReloadNeeded(() => countSoon()));
    }
    void count();
  }
  followQuery(scope, listsById$, input, { onQuery, onFailure });

  return {
    entries$: entries$.readOnly(),
    /** Changes when the rows of a new query are shown. */
    queryNumber$: queryNumber$.readOnly(),
    filteredTotal$: scope.ComputedObservableValue([entries$], entries => entries?.length ?? 0),
    total$: total$.readOnly(),
    loadError$: loadError$.readOnly(),
    listOf: ({ listId }: Entry) => listsById$.getValue().get(listId),
    reload: () => void (asked && onQuery(asked.query)),

    /** Keeps the rows from `first` to `last` loaded, and some around them. */
    async want(first: number, last: number): Promise<void> {
      await asked?.paged.want({ start: first, end: last + 1 }, ROWS_AHEAD);
    },
  };
}
