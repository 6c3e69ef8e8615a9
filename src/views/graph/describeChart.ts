import { t } from '@/localization/t';
import { dateLocale } from '@/localization/dateLocale';
import type { GraphData } from '@/shared/requests/entryAnswers';
import { colorOfSeries, type GraphSelection } from './graphSelection';

export const MOST_ROWS = 5000;
const LABELS_ON_THE_AXIS = 8;

export const keyOfSeries = (at: number) => `voxnik-graph-element-${at}`;

/** Everything that is needed to draw the chart: its selection together with the loaded data. */
export function describeChart({ x, series, type, hasInterval }: GraphSelection, rows: GraphData['graphData']) {
  return {
    type: type.name,
    xName: x!.name,
    labels: rows.map(row =>
      hasInterval ? dateLocale(row.date as string, false) : String(row.groupName || '') || t('NO_SELECTION'),
    ),
    /** Only every n-th label is written below the axis. */
    labelEvery: hasInterval ? Math.max(1, Math.round(rows.length / LABELS_ON_THE_AXIS + 0.5)) : 1,
    series: series.map(({ listElement, aggregation }, at) => ({
      name: `${aggregation.displayName} ${listElement.name}`,
      color: colorOfSeries(at),
      values: rows.map(row => row[keyOfSeries(at)] as number | null),
    })),
  };
}

export type ChartDescription = ReturnType<typeof describeChart>;
