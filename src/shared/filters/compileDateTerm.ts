import { elementCategoryOf } from '../constants/elementCategories';
import { dateTimeFilterModi } from '../constants/filters';
import { buildDateRange } from '../dates/buildDateRange';
import { calendarDaysOf } from '../dates/calendarDaysOf';
import { instantOf } from '../dates/dayOf';
import { endInstant } from '../dates/entryInstants';
import { DAY, fromWallClock, isStoredForm, isTimezone } from '../dates/zonedTime';
import { getPrimaryColumn } from '../entries/getPrimaryColumn';
import type { Element } from '../records/element';
import { valueKey, type Entry } from '../records/entry';
import type { FilterTerm } from '../records/view';
import type { EntryTest, FilterScope, Report } from './compileTerm';

const asText = (value: unknown) =>
  value instanceof Date ? value.toJSON() : typeof value === 'string' ? value : undefined;

/** A day begins, in whichever zone, less than this far from its stored instant. */
const ZONE_MARGIN = 2 * DAY;

const [FIRST_STORED, LAST_STORED] = [Date.parse('0000-01-01'), Date.parse('9999-12-31')];

const storedForm = (instant: number) => new Date(Math.min(Math.max(instant, FIRST_STORED), LAST_STORED)).toISOString();

/** An entry matches a period when its span touches it. A date without a time is that day in the reader's zone. */
export function compileDateTerm(term: FilterTerm, element: Element, scope: FilterScope, report: Report): EntryTest {
  const column = getPrimaryColumn({ listElement: element });
  const dateFilterType = Number(term.dateType ?? dateTimeFilterModi.EVERYTIME);
  if (dateFilterType === dateTimeFilterModi.EVERYTIME) return () => true;
  if (dateFilterType === dateTimeFilterModi.EMPTY) return entry => !entry[column];
  if (dateFilterType === dateTimeFilterModi.FILLED) return entry => !!entry[column];
  if (!Object.values<number>(dateTimeFilterModi).includes(dateFilterType)) {
    report(`Unexpected date type: ${dateFilterType}`);
    return () => false;
  }

  const { currentUser, now } = scope;
  const user = isTimezone(term.timezone) ? { ...currentUser, timezone: term.timezone } : currentUser;
  const [dateFrom, dateTo] = [asText(term.dateFrom), asText(term.dateTo)];
  const range = buildDateRange({ dateFilterType, user, dateFrom, dateTo, now });
  const [from, to] = [range?.from, range?.to].map(bound => (Number.isFinite(bound) ? bound : undefined));
  const isUnreadable = (term.dateFrom && from === undefined) || (term.dateTo && to === undefined);
  if (isUnreadable) report('A date of a term cannot be read.');
  if (from === undefined && to === undefined) return () => false;

  const firstSecond = Math.floor((from ?? -Infinity) / 1000) * 1000;
  const lastSecond = Math.floor((to ?? Infinity) / 1000) * 1000 + 999;
  if (elementCategoryOf(element)?.name !== 'Date')
    return entry => {
      const time = Date.parse(String(entry[column]));
      return time >= firstSecond && time <= lastSecond;
    };

  const timezone = user?.timezone || 'UTC';
  const hasTimeKey = valueKey(element, 'hasTime');
  const endDateKey = valueKey(element, 'endDate');
  const durationKey = valueKey(element, 'duration');
  const endOf = (entry: Entry) =>
    term.byCalendarDays
      ? fromWallClock(calendarDaysOf(entry, element, timezone)?.last ?? NaN, timezone)
      : endInstant(entry, element, timezone);
  // Most dates lie so far from both bounds that their text decides, which saves reading them.
  const [surelyBefore, surelyInside] = [storedForm(firstSecond - ZONE_MARGIN), storedForm(firstSecond + ZONE_MARGIN)];
  const [stillInside, surelyAfter] = [storedForm(lastSecond - ZONE_MARGIN), storedForm(lastSecond + ZONE_MARGIN)];
  // Lists hold few different days and spans, and placing one in a zone costs far more than looking it up.
  const starts = new Map<string, number>();
  const ends = new Map<string, number>();
  return entry => {
    const date = entry[column];
    if (typeof date !== 'string') return false;
    if (isStoredForm(date)) {
      if (date > surelyInside && date < stillInside) return true;
      if (date > surelyAfter || (date < surelyBefore && !entry[durationKey] && !entry[endDateKey])) return false;
    }
    const hasTime = entry[hasTimeKey];
    let start = hasTime ? Date.parse(date) : starts.get(date);
    if (start === undefined) starts.set(date, (start = instantOf(date, false, timezone)));
    if (!(start <= lastSecond)) return false;
    if (start >= firstSecond) return true;
    if (!entry[durationKey] && !entry[endDateKey]) return false;

    const span = `${date} ${hasTime} ${entry[durationKey]} ${entry[endDateKey]}`;
    let end = ends.get(span);
    if (end === undefined) ends.set(span, (end = endOf(entry)));
    return end >= firstSecond;
  };
}
