import type { Entry } from '@/shared/records/entry';
import type { FilterTerm } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { FollowedEntries } from './FollowedEntries';

const PAGE = 500;
const MOST_TRIES = 3;

interface Question {
  listId: number;
  /** By default, all entries of the list that are not archived. */
  term?: FilterTerm;
  /** The same condition as `term`. It decides about entries that change later. */
  matches?(entry: Entry): boolean;
  /**
   * Called when the first load fails. After later failures, the loaded entries stay and are loaded again with the next
   * connection.
   */
  onFailure?(error: unknown): void;
}

/**
 * All entries of a list that meet a condition and are not archived. They are loaded page by page, and then follow the
 * list's changes. A failed load is repeated when there is a connection.
 */
export function followMatchingEntries(scope: Scope, question: Question): FollowedEntries {
  const { listId, term, matches = () => true, onFailure } = question;
  const voxnik = VoxnikStore();
  const source = voxnik.entries({ listId });
  const entries$ = new ObservableValue<readonly Entry[]>([]);
  const state$ = new ObservableValue<'loading' | 'loaded' | 'failed'>('loading');
  const begin = scope.newestOnly();
  /** Undefined until a load has succeeded. */
  let held: Map<string, Entry> | undefined;
  /**
   * Changes that were published while a load is running. They are applied to its answer, which may be older. Null means
   * that the entry is gone.
   */
  let crossing: Map<string, Entry | null> | undefined;

  const belongs = (entry: Entry | null | undefined) => !!entry && !entry.deprecated_at && matches(entry);

  /** False when this made no difference, because the entry was not among them and does not belong there. */
  function take(entries: Map<string, Entry>, uuid: string, entry: Entry | null): boolean {
    if (!belongs(entry)) return entries.delete(uuid);
    entries.set(uuid, entry!);
    return true;
  }

  async function loadPages() {
    const all = new Map<string, Entry>();
    const filter = term && { AND: { TERMS: [term] } };
    let count = 0;
    for (let size = PAGE; size === PAGE && !scope.isDestroyed; count += size) {
      const page = await source.load({ filter, skip: count, limit: PAGE });
      for (const entry of page) all.set(entry.uuid, entry);
      size = page.length;
    }
    return { all, count };
  }

  /**
   * If an entry disappears while pages are being loaded, the following ones move up, and one of them is missed between
   * two pages. Then everything is loaded again.
   */
  async function loadAll(changes: Map<string, Entry | null>) {
    for (let tries = 1; ; tries++) {
      const { all, count } = await loadPages();
      const hasSlipped = all.size < count || [...changes].some(([uuid, entry]) => all.has(uuid) && !belongs(entry));
      if (count <= PAGE || !hasSlipped || tries === MOST_TRIES) return all;
    }
  }

  async function reload() {
    const isNewest = begin();
    const changes = (crossing = new Map<string, Entry | null>());
    try {
      const all = await loadAll(changes);
      if (!isNewest()) return;
      for (const [uuid, entry] of changes) take(all, uuid, entry);
      held = all;
      entries$.setValue([...all.values()]);
      state$.setValue('loaded');
    } catch (error) {
      if (!isNewest()) return;
      console.warn('Could not load entries', error);
      state$.setValue('failed');
      if (!held) onFailure?.(error);
    }
    crossing = undefined;
  }

  scope.add(source.onReloadNeeded(() => void reload()));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && state$.getValue() === 'failed' && void reload()));
  scope.add(
    source.subscribe(({ added = [], changed = [], removed = [] }) => {
      const changes = new Map<string, Entry | null>([...changed, ...added].map(entry => [entry.uuid, entry]));
      for (const { uuid } of removed) changes.set(uuid, null);
      for (const [uuid, entry] of changes) crossing?.set(uuid, entry);
      const known = held;
      if (known && [...changes].filter(([uuid, entry]) => take(known, uuid, entry)).length > 0)
        entries$.setValue([...known.values()]);
    }),
  );
  void reload();
  return { entries$, state$, reload };
}
