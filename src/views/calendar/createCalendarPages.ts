import { debounce, range } from 'es-toolkit';
import type { ReloadableChanges } from '@/sdk/core/protocol/events';
import { DAY, deviceTimezone } from '@/shared/dates/zonedTime';
import { eventBus } from '@/shared/eventBus';
import type { Entry, Occurrence } from '@/shared/records/entry';
import type { CalendarCounts } from '@/shared/requests/entryAnswers';
import { getUniqueKeyForVirtualOccurrence, isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { EntryQuery } from '@/collection/entries/EntrySource';
import { dayKeyOf, firstDayOfWeek, instantAt, type WeekStart } from './calendarDays';
import { calendarModes, type CalendarMode } from './calendarModes';
import type { CalendarSource } from './CalendarSource';
import { keyOfEntry, timeSpanOf, type TimeSpan } from './TimeSpan';

/** In ms after the last change. */
const RECOUNT_DELAY = 250;
/** Pages this far from the view are forgotten. */
const PAGES_KEPT = 4;

export interface Weeks {
  first: number;
  last: number;
}

export interface CalendarContent {
  spans: ReadonlyMap<string, TimeSpan>;
  /** By "YYYY-MM-DD": the entries that begin on that day, all and those that pass the filter. */
  counts: ReadonlyMap<string, { total: number; filtered: number }>;
  /** Whether this week was loaded from the server. */
  isLoaded(week: number): boolean;
}

export interface CalendarQuestion {
  sources: ReadonlyMap<number, CalendarSource>;
  /** Decides whether a changed entry belongs to the calendar. */
  query: EntryQuery;
  mode: CalendarMode;
  weekStart: WeekStart;
}

interface Input extends CalendarQuestion {
  wanted: Weeks;
  /** Called with the first answer and after every later change. */
  onContent(content: CalendarContent): void;
  onFailure(error: unknown): void;
}

/**
 * The entries and counts around the weeks in view, loaded in pages. Only the server can compute coming occurrences and
 * limit the entries of busy days. Changes made meanwhile are applied at once, before the server knows of them.
 */
export function createCalendarPages(scope: Scope, input: Input) {
  const { sources, query, weekStart } = input;
  const { weeksPerLoad, limitPerDay } = calendarModes[input.mode];
  const voxnik = VoxnikStore();
  const spans = new Map<string, TimeSpan>();
  const counts = new Map<string, { total: number; filtered: number }>();
  /** Every page that was asked for. False means that it must be loaded again. */
  const pages = new Map<number, boolean>();
  /**
   * Entries whose changes may not have reached the server yet, so that an answer must not overwrite them. Null means
   * that the entry is gone.
   */
  const changed = new Map<string, Entry | null>();
  /** Pages that were loaded at least once, even if they are outdated by now. */
  const answered = new Set<number>();
  let { wanted } = input;
  let hasAnswer = false;
  let hasFailed = false;
  let running: Promise<void> | undefined;

  const pageOf = (week: number) => Math.floor(week / weeksPerLoad);
  const publish = () => input.onContent({ spans, counts, isLoaded: week => answered.has(pageOf(week)) });
  const wantedPages = () => range(pageOf(wanted.first), pageOf(wanted.last) + 1);
  const daysOf = (firstPage: number, lastPage: number) => ({
    first: firstDayOfWeek(firstPage * weeksPerLoad, weekStart),
    end: firstDayOfWeek((lastPage + 1) * weeksPerLoad, weekStart),
  });
  type Days = ReturnType<typeof daysOf>;
  const dayKeysOf = ({ first, end }: Days) => range(first, end, DAY).map(dayKeyOf);
  const touches = ({ first, last }: TimeSpan, days: Days) => first < days.end && last >= days.first;
  const questionFor = ({ first, end }: Days) => ({
    range: { start: new Date(instantAt(first)), end: new Date(instantAt(end) - 1) },
    timezone: deviceTimezone(),
    sources: [...sources.values()].map(({ list, dateElement, filter }) => ({
      listId: list.id,
      dateElementId: dateElement.id,
      filter,
    })),
  });

  function put(entry: Entry): void {
    const source = sources.get(entry.listId);
    const belongs = isVirtualOccurrence(entry) || query.matches(entry);
    const span = source && belongs ? timeSpanOf(entry, source.dateElement) : null;
    const key = keyOfEntry(entry);
    if (span && [...pages.keys()].some(page => touches(span, daysOf(page, page)))) spans.set(key, span);
    else spans.delete(key);
    // An occurrence that has just been stored replaces the one that was only computed.
    if (entry.occurrence && !isVirtualOccurrence(entry))
      spans.delete(getUniqueKeyForVirtualOccurrence({ occurrence: entry.occurrence as Occurrence }));
  }

  function takeCounts(
    { listEntriesTotalPerDay: all, listEntriesFilteredTotalPerDay: filtered }: CalendarCounts,
    days: Days,
  ) {
    // The answer also has counts for days before the range, but these miss the entries that end before it. Only the
    // days of the range are taken.
    for (const key of dayKeysOf(days)) {
      if (all[key]) counts.set(key, { total: all[key], filtered: filtered[key] ?? 0 });
      else counts.delete(key);
    }
  }

  function forgetDistantPages() {
    const [first, last] = [pageOf(wanted.first) - PAGES_KEPT, pageOf(wanted.last) + PAGES_KEPT];
    for (const page of pages.keys()) {
      if (page >= first && page <= last) continue;
      pages.delete(page);
      answered.delete(page);
      for (const key of dayKeysOf(daysOf(page, page))) counts.delete(key);
    }
    const kept = [...pages.keys()].map(page => daysOf(page, page));
    for (const [key, span] of spans) if (!kept.some(days => touches(span, days))) spans.delete(key);
  }

  async function load(page: number) {
    const days = daysOf(page, page);
    if (await voxnik.isQueueEmpty()) changed.clear();
    pages.set(page, true);
    const answer = await voxnik.globalEntries().loadForCalendarView({ ...questionFor(days), limitPerDay });
    if (scope.isDestroyed) return;
    const entries = [...answer.listEntries, ...(answer.virtualOccurrences ?? [])];
    for (const [key, span] of spans) if (touches(span, days)) spans.delete(key);
    for (const entry of entries) if (!changed.has(entry.uuid)) put(entry);
    for (const entry of changed.values()) if (entry) put(entry);
    takeCounts(answer, days);
    answered.add(page);
    forgetDistantPages();
    hasAnswer = true;
    publish();
  }

  async function loadMissing() {
    for (;;) {
      const page = wantedPages().find(each => !pages.get(each));
      if (page === undefined || scope.isDestroyed) return;
      try {
        await load(page);
      } catch (error) {
        pages.set(page, false);
        hasFailed = true;
        if (!scope.isDestroyed) input.onFailure(error);
        return;
      }
    }
  }

  /** After a failure, loading goes on only when the person tries again or the connection is back. */
  function proceed() {
    if (hasFailed) return;
    running ??= loadMissing().finally(() => (running = undefined));
  }

  function reload() {
    hasFailed = false;
    for (const page of pages.keys()) pages.set(page, false);
    proceed();
  }

  const recounting = scope.newestOnly();
  let needs: 'counts' | 'everything' | undefined;

  /**
   * Asks the server again once all changes are saved: only then do its counts and computed occurrences include them.
   */
  async function catchUp() {
    if (!needs || !(await voxnik.isQueueEmpty()) || scope.isDestroyed) return;
    const isReload = needs === 'everything';
    needs = undefined;
    if (isReload) return reload();
    const isNewest = recounting();
    // Pages out of view are only marked, and loaded again when they come into view.
    for (const page of pages.keys()) if (!wantedPages().includes(page)) pages.set(page, false);
    const days = daysOf(pageOf(wanted.first), pageOf(wanted.last));
    const answer = await voxnik.globalEntries().loadAggregationsForCalendarView(questionFor(days));
    if (!isNewest()) return;
    takeCounts(answer, days);
    publish();
  }
  const catchUpSoon = debounce(() => void catchUp().catch(console.warn), RECOUNT_DELAY);
  scope.add(catchUpSoon.cancel);
  scope.add(voxnik.onQueueChange(() => void (needs && catchUpSoon())));

  function ask(what: 'counts' | 'everything') {
    if (needs !== 'everything') needs = what;
    catchUpSoon();
  }

  function onChanges({ added = [], changed: edited = [], removed = [] }: ReloadableChanges<Entry>) {
    for (const entry of [...added, ...edited]) {
      changed.set(entry.uuid, entry);
      put(entry);
    }
    for (const entry of removed) {
      changed.set(entry.uuid, null);
      spans.delete(keyOfEntry(entry));
    }
    ask([...added, ...edited, ...removed].some(({ occurrence }) => occurrence) ? 'everything' : 'counts');
    if (hasAnswer) publish();
  }

  for (const listId of sources.keys()) {
    scope.add(voxnik.entries({ listId }).subscribe(onChanges));
    scope.add(voxnik.entries({ listId }).onReloadNeeded(reload));
  }
  for (const event of ['voxnik-recurrence-rule-added', 'voxnik-recurrence-rule-removed'] as const)
    scope.add(eventBus.on(event, rule => void (sources.has(rule.listId) && ask('everything'))));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => void (onLine && reload())));
  proceed();

  return {
    want(weeks: Weeks) {
      wanted = weeks;
      proceed();
    },
    reload,
  };
}
