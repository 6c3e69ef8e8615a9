import { beforeAll, expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { makeElement } from '@/shared/testing/records';
import { describeFigures } from './describeFigures';

beforeAll(() => loadLaterTexts());

const currency = { format: { name: 'currency' }, currencyFormat: { symbol: '€' } };
const cost = makeElement(1, 'Formula', { name: 'Cost', elementData: currency });
const figures = { total: 12, filteredTotal: 7, aggregation: 2800, filteredAggregation: 0 };

test.each([
  ['COUNT', false, '12', 'Count: 12'],
  ['COUNT', true, '7 / 12', 'Count: 7 / 12'],
  [cost.shortId, true, '€ 0.00 / € 2,800.00', 'Cost: € 0.00 / € 2,800.00'],
  ['gone', false, undefined, undefined],
  [undefined, false, undefined, undefined],
])('the header of a board that adds up %s, filtered: %s', (aggregateBy, isFiltered, text, title) => {
  const shown = describeFigures({ figures, aggregateBy, isFiltered, listElements: [cost] });
  expect([shown?.text, shown?.title]).toEqual([text, title]);
});
