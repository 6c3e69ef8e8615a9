import { debounce } from 'es-toolkit';
import type { ReloadableChanges } from '@/sdk/core/protocol/events';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { EntryQuery } from './EntrySource';
import { HeldEntries, type Page } from './HeldEntries';
import { Stretches } from './Stretches';

export const PAGE_SIZE = 250;
const MOST_PAGES_IN_A_CHAIN = 11;
/** In ms after the last change of an entry that is not loaded. */
const RECOUNT_DELAY = 150;
/** In ms after the first page. Loading the end of the list earlier would delay the first screen. */
const END_DELAY = 1000;

interface Range {
  start: number;
  end: number;
}

interface Question {
  skip: number;
  limit: number;
  /** Loaded ahead of need. A failure is not reported. */
  isAhead?: boolean;
}

interface Change {
  entry: Entry;
  kind: 'added' | 'changed' | 'removed';
}

export interface PagedEntriesInput {
  query: EntryQuery;
  /** The positions to load first. */
  wanted?: Range;
  pageSize?: number;
  /** The first page, if the owner has it already. It must be current. */
  firstPage?: Page;
  /** Loads the last page ahead of need, so that a key that jumps to the end need not wait. */
  holdsEnd?: boolean;
  /** Called with all changed entries, whether they match or not, before `entries$` shows the change. */
  onLiveChange?(changed: Entry[]): void;
  onFailure(error: unknown): void;
}

export type PagedEntries = ReturnType<typeof createPagedEntries>;

/**
 * The entries of one query, loaded by position in pages. It promises:
 * - The positions that were last wanted get loaded, and stay so.
 * - A change is applied as soon as it is published, without asking the store again, and no late answer undoes it.
 * - One request runs at a time. One that fails takes nothing away, and the next call of `want` repeats it.
 * - The total is counted again when a change concerns an entry that is not loaded.
 */
export function createPagedEntries(scope: Scope, input: PagedEntriesInput) {
  const { query, pageSize = PAGE_SIZE, onLiveChange, onFailure } = input;
  const voxnik = VoxnikStore();
  /** Null until the first answer or failure. */
  const entries$ = new ObservableValue<Stretches<Entry> | null>(null);
  /**
   * Each page overlaps the loaded entries by this many, so that it still joins them if positions have shifted
   * meanwhile.
   */
  const overlap = Math.ceil(pageSize / 10);
  let held = new HeldEntries(query.order.compare);
  let wanted = input.wanted ?? { start: 0, end: 1 };
  let hasAnswer = false;
  let needsReload = true;
  let needsRecount = false;
  let needsEnd = false;
  let pagesInChain = 0;
  /** Changes that were published while a request is running. Its answer may not contain them. */
  let meanwhile: Change[] | undefined;
  let running = Promise.resolve();

  const recountSoon = debounce(() => {
    needsRecount = true;
    void proceed();
  }, RECOUNT_DELAY);
  scope.add(recountSoon.cancel);
  const askForEndSoon = debounce(() => {
    needsEnd = true;
    void proceed();
  }, END_DELAY);
  scope.add(askForEndSoon.cancel);

  function apply(changes: Change[]) {
    for (const { entry, kind } of changes) {
      const belongs = kind !== 'removed' && query.matches(entry);
      const wasHeld = belongs ? held.put(entry, kind === 'added') : held.remove(entry.uuid);
      // The entry may lie in a gap. Its new version does not tell whether it was counted there before, so the entries
      // are counted again.
      if (!wasHeld && held.hasGaps) recountSoon();
    }
  }

  function onChanges({ added = [], changed = [], removed = [] }: ReloadableChanges<Entry>) {
    const changes = [
      ...added.map((entry): Change => ({ entry, kind: 'added' })),
      ...changed.map((entry): Change => ({ entry, kind: 'changed' })),
      ...removed.map((entry): Change => ({ entry, kind: 'removed' })),
    ];
    if (changes.length > 2 * pageSize) return reload();
    meanwhile?.push(...changes);
    if (!entries$.getValue()) return;
    apply(changes);
    onLiveChange?.(changed);
    entries$.setValue(held.snapshot());
    void want(wanted);
  }

  function reload() {
    needsReload = true;
    void want(wanted);
  }

  function pageAround({ start, end }: Range) {
    // Asks for the first page whenever that is enough, because the store can answer it before it has read the whole
    // list.
    return end <= pageSize ? 0 : Math.max(0, Math.round((start + end - pageSize) / 2));
  }

  function questionInSpareTime(): Question | undefined {
    // One entry is enough to recount: the answer contains the total and the entry's position.
    if (needsRecount) return { skip: Math.max(1, wanted.start), limit: 1 };
    const entries = entries$.getValue();
    if (!needsEnd || !entries) return undefined;
    needsEnd = false;
    if (entries.at(entries.total - 1) || entries.total === 0) return undefined;
    return { skip: Math.max(1, entries.total - pageSize), limit: pageSize, isAhead: true };
  }

  function nextQuestion(): Question | undefined {
    if (needsReload) return { skip: pageAround(wanted), limit: pageSize };
    const gap = entries$.getValue()?.gapWithin(wanted);
    if (!gap) return questionInSpareTime();
    if (gap.start >= wanted.start) return { skip: Math.max(0, gap.start - overlap), limit: pageSize };
    if (gap.end <= wanted.end) return { skip: Math.max(0, gap.end + overlap - pageSize), limit: pageSize };
    return { skip: pageAround(wanted), limit: pageSize };
  }

  async function ask({ isAhead, ...question }: Question) {
    const [isReload, isRecount] = [needsReload, needsRecount];
    const changes: Change[] = (meanwhile = []);
    needsReload = needsRecount = false;
    try {
      const answer = await voxnik.globalEntries().load({ sources: query.sources, ...question });
      if (scope.isDestroyed) return;
      if (isReload) held = new HeldEntries(query.order.compare);
      held.take({ ...answer, skip: question.skip });
      hasAnswer = true;
      apply(changes);
      if (isReload && input.holdsEnd) askForEndSoon();
      if (changes.length > 0 && held.hasGaps) recountSoon();
    } catch (error) {
      needsReload ||= isReload;
      needsRecount ||= isRecount;
      if (scope.isDestroyed) return;
      if (isAhead) {
        meanwhile = undefined;
        return proceed();
      }
      onFailure(error);
      if (!entries$.getValue()) entries$.setValue(new Stretches());
      return void (meanwhile = undefined);
    }
    entries$.setValue(held.snapshot());
    meanwhile = undefined;
    await proceed();
  }

  function proceed(): Promise<void> {
    if (meanwhile) return running;
    const question = nextQuestion();
    if (!question || scope.isDestroyed) return Promise.resolve();
    if (question.limit === pageSize && ++pagesInChain > MOST_PAGES_IN_A_CHAIN) {
      console.error('Detected more than 10 recursive calls to load entries. Aborting...');
      return Promise.resolve();
    }
    return (running = ask(question));
  }

  /** Loads these positions and keeps them loaded. Settles when that is done or has failed. */
  function want(range: Range): Promise<void> {
    wanted = range;
    pagesInChain = 0;
    return proceed();
  }

  for (const source of query.sources) {
    scope.add(voxnik.entries(source).subscribe(onChanges));
    scope.add(voxnik.entries(source).onReloadNeeded(reload));
  }
  if (input.firstPage) {
    held.take(input.firstPage);
    needsReload = false;
    entries$.setValue(held.snapshot());
  }
  if (query.sources.length > 0) void proceed();
  else {
    needsReload = false;
    entries$.setValue(new Stretches());
  }

  return {
    entries$: entries$.readOnly(),
    /** False while nothing could be loaded, and `entries$` holds only entries that were published after the failure. */
    hasAnswer: () => hasAnswer,
    /** False after a failure, until what could not be loaded is there. */
    isLoaded: () => !needsReload && !needsRecount && !entries$.getValue()?.gapWithin(wanted),
    want,
    /** -1 for an entry that is not held. */
    positionOf(uuid: string): number {
      const index = held.indexOf(uuid);
      return index < 0 ? -1 : entries$.getValue()!.positionOf(index);
    },
  };
}
