import { debounce } from 'es-toolkit';
import type { ReloadableChanges } from '@/sdk/core/protocol/events';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { EntryQuery } from './EntrySource';
import { HeldEntries, type Page } from './HeldEntries';
import { isTicking$ } from './ticking';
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
  /** Turns the entries in the query's order into the rows to show. */
  arrange?(entries: Stretches<Entry>): Stretches<Entry>;
  /** New entries come last, whatever the order. So they push no other away, and need not wait for a pause. */
  addsAtEnd?: boolean;
  /** Called before `entries$` shows changes of entries. */
  onLiveChange?(): void;
  onFailure(error: unknown): void;
}

export type PagedEntries = ReturnType<typeof createPagedEntries>;

/**
 * The entries of one query, loaded by position in pages. It promises:
 * - The positions that were last wanted get loaded, and stay so.
 * - A change is applied as soon as it is published, without asking the store again, and no late answer undoes it.
 * - One request runs at a time. One that fails takes nothing away, and the next call of `want` repeats it.
 * - The total is counted again when a change concerns an entry that is not loaded.
 * - While the person ticks entries, they change in their places. They leave or move only after a pause, or when rows
 *   come that were missing in view.
 */
export function createPagedEntries(scope: Scope, input: PagedEntriesInput) {
  const { query, pageSize = PAGE_SIZE, arrange = entries => entries, onLiveChange, onFailure } = input;
  const voxnik = VoxnikStore();
  /** Null until the first answer or failure. */
  const entries$ = new ObservableValue<Stretches<Entry> | null>(null);
  /**
   * Each page overlaps the loaded entries by this many, so that it still joins them if positions have shifted
   * meanwhile.
   */
  const overlap = Math.ceil(pageSize / 10);
  let held = new HeldEntries(query.order.compare);
  /** What is held, as of the last change. */
  let newest = new Stretches<Entry>();
  /** True when `entries$` may still have entries in places that they have left. */
  let isBehind = false;
  let inView = input.wanted ?? { start: 0, end: 1 };
  /** What is in view, and some more around it. */
  let wanted = inView;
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

  function show() {
    newest = held.snapshot();
    isBehind = false;
    entries$.setValue(arrange(newest));
  }

  /** Shows the changed entries where they stood, also those that have left. */
  function showInPlace({ added = [], changed = [] }: ReloadableChanges<Entry> = {}) {
    newest = held.snapshot();
    isBehind = true;
    const { items, gaps } = entries$.getValue()!;
    const byUuid = new Map([...added, ...changed].map(entry => [entry.uuid, entry]));
    const shown = new Set(items.map(({ uuid }) => uuid));
    const atEnd = added.filter(entry => input.addsAtEnd && !shown.has(entry.uuid) && query.matches(entry));
    entries$.setValue(new Stretches([...items.map(entry => byUuid.get(entry.uuid) ?? entry), ...atEnd], gaps));
  }

  function onChanges(published: ReloadableChanges<Entry>) {
    const { added = [], changed = [], removed = [] } = published;
    const changes = [
      ...added.map((entry): Change => ({ entry, kind: 'added' })),
      ...changed.map((entry): Change => ({ entry, kind: 'changed' })),
      ...removed.map((entry): Change => ({ entry, kind: 'removed' })),
    ];
    if (changes.length > 2 * pageSize) return reload();
    meanwhile?.push(...changes);
    if (!entries$.getValue()) return;
    apply(changes);
    onLiveChange?.();
    if (isTicking$.getValue()) showInPlace(published);
    else show();
    void goOn();
  }

  function onTickingEnd() {
    if (isBehind) {
      onLiveChange?.();
      show();
    }
    void goOn();
  }

  function reload() {
    needsReload = true;
    void goOn();
  }

  function pageAround({ start, end }: Range) {
    // Asks for the first page whenever that is enough, because the store can answer it before it has read the whole
    // list.
    return end <= pageSize ? 0 : Math.max(0, Math.round((start + end - pageSize) / 2));
  }

  function questionInSpareTime(): Question | undefined {
    // One entry is enough to recount: the answer contains the total and the entry's position.
    if (needsRecount) return { skip: Math.max(1, wanted.start), limit: 1 };
    const { total } = newest;
    if (!needsEnd) return undefined;
    needsEnd = false;
    if (newest.at(total - 1) || total === 0) return undefined;
    return { skip: Math.max(1, total - pageSize), limit: pageSize, isAhead: true };
  }

  const isRowMissingInView = () => !!entries$.getValue()?.gapWithin(inView);

  function nextQuestion(): Question | undefined {
    if (needsReload) return { skip: pageAround(wanted), limit: pageSize };
    if (isTicking$.getValue() && !isRowMissingInView()) return undefined;
    const gap = newest.gapWithin(wanted);
    if (!gap) return questionInSpareTime();
    if (gap.start >= wanted.start) return { skip: Math.max(0, gap.start - overlap), limit: pageSize };
    if (gap.end <= wanted.end) return { skip: Math.max(0, gap.end + overlap - pageSize), limit: pageSize };
    return { skip: pageAround(wanted), limit: pageSize };
  }

  async function ask({ isAhead, ...question }: Question) {
    const [isReload, isRecount, isFirst] = [needsReload, needsRecount, !hasAnswer];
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
    if (isTicking$.getValue() && !isFirst && !isRowMissingInView()) showInPlace();
    else show();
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

  function goOn(): Promise<void> {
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
    hasAnswer = true;
    show();
  }
  scope.add(isTicking$.onChange(isTicking => !isTicking && onTickingEnd()));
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
    isLoaded: () => !needsReload && !needsRecount && !newest.gapWithin(wanted),
    /**
     * Loads these positions, and so many more around them, and keeps them loaded. Settles when that is done or has
     * failed.
     */
    want(range: Range, ahead = 0): Promise<void> {
      inView = range;
      wanted = { start: Math.max(0, range.start - ahead), end: range.end + ahead };
      return goOn();
    },
    isBehind: () => isBehind,
    /** -1 for an entry that is not shown. Looks first where it probably is, which takes as long in a long list. */
    positionOf(uuid: string): number {
      const shown = entries$.getValue();
      const probably = held.indexOf(uuid);
      const index =
        shown?.items[probably]?.uuid === uuid ? probably : shown?.items.findIndex(entry => entry.uuid === uuid);
      return index === undefined || index < 0 ? -1 : shown!.positionOf(index);
    },
    /** False as soon as an entry has left, even while its row keeps its place. */
    contains: (uuid: string) => held.indexOf(uuid) >= 0,
  };
}
