import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import type { GraphViewSettings } from '@/collection/viewModel/viewSettings';
import { aggegrateModi, graphIntervals } from '@/shared/constants/aggregations';
import { categoryColors } from '@/shared/constants/categoryColors';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';

export interface Choice {
  name: string;
  displayName: string;
  icon?: string;
}

/** Named in the person's language. */
const choice = <Name extends string>(name: Name, translateId: TextKey, icon?: string) => ({
  name,
  icon,
  get displayName() {
    return t(translateId);
  },
});

export const intervals = [
  choice(graphIntervals.DAYS, 'DATE_AND_TIME.DURATION_UNITS.DAYS'),
  choice(graphIntervals.WEEKS, 'DATE_AND_TIME.DURATION_UNITS.WEEKS'),
  choice(graphIntervals.MONTHS, 'DATE_AND_TIME.DURATION_UNITS.MONTHS'),
  choice(graphIntervals.YEARS, 'DATE_AND_TIME.DURATION_UNITS.YEARS'),
] as const;

export const aggregations = [
  choice(aggegrateModi.SUM, 'AGGREGATION_MODI.SUM', 'vx vx-sum'),
  choice(aggegrateModi.AVG, 'AGGREGATION_MODI.AVG', 'vx vx-average'),
  choice(aggegrateModi.MIN, 'AGGREGATION_MODI.MIN', 'vx vx-min'),
  choice(aggegrateModi.MAX, 'AGGREGATION_MODI.MAX', 'vx vx-max'),
] as const;

const [columns, ...otherTypes] = [
  choice('ColumnChart', 'GRAPH_VIEW.CHART_TYPES.COLUMNS', 'vx vx-chart-columns'),
  choice('LineChart', 'GRAPH_VIEW.CHART_TYPES.LINES', 'vx vx-chart-lines'),
  choice('AreaChart', 'GRAPH_VIEW.CHART_TYPES.AREAS', 'vx vx-chart-areas'),
] as const;
export const chartTypes = [...otherTypes, columns];

export interface Series {
  listElement: Element;
  aggregation: (typeof aggregations)[number];
}

const typeOf = (element: Element) => elementCategoryOf(element)?.name;
const hasType = (names: ElementCategoryName[]) => (element: Element) => names.includes(typeOf(element)!);
const isMoment = hasType(['Date', 'Created_at', 'Updated_at']);
const isGroup = hasType(['Categories', 'Persons']);
const isNumber = hasType(['Number', 'Formula']);

const named = <Named extends Choice>(choices: readonly Named[], name: string | undefined, fallback: Named) =>
  choices.find(choice => choice.name === name) ?? fallback;

/** What a chart shows, by the view's settings. A field that is gone, or an unknown name, counts as not chosen. */
export function graphSelection(settings: GraphViewSettings, listElements: readonly Element[]) {
  const xOptions = listElements.filter(element => isMoment(element) || isGroup(element)).reverse();
  const yOptions = listElements.filter(isNumber);
  const x =
    xOptions.find(({ shortId }) => shortId === settings.x) ??
    xOptions.find(element => !elementCategoryOf(element)!.isStatic) ??
    xOptions[0];
  const series = (settings.y ?? yOptions.slice(0, 1).map(({ shortId }) => shortId)).flatMap((shortId, at): Series[] => {
    const listElement = yOptions.find(option => option.shortId === shortId);
    const aggregation = named(aggregations, settings.aggregations?.[at], aggregations[0]);
    return listElement ? [{ listElement, aggregation }] : [];
  });
  return {
    xOptions,
    yOptions,
    x,
    series,
    type: named(chartTypes, settings.type, columns),
    interval: named(intervals, settings.interval, intervals[0]),
    /** Only a date field can be grouped by an interval. */
    hasInterval: !!x && isMoment(x),
  };
}

export type GraphSelection = ReturnType<typeof graphSelection>;

/** The colours are used in turn, so that neighbouring series differ. */
export const colorOfSeries = (at: number) => categoryColors[at % categoryColors.length]!.colorHex;

export const settingsOfSeries = (series: readonly Series[]): Pick<GraphViewSettings, 'y' | 'aggregations'> => ({
  y: series.map(({ listElement }) => listElement.shortId),
  aggregations: series.map(({ aggregation }) => aggregation.name),
});
