import type { Entry } from '@/shared/records/entry';
import type { FilterTerm } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { FollowedEntries } from './FollowedEntries';

const PAGE = 100;

interface Question {
  listId: number;
  term: FilterTerm;
  /** The same condition as the term, for entries that change later. */
  matches(entry: Entry): boolean;
}

/** All live entries of a list that meet one condition: loaded page by page, and then kept up from the list's changes. */
export function followMatchingEntries(scope: Scope, { listId, term, matches }: Question): FollowedEntries {
  const source = VoxnikStore().entries({ listId });
  const entries$ = new ObservableValue<readonly Entry[]>([]);
  const state$ = new ObservableValue<'loading' | 'loaded' | 'failed'>('loading');
  const begin = scope.newestOnly();
  let held = new Map<string, Entry>();
  /** What changes while a load runs is applied to its answer too. Null stands for an entry that has gone. */
  let crossing: Map<string, Entry | null> | undefined;

  /** False when the entry neither was nor is one of them. */
  function take(uuid: string, entry: Entry | null): boolean {
    if (!entry || entry.deprecated_at || !matches(entry)) return held.delete(uuid);
    held.set(uuid, entry);
    return true;
  }

  async function loadAll() {
    const all: Entry[] = [];
    for (let skip = 0; all.length === skip && !scope.isDestroyed; skip += PAGE)
      all.push(...(await source.load({ filter: { AND: { TERMS: [term] } }, skip, limit: PAGE })));
    return all;
  }

  async function reload() {
    const isNewest = begin();
    const changes = (crossing = new Map<string, Entry | null>());
    const loaded = await loadAll().catch(error => console.warn('Could not load references', error));
    if (!isNewest()) return;
    crossing = undefined;
    if (loaded) {
      held = new Map(loaded.map(entry => [entry.uuid, entry]));
      for (const [uuid, entry] of changes) take(uuid, entry);
      entries$.setValue([...held.values()]);
    }
    state$.setValue(loaded ? 'loaded' : 'failed');
  }

  scope.add(source.onReloadNeeded(() => void reload()));
  scope.add(
    source.subscribe(({ added = [], changed = [], removed = [] }) => {
      const changes = new Map<string, Entry | null>([...changed, ...added].map(entry => [entry.uuid, entry]));
      for (const { uuid } of removed) changes.set(uuid, null);
      for (const [uuid, entry] of changes) crossing?.set(uuid, entry);
      if ([...changes].filter(([uuid, entry]) => take(uuid, entry)).length > 0) entries$.setValue([...held.values()]);
    }),
  );
  void reload();
  return { entries$, state$, reload };
}
