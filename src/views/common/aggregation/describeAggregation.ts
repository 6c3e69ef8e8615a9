import { entryNameOf } from '@/localization/entryNameOf';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { textTables$ } from '@/localization/textTables';
import { withCount } from '@/localization/withCount';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { TableAggregations } from '@/shared/requests/entryAnswers';
import { holdsNumbers, type Aggregation } from './aggregationsOf';

export type AggregationResults = Pick<TableAggregations, 'aggregateBefore' | 'aggregateAfter' | 'aggregatePercent'>;

interface Input {
  list: List;
  listElement: Element;
  aggregation: Aggregation;
  results: AggregationResults;
  isFiltered: boolean;
}

/** The figure under a column's name, with its icon and its tooltip. */
export function describeAggregation({ list, listElement, aggregation, results, isFiltered }: Input) {
  const isNumber = holdsNumbers(listElement);
  const key = `${listElement.uuid}${isNumber ? '_number_agg' : '_agg'}`;
  const { decimalFormat } = formatSettings();
  const format = (number: number, elementData = listElement.elementData) =>
    getFormattedNumberText({ decimalFormat, number, listElement: { elementData } });
  const figure = (value: number) => (isNumber ? format(value) : String(value));
  const after = results.aggregateAfter[key] ?? 0;
  const name = t(aggregation.translateId);

  const titleWhenFiltered = () =>
    t('TABLE_VIEW.AGGREGATION.FILTERED_TITLE', {
      // The field's currency is not passed on, since a percentage is no amount of money.
      percentage: format(results.aggregatePercent[key] ?? 0, { format: listElement.elementData.format }),
      amount: figure(results.aggregateBefore[key] ?? 0),
    });
  const countTitle = () => {
    const entryName = entryNameOf({ list, amount: after });
    // In English, a text like "12 Filled Tasks" is right for every list. Other languages would need another ending of
    // "Filled" for some names of items, so there it follows in brackets.
    return textTables$.getValue().language.key === 'en'
      ? `${after} ${name} ${entryName}`
      : `${withCount(after, entryName)} (${name.toLowerCase()})`;
  };

  return {
    text: figure(after),
    iconClassNames: isNumber ? aggregation.iconClass : '',
    title: isFiltered ? titleWhenFiltered() : isNumber ? name : countTitle(),
  };
}
