import { beforeAll, expect, test } from 'vitest';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { loadLaterTexts } from '@/localization/textTables';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { chosenAggregationOf } from './aggregationsOf';
import { describeAggregation } from './describeAggregation';

beforeAll(() => loadLaterTexts());

const euros = { format: { name: 'currency' }, currencyFormat: { symbol: '€' } };
const results = {
  aggregateBefore: { f_number_agg: 200, f_agg: 12 },
  aggregateAfter: { f_number_agg: 50, f_agg: 3 },
  aggregatePercent: { f_number_agg: 25, f_agg: 25 },
};
const before = (amount: string) => `25.00% of the value before filtering (which was ${amount})`;

test.each<[ElementCategoryName, object, string | undefined, boolean, string[] | undefined]>([
  ['Number', {}, undefined, false, ['50.00', 'Sum']],
  ['Formula', {}, 'avg', false, ['50.00', 'Average']],
  ['Number', euros, undefined, true, ['€ 50.00', before('€ 200.00')]],
  ['Textfield', {}, 'avg', false, ['3', '3 Filled Tasks']],
  ['Textfield', {}, 'empty', true, ['3', before('12')]],
  ['Created_at', {}, undefined, false, undefined],
])('%s %j with the choice %s, filtered: %s', (type, elementData, aggregationId, isFiltered, expected) => {
  const listElement = { uuid: 'f', elementcategory: elementCategoryByName(type).id, elementData } as Element;
  const view = new ViewModel({ settings: { f: { aggregationId } } } as unknown as View);
  const aggregation = chosenAggregationOf(view, listElement);
  const shown = aggregation && describeAggregation({ list: {} as List, listElement, aggregation, results, isFiltered });
  expect(shown && [shown.text, shown.title]).toEqual(expected);
});
