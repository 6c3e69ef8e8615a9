import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createScrollableEntries } from '../cards/createScrollableEntries';

interface Input {
  list: List;
  criteria: FilterTree | null;
  /** Called when the number of archived entries that do not pass the filter has changed. */
  onHiddenChanged(): void;
}

let queries = 0;

/**
 * The archived entries that meet fixed criteria. Only the server knows them all. Without a connection, those in the
 * local copy are shown.
 */
export function queryArchive(scope: Scope, { list, criteria, onHiddenChanged }: Input) {
  const voxnik = VoxnikStore();
  const ofList = voxnik.entries({ listId: list.id });
  const question = () => ({
    filter: criteria,
    allowDeprecated: true,
    onlyDeprecated: true,
    loadFromCache: !voxnik.isOnline(),
  });
  async function look() {
    const newestFirst = { column: 'deprecated_at', direction: 'DESC' } as const;
    const [counts, [newest]] = await Promise.all([
      ofList.loadAggregationsForTableView(question()),
      ofList.load({ ...question(), limit: 1, orderBy: newestFirst }),
    ]);
    return { ...counts, lastArchivedAt: newest?.deprecated_at };
  }
  /** The number of all archived entries, whether or not they meet the criteria. */
  const total$ = new ObservableValue(0);
  const begin = scope.newestOnly();
  let hidden: number | undefined;
  let answered: Awaited<ReturnType<typeof look>> | undefined;
  /** What was found when the rows on show were loaded. */
  let seen: typeof answered;

  const entries = createScrollableEntries(scope, {
    async count() {
      const isNewest = begin();
      const answer = await look();
      const { total, filteredTotal } = answer;
      if (!isNewest()) return filteredTotal;
      answered = answer;
      if (hidden !== undefined && hidden !== total - filteredTotal) onHiddenChanged();
      hidden = total - filteredTotal;
      total$.setValue(total);
      return filteredTotal;
    },
    load: slice => ofList.load({ ...question(), ...slice, orderBy: { column: 'sortOrder', direction: 'ASC' } }),
  });

  scope.add(entries.entries$.onChange(() => (seen = answered)));

  return {
    id: ++queries,
    criteria,
    entries,
    total$: total$.readOnly(),
    /**
     * Returns a function that tells whether the archive still holds the entries on show. Their number alone would not
     * tell: some may have been restored and as many others archived. The newest is missing while its return waits to be
     * saved.
     */
    remember() {
      const { filteredTotal, lastArchivedAt } = seen ?? {};
      return async () => {
        const now = await look();
        return !!lastArchivedAt && now.filteredTotal === filteredTotal && now.lastArchivedAt === lastArchivedAt;
      };
    },
    /** When the newest of the entries on show was archived, by the server's clock. */
    lastArchivedAt: () => seen?.lastArchivedAt ?? undefined,
    /** Calls the observer once, when the first rows are there or the first load has failed. */
    onAnswered(observer: () => void) {
      const hasAnswer$ = scope.ComputedObservableValue(
        [entries.entries$, entries.loadError$],
        (rows, error) => !!(rows ?? error),
      );
      ObservableValue.when(hasAnswer$, observer);
    },
    end: () => scope.destroy(),
  };
}
