import { groupBy } from 'es-toolkit';
import { graphIntervals } from '../constants/aggregations';
import { elementCategoryOf } from '../constants/elementCategories';
import { startOfTheWeekValues } from '../constants/formats';
import { startInstant } from '../dates/entryInstants';
import { startOf, type TimeUnit } from '../dates/zonedTime';
import { EntryRuleError } from '../entries/EntryRuleError';
import { getPrimaryColumn } from '../entries/getPrimaryColumn';
import { compileFilter } from '../filters/compileFilter';
import type { FilterScope } from '../filters/compileTerm';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';
import type { FilterTree } from '../records/view';
import type { GraphData } from '../requests/entryAnswers';
import type { Aggregate } from '../requests/entryRequests';
import { groupByFields, groupingKey } from './groupByFields';
import { summarize } from './summarize';

interface GraphQuestion {
  filter?: FilterTree | null;
  x: { elementId: number; aggregateInterval?: string };
  series: Aggregate[];
}

type Point = { label: { date: string } | { groupName: string }; entries: Entry[] };

const units = new Map<unknown, TimeUnit>([
  [graphIntervals.WEEKS, 'week'],
  [graphIntervals.MONTHS, 'month'],
  [graphIntervals.YEARS, 'year'],
]);

const typeOf = (field: Element) => elementCategoryOf(field)?.name ?? '';

function byPeriod(entries: Entry[], field: Element, unit: TimeUnit, { currentUser }: FilterScope): Point[] {
  const timezone = currentUser?.timezone || 'UTC';
  const weekStart = currentUser?.settings?.startOfTheWeek === startOfTheWeekValues.MONDAY ? 1 : 0;
  const column = getPrimaryColumn({ listElement: field });
  const timeOf = (entry: Entry) =>
    typeOf(field) === 'Date' ? startInstant(entry, field, timezone) : Date.parse(String(entry[column]));
  const periods = groupBy(
    entries.filter(entry => !Number.isNaN(timeOf(entry))),
    entry => new Date(startOf(timeOf(entry), unit, timezone, weekStart)).toISOString(),
  );
  return Object.keys(periods)
    .sort()
    .map(date => ({ label: { date }, entries: periods[date]! }));
}

function byGroup(entries: Entry[], field: Element): Point[] {
  const companion = `${groupingKey(field)}_sort`;
  return groupByFields(entries, [field], () => true).map(({ all }) => {
    const named = (all[0]![companion] ?? []) as { name?: string; displayname?: string }[];
    return { label: { groupName: named.map(each => each.name ?? each.displayname).join(', ') }, entries: all };
  });
}

/** A chart of a list's live entries: for each period or group that holds any, one number of each series. */
export function buildGraph(entries: readonly Entry[], question: GraphQuestion, scope: FilterScope) {
  function fieldOf(elementId: unknown) {
    const field = scope.listElements.find(({ id }) => id === elementId);
    if (!field) throw new EntryRuleError('NOT_FOUND', 'This field does not exist.');
    return field;
  }
  const x = fieldOf(question.x.elementId);
  const series = question.series.map(each => ({ ...each, field: fieldOf(each.elementId) }));
  if (!series.every(({ field }) => ['Number', 'Formula'].includes(typeOf(field)))) {
    throw new EntryRuleError('BAD_REQUEST', 'A series needs a field with numbers.');
  }

  const matching = entries.filter(compileFilter(question.filter, scope));
  const points = ['Date', 'Created_at', 'Updated_at'].includes(typeOf(x))
    ? byPeriod(matching, x, units.get(question.x.aggregateInterval) ?? 'day', scope)
    : byGroup(matching, x);
  const dates = points.flatMap(({ label }) => ('date' in label ? label.date : []));
  return {
    graphData: points.map(point => {
      const figures = series.map(each => [each.identifier, summarize(point.entries, each.field, each.aggregateModus)]);
      return { ...Object.fromEntries(figures), ...point.label };
    }),
    total: entries.length,
    filteredTotal: matching.length,
    minAndMaxValues: { minimum: dates[0] ?? null, maximum: dates.at(-1) ?? null },
  } satisfies Omit<GraphData, 'list'>;
}
