/*
 * Answers the requests that read, create and end the rules by which tasks repeat, and those that
 * fill or release a single position of a series. A new rule passes from the checked body to a
 * normalized pattern, is walked up to the present, and is stored with its entry as template and as
 * position 1. `catchUp` then brings it up to date, and the timer is set once the change is
 * committed. Walks are bounded, because a request chooses both the start of a series and the
 * position it asks for.
 */
import { recurrence } from '@/shared/constants/recurrence';
import { isDayDate } from '@/shared/dates/dayDates';
import { instantOf } from '@/shared/dates/dayOf';
import { isTimezone, startOf, toInstant } from '@/shared/dates/zonedTime';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { RecurrencePattern } from '@/shared/records/schedule';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { isRecord, listOf, nullable, oneOf } from '../core/shapes';
import { entriesOf } from '../entries/HeldEntries';
import { answerWithOne, presentEntry } from '../entries/presentEntry';
import { isDate } from '../entries/readValues';
import { requireField, schemaOf } from '../fields/schemaOf';
import { openRoute, route } from '../http/route';
import { announceRule, dateFieldOf, endRule, fillSlot, occurrences, ruleAsSeenBy, rules, writeQuietly } from './rules';
import { catchUp, setTimer } from './scheduler';
import { firstSlot, originOf, slotAt, slotsUpTo } from './series';

/**
 * Bounds both the `count` of a pattern and the position that a request may name.
 */
const highestSequence = recurrence.limits.count;
/** Each is held against every day that a series passes. */
const mostDays = 100;
/** That a request may walk past in a series. */
const mostPositions = recurrence.limits.past;

/**
 * Compares the size without its sign, so counting from the end passes too: a month day may be -1
 * or -31, but not 32.
 */
const isWhole = (value: unknown, limit: number) => Number.isInteger(value) && Math.abs(value as number) <= limit;
const textThat = (customCheck: (value: string) => boolean) => ({ type: 'string', customCheck }) as const;
const between = (lowest: number, highest: number) =>
  ({ type: 'number', customCheck: (value: number) => value >= lowest && isWhole(value, highest) }) as const;

/**
 * The frequency is accepted in any case and stored in capitals, while weekdays must match exactly.
 * A missing `nth` is checked as 0, but 0 is refused as a day of the month.
 */
const patternShape = {
  interval: between(1, recurrence.limits.interval),
  frequency: textThat(value => Object.keys(recurrence.frequencies).includes(value.toLowerCase())),
  dateTimeStart: nullable(textThat(isDate)),
  type: nullable(oneOf(Object.values(recurrence.types))),
  byDay: nullable(
    listOf(
      day =>
        isRecord(day) && Object.keys(recurrence.weekdays).includes(day.weekday as string) && isWhole(day.nth ?? 0, 53),
    ),
  ),
  byMonthDay: nullable(listOf(day => day !== 0 && isWhole(day, 31))),
  count: nullable(between(1, highestSequence)),
  until: nullable(textThat(isDayDate)),
  timezone: nullable(textThat(isTimezone)),
};

/**
 * Looks the rule up by its id together with the list of the path, so that an id alone does not
 * reach into another list.
 */
const namedRule = (c: Context & { list: List; params: { ruleId: string } }) =>
  rules(c).get(c.params.ruleId, { listId: c.list.id });

export const ruleRoutes = [
  openRoute('GET lists/:listAllId/recurrence/rules', c =>
    rules(c)
      .all({ listId: c.list.id, deprecated_at: null })
      .map(rule => ruleAsSeenBy(c, c.user?.id, rule)),
  ),
  openRoute('GET lists/:listAllId/recurrence/rules/:ruleId', c => ruleAsSeenBy(c, c.user?.id, namedRule(c))),

  route('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', c => {
    const pattern = c.body(patternShape);
    // The shape checks the single days but not how many there are. Both lists count together: 60
    // weekdays and 50 month days make 110 and are refused.
    if ((pattern.byDay?.length ?? 0) + (pattern.byMonthDay?.length ?? 0) > mostDays)
      throw new Refusal('BAD_REQUEST', `A rule names at most ${mostDays} days.`);
    const { entry, fieldFor } = presentEntry(c, c.list.id, c.params.entryAllId, 'createListEntries');
    const element = fieldFor(requireField(schemaOf(c, c.list.id), c.params.elementAllId, 'Date'));
    if (!element) throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_LACKS_FIELD');
    const { listId } = entry;
    // An entry holds one occurrence and so belongs to one series; the earlier rule ends before the
    // new occurrence replaces its own.
    if (entry.occurrence) endRule(c, rules(c).get(entry.occurrence.ruleId));

    const timezone = pattern.timezone ?? c.user.timezone;
    const [date, hasTime] = [valueOf(entry, element, 'date'), valueOf(entry, element, 'hasTime')];
    // A start that was sent goes before the entry's date, and the present is the last resort.
    const given = pattern.dateTimeStart ?? date ?? isoTime(c.clock.now());
    // A day repeats at the midnights of the rule's zone, in whichever zone it was written.
    const start = date ? instantOf(given, hasTime, timezone) : startOf(toInstant(given, timezone), 'day', timezone);
    const series: RecurrencePattern = {
      ...pattern,
      type: pattern.type ?? recurrence.types.auto,
      frequency: pattern.frequency.toUpperCase(),
      dateTimeStart: isoTime(start),
      timezone,
    };
    // Asks for one slot more than allowed, so a series that is too long shows itself without being
    // walked to its end.
    const past = slotsUpTo(series, firstSlot(series), c.clock.now(), mostPositions + 1);
    if (past.length > mostPositions)
      throw new Refusal('BAD_REQUEST', 'REFUSALS.SERIES_BEGAN_TOO_EARLY', { count: mostPositions });
    // On a schedule, `passed` marks the last slot already over, and just later ones bring entries.
    // A daily series from 20 February, 12:00 UTC, made on 2 March at 09:00 UTC, starts with
    // position 10 as passed. A start still to come leaves it empty.
    const { id: ruleId } = rules(c).insert({
      ...series,
      listId,
      elementId: element.id,
      entryId: entry.id,
      template: entry,
      passed: series.type === recurrence.types.auto ? past.at(-1) : null,
      created_by: c.user.id,
    });
    const { id } = occurrences(c).insert({ ruleId, sequence: 1, entryUuid: entry.uuid });
    // An undated entry receives the start as a day without a time. For a dated one this is
    // `false`, which adds nothing when spread.
    const firstDate = !date && { [valueKey(element, 'date')]: isoTime(start), [valueKey(element, 'hasTime')]: false };
    writeQuietly(c, listId, [entry], { ...firstDate, occurrence: { id, ruleId, sequence: 1, state: null } });
    const rule = catchUp(c, rules(c).get(ruleId));
    c.afterCommit(() => setTimer(c));
    return ruleAsSeenBy(c, c.user.id, announceRule(c, 'create', rule));
  }),

  route('DELETE lists/:listAllId/recurrence/rules/:ruleId', c => ruleAsSeenBy(c, c.user.id, endRule(c, namedRule(c)))),

  route('POST lists/:listAllId/recurrence/rules/:ruleId/occurrences', c => {
    const { sequence } = c.body({ sequence: between(0, highestSequence) });
    const rule = namedRule(c);
    // Comes before the look at whether the rule has ended, so repeating a request answers with the
    // entry already made instead of a second one.
    const made = occurrences(c).first({ ruleId: rule.id, sequence });
    if (made) return answerWithOne(c, presentEntry(c, c.list.id, made.entryUuid, 'getListEntries').entry);
    const isPassed = rule.passed && sequence <= rule.passed.sequence;
    // Positions already passed are counted from the first slot, later ones from the date of the
    // newest entry, which may have been changed by hand. An ended rule has no origin and is
    // refused below.
    const origin = rule.deprecated_at ? null : isPassed ? firstSlot(rule) : originOf(rule, dateFieldOf(c, rule));
    const isNear = origin && sequence <= origin.sequence + mostPositions;
    const slot = isNear ? slotAt(rule, origin, sequence) : null;
    if (!slot) throw new Refusal('NOT_FOUND', 'REFUSALS.NO_SUCH_OCCURRENCE');
    return answerWithOne(c, fillSlot(c, rule, slot, rule.template)!);
  }),

  route('DELETE lists/:listAllId/recurrence/rules/:ruleId/occurrences/:occurrenceId', c => {
    const rule = namedRule(c);
    const { entryUuid } = occurrences(c).get(c.params.occurrenceId, { ruleId: rule.id });
    const entry = entriesOf(c, c.list.id).get(entryUuid);
    // Cuts the entry loose but leaves its row in `occurrences`, so the position still counts as
    // filled. An entry that is gone or follows another rule by now is left alone.
    if (entry?.occurrence?.ruleId === rule.id) writeQuietly(c, c.list.id, [entry], { occurrence: null });
  }),
];
