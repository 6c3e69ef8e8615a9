import { expect, test, vi } from 'vitest';
import type { Element, ElementData } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { typedNumberValue } from './typedNumberValue';

const settings = vi.hoisted(() => ({ decimalFormat: 0 }));
vi.mock('@/localization/formatSettings', () => ({ formatSettings: () => settings }));

const field = (elementData = {}) => ({ uuid: 'f', elementData }) as Element;
const euros = { format: { name: 'currency' }, currencyFormat: { symbol: '€' } } as ElementData;

test.each([0, 1])('in notation %i a stored number is read back from its input as it was', decimalFormat => {
  settings.decimalFormat = decimalFormat;
  for (const number of [1.234, 0.125, -1234567.891, 0, 1e21, 1e-7, 0.1 + 0.2, null]) {
    const text = typedNumberValue.textOf({ f_number: number } as unknown as Entry, field());
    expect(typedNumberValue.valuesOf(text, field()), text).toEqual({ f_number: number });
  }
});

test.each([
  ['12,5 €', euros, { f_number: 12.5 }],
  ['€ 1,200.50', euros, { f_number: 1200.5 }],
  ['7.9', { format: { name: 'integer' } }, { f_number: 7 }],
  ['€', euros, undefined],
  ['12 apples', {}, undefined],
])('"%s" is typed', (text, elementData, values) => {
  settings.decimalFormat = 0;
  expect(typedNumberValue.valuesOf(text, field(elementData))).toEqual(values);
});
