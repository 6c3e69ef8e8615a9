import { expect, test, vi } from 'vitest';
import { decimalFormats } from '../constants/formats';
import { getReadableFileSize } from './getReadableFileSize';
import { getFormattedNumberText, parseNumberFromInput } from './numberText';

const inBothFormats = <T>(name: string, convert: (field: Parameters<typeof getFormattedNumberText>[0]) => T) =>
  [decimalFormats.DECIMAL_POINT, decimalFormats.DECIMAL_COMMA].map(decimalFormat =>
    convert({ decimalFormat, listElement: { elementData: { format: { name }, currencyFormat: { symbol: '$' } } } }),
  );

test.each([
  [1234.5, 'decimal', '1,234.50', '1.234,50'],
  [1234.5, 'integer', '1,234.5', '1.234,5'],
  [-0.125, 'currency', '$ -0.13', '$ -0,13'],
  [1.005, 'decimal', '1.01', '1,01'],
  [-0.001, 'decimal', '0.00', '0,00'],
  ['12abc', 'decimal', '12.00', '12,00'],
  ['abc', 'currency', '', ''],
  [null, 'decimal', '', ''],
])('%j as %s shows %j or %j', (number, format, ...expected) => {
  expect(inBothFormats(format, field => getFormattedNumberText({ ...field, number }))).toEqual(expected);
});

test.each([
  ['1.234,56', 'decimal', 1234.56, 1234.56],
  ['1,234,567.8', 'decimal', 1_234_567.8, 1_234_567.8],
  ['1.234', 'decimal', 1.234, 1234],
  ['0.125', 'decimal', 0.125, 0.125],
  [1.234, 'decimal', 1.234, 1.234],
  ['-7,9', 'integer', -7, -7],
  ['$ 12.50', 'currency', 12.5, 12.5],
  ['$$1', 'currency', null, null],
  ['', 'decimal', null, null],
])('%j as %s is %j or %j', (numberInput, format, ...expected) => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(inBothFormats(format, field => parseNumberFromInput({ ...field, numberInput }))).toEqual(expected);
  log.mockRestore();
});

test('file sizes turn to gigabytes before they are rounded', () => {
  const sizes = [1000, 1.5 * 2 ** 20, 2 ** 30 - 1, 2 ** 30];
  expect(sizes.map(getReadableFileSize)).toEqual(['0 MB', '1.5 MB', '1024 MB', '1 GB']);
});
