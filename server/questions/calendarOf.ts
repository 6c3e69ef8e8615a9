/*
 * Answers what a calendar shows for a range of dates: stored entries, counts per day, and the
 * entries that recurring series are still to bring. The sources are checked and compiled first,
 * then each list is read once, and what was found is sorted, counted and paged for each date field
 * asked for in it. Only with paging do entries and coming occurrences go into the answer; without
 * it there are only the counts. One allowance of work is shared by all series of the request.
 */
import { uniq } from 'es-toolkit';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { recurrence } from '@/shared/constants/recurrence';
import { calendarDay } from '@/shared/dates/dayOf';
import { endInstant, startInstant } from '@/shared/dates/entryInstants';
import { DAY } from '@/shared/dates/zonedTime';
import { isLive } from '@/shared/entries/EntryTable';
import { compileFilter } from '@/shared/filters/compileFilter';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry, type SavedEntry } from '@/shared/records/entry';
import type { CalendarData } from '@/shared/requests/entryAnswers';
import type { CalendarQuestion } from '@/shared/requests/entryRequests';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { Refusal } from '../core/Refusal';
import { bytesInMemory } from '../entries/bytesInMemory';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { filterScopeOf } from '../entries/queryEntries';
import { isVisitor } from '../fields/fieldsAsSeenBy';
import { requireField, schemaOf } from '../fields/schemaOf';
import { occurrences, rules } from '../repetition/rules';
import { originOf, slotsUpTo, valuesOfOccurrence } from '../repetition/series';
import { findInList, isTooMuch, readableList, type Reader, tooMuch } from './findInList';

/** A series is walked from its origin, so it is not followed further into the future than this. */
const horizon = 20 * 365 * DAY;

/** For all series of one request: the positions that are walked past, and the entries that are made to be shown. */
const mostWork = { positions: 200_000, entries: 40_000 };

type Allowance = typeof mostWork;

/**
 * Takes from the allowance in place, so what one series uses is gone for the next. Using it up
 * exactly is fine: with 200,000 positions left, 200,000 pass and 200,001 are refused.
 */
function spend(left: Allowance, kind: keyof Allowance, amount: number) {
  left[kind] -= amount;
  if (left[kind] < 0) throw new Refusal('BAD_REQUEST', 'REFUSALS.CALENDAR_IS_TOO_LARGE');
}

/** The entries that the field's series will make for the range, as far as they were never stored. */
function comingOccurrences(
  c: Reader,
  field: Element,
  { dateFrom, dateTo }: CalendarQuestion,
  left: Allowance,
): Entry[] {
  const schema = schemaOf(c, field.listId);
  const { taskData } = schema;
  const stage = taskData && { [`${taskData.listElementKey}_sort`]: taskData.todo ? [taskData.todo] : [] };
  // A day without a time begins at another instant for each reader.
  const [from, until] = [Date.parse(dateFrom) - DAY, Math.min(Date.parse(dateTo) + DAY, c.clock.now() + horizon)];

  const series = rules(c).all({ listId: field.listId, elementId: field.id, deprecated_at: null });
  const coming = series.flatMap(rule => {
    const model = rule.template;
    // The copies made below get `deprecated_at: null`, so a later look at them could not tell that
    // their template is in the trash.
    if (model.deprecated_at && isVisitor(c, c.user?.id, schema.list)) return [];
    const origin = originOf(rule, field);
    if (!origin || origin.start >= until) return [];
    // `|| 0` also catches NaN, with which every comparison against `earliest` would fail and the
    // series would show nothing.
    const length = endInstant(model, field, rule.timezone) - startInstant(model, field, rule.timezone) || 0;
    const stored = new Set(
      occurrences(c)
        .all({ ruleId: rule.id })
        .map(each => each.sequence),
    );
    // A rule on schedule goes on from its next due date, and makes no entries for earlier days.
    const earliest = Math.max(
      from - length,
      rule.type === recurrence.types.auto ? (rule.dueAt ?? Infinity) : -Infinity,
    );
    const walked = slotsUpTo(rule, origin, until);
    const open = walked.filter(({ sequence, start }) => start >= earliest && !stored.has(sequence));
    // The whole walk from the origin is charged, not just what falls in the range: a daily series
    // begun 1,000 days ago costs about 1,000 positions even for the view of a week.
    spend(left, 'positions', walked.length);
    spend(left, 'entries', open.length);
    return open.map(({ sequence, start }): SavedEntry => ({
      ...model,
      ...valuesOfOccurrence(schema, rule, field, model, start),
      ...stage,
      comment_count: 0,
      deprecated_at: null,
      occurrence: { ruleId: rule.id, sequence },
    }));
  });
  // The copies carry the template's `id` and `shortId`, which must go, or they would pass for the
  // stored entry.
  return entriesAsSeenBy(c, c.user?.id, coming).map(({ id, shortId, ...unsaved }) => unsaved as Entry);
}

/** The entries whose dates touch the range, counted and paged by the day on which they begin. */
export async function calendarOf(c: Reader, question: CalendarQuestion, perDay?: { skip: number; limit: number }) {
  const { dateFrom, dateTo, timezone } = question;
  const calendar: CalendarData = {
    listEntries: [],
    virtualOccurrences: [],
    listEntriesTotalPerDay: {},
    listEntriesFilteredTotalPerDay: {},
  };
  const left = { ...mostWork };
  const countIn = (days: Record<string, number>, day: string) => (days[day] = (days[day] ?? 0) + 1);

  // The question may have waited for others.
  const sources = question.sources.filter(({ listId }) => readableList(c, listId));
  const compiled = sources.map(({ listId, dateElementId, filter }) => {
    const scope = filterScopeOf(c, listId);
    // Looked up among the elements of the filter scope, so a date field that is hidden from the
    // reader is refused before any list is read.
    const field = requireField({ ...schemaOf(c, listId), elements: scope.listElements }, dateElementId, 'Date');
    const term = { elementId: field.id, dateType: dateTimeFilterModi.CUSTOM, dateFrom, dateTo, timezone };
    return {
      field,
      isInRange: compileFilter({ AND: { TERMS: [term] } }, scope),
      matches: compileFilter(filter, scope),
      order: compileOrder([{ elementId: field.id }, { column: 'sortOrder' }], scope),
    };
  });
  let bytes = 0;
  for (const listId of uniq(sources.map(source => source.listId))) {
    const asked = compiled.filter(({ field }) => field.listId === listId);
    const isInAnyRange = (entry: Entry) => isLive(entry) && asked.some(({ isInRange }) => isInRange(entry));
    const { found } = await findInList(c, listId, isInAnyRange);
    // The list may have been closed during the wait. `found` can be empty then, but the series
    // would still be made from their rules.
    if (!readableList(c, listId)) continue;

    for (const { field, isInRange, matches, order } of asked) {
      for (const entry of order.sort(found.filter(isInRange))) {
        // An entry that began before the range is counted on its own first day, which may lie
        // outside the range.
        const day = calendarDay(valueOf(entry, field, 'date'), valueOf(entry, field, 'hasTime'), timezone)!;
        countIn(calendar.listEntriesTotalPerDay, day);
        if (!matches(entry)) continue;
        const place = countIn(calendar.listEntriesFilteredTotalPerDay, day);
        // Places start at 1: with `skip` 10 and `limit` 5, places 11 to 15 are kept.
        if (!perDay || place <= perDay.skip || place > perDay.skip + perDay.limit) continue;
        calendar.listEntries.push(entry);
        bytes += bytesInMemory(entry);
      }
      if (!perDay) continue;
      if (isTooMuch(c, bytes)) throw tooMuch();
      // The series were made for a range that is a day wider at both ends, so the exact range is
      // tested here.
      const coming = comingOccurrences(c, field, question, left).filter(entry => isInRange(entry) && matches(entry));
      calendar.virtualOccurrences = calendar.virtualOccurrences.concat(coming);
    }
  }
  return calendar;
}
