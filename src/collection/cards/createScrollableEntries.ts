import { range } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

const PAGE_SIZE = 25;

export interface EntriesByPosition {
  count(): Promise<number>;
  load(slice: { skip: number; limit: number }): Promise<Entry[]>;
}

/**
 * Entries in a fixed order, of which only the pages in view are loaded. It does not follow changes by itself: the owner
 * calls `reload` after each. The old rows stay until the new ones are loaded.
 */
export function createScrollableEntries(scope: Scope, source: EntriesByPosition) {
  /** As long as the number of entries, and undefined where they are not loaded. Null until the first answer. */
  const entries$ = new ObservableValue<(Entry | undefined)[] | null>(null);
  const loadError$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();
  let isCurrent = () => false;
  let isReloading = false;
  let wantedPages = [0];
  let askedPages = new Set<number>();

  const loadPages = (pages: number[]) =>
    Promise.all(
      pages.map(async page => {
        const skip = page * PAGE_SIZE;
        return { skip, entries: await source.load({ skip, limit: PAGE_SIZE }) };
      }),
    );

  function fill(rows: (Entry | undefined)[], pages: Awaited<ReturnType<typeof loadPages>>) {
    // Positions may have shifted between two answers, so an entry may come twice. Its second place stays empty until
    // the reload that follows every change.
    const held = new Set(rows.flatMap(entry => entry?.uuid ?? []));
    for (const { skip, entries } of pages) {
      for (const [index, entry] of entries.entries()) {
        if (skip + index < rows.length && !held.has(entry.uuid)) rows[skip + index] = entry;
        held.add(entry.uuid);
      }
    }
    entries$.setValue(rows);
  }

  async function loadMissing() {
    const pages = wantedPages.filter(page => !askedPages.has(page));
    if (isReloading || pages.length === 0 || !entries$.getValue()) return;
    const isStillCurrent = isCurrent;
    for (const page of pages) askedPages.add(page);
    try {
      const loaded = await loadPages(pages);
      if (isStillCurrent()) fill(entries$.getValue()!.slice(), loaded);
    } catch (error) {
      if (isStillCurrent()) loadError$.setValue(error);
    }
  }

  async function reload() {
    const isNewest = (isCurrent = begin());
    const pages = wantedPages;
    isReloading = true;
    try {
      const [length, loaded] = await Promise.all([source.count(), loadPages(pages)]);
      if (!isNewest()) return;
      askedPages = new Set(pages);
      isReloading = false;
      loadError$.setValue(null);
      fill(Object.assign([], { length }), loaded);
      await loadMissing();
    } catch (error) {
      if (isNewest()) loadError$.setValue(error);
    }
  }

  void reload();

  return {
    entries$: entries$.readOnly(),
    loadError$: loadError$.readOnly(),
    reload,
    /** Keeps the rows from `first` to `last` loaded, and half a page around them. */
    want(first: number, last: number): Promise<void> {
      const pageOf = (index: number) => Math.max(0, Math.floor(index / PAGE_SIZE));
      const lastIndex = Math.min(last + PAGE_SIZE / 2, (entries$.getValue()?.length ?? 0) - 1);
      wantedPages = range(pageOf(first - PAGE_SIZE / 2), pageOf(lastIndex) + 1);
      return loadMissing();
    },
  };
}
