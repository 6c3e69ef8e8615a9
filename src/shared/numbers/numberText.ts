import { decimalFormats, decimalPatterns } from '../constants/formats';
import type { ElementData } from '../records/element';

interface NumberField {
  decimalFormat: number;
  listElement: { elementData: ElementData } | null | undefined;
}

const pointStyle = { pattern: new RegExp(decimalPatterns.POINT), locale: 'en-GB', groupMark: ',' };
const commaStyle = { pattern: new RegExp(decimalPatterns.COMMA), locale: 'de-DE', groupMark: '.' };

/** The user's own style first. */
const stylesOf = (decimalFormat: number) =>
  decimalFormat === decimalFormats.DECIMAL_COMMA
    ? ([commaStyle, pointStyle] as const)
    : ([pointStyle, commaStyle] as const);

const isInteger = ({ format }: ElementData) => format?.name === 'integer';

const symbolOf = ({ format, currencyFormat }: ElementData) =>
  (format?.name === 'currency' && currencyFormat?.symbol) || '';

const formatters = new Map<string, Intl.NumberFormat>();

function formatterFor(locale: string, minimumFractionDigits: number, maximumFractionDigits: number): Intl.NumberFormat {
  const key = `${locale} ${minimumFractionDigits} ${maximumFractionDigits}`;
  const formatter =
    formatters.get(key) ??
    new Intl.NumberFormat(locale, { minimumFractionDigits, maximumFractionDigits, signDisplay: 'negative' });
  formatters.set(key, formatter);
  return formatter;
}

/** A number as its field shows it; the empty text for what is no number. */
export function getFormattedNumberText({
  decimalFormat,
  number,
  listElement,
  mostDecimals = 2,
}: NumberField & { number?: number | string | null; mostDecimals?: number }): string {
  const value = typeof number === 'string' ? parseFloat(number) : (number ?? NaN);
  if (!listElement || !Number.isFinite(value)) return '';
  const { elementData } = listElement;
  const { locale } = stylesOf(decimalFormat)[0];
  const text = formatterFor(locale, isInteger(elementData) ? 0 : 2, mostDecimals).format(value);
  return symbolOf(elementData) ? `${symbolOf(elementData)} ${text}` : text;
}

function readTypedNumber(text: string, decimalFormat: number): number {
  const style = stylesOf(decimalFormat).find(({ pattern }) => pattern.test(text));
  if (style) return Number(text.replaceAll(style.groupMark, '').replace(',', '.'));
  console.error(`Input ${text} did not match any decimal format`);
  return NaN;
}

/** Reads typed text in either decimal format; where both fit ("1.234"), the user's own decides. */
export function parseNumberFromInput({
  decimalFormat,
  numberInput,
  listElement,
}: NumberField & { numberInput: number | string }): number | null {
  if (!listElement) return null;
  const { elementData } = listElement;
  const value =
    typeof numberInput === 'number'
      ? numberInput
      : readTypedNumber(numberInput.replace(symbolOf(elementData), '').trim(), decimalFormat);
  if (!Number.isFinite(value)) return null;
  // Adding zero turns -0 into 0.
  return (isInteger(elementData) ? Math.trunc(value) : value) + 0;
}

/** Without a format, the pattern of a number in either. */
export function getDecimalPattern(format?: number): RegExp {
  if (format === decimalFormats.DECIMAL_COMMA) return commaStyle.pattern;
  if (format === decimalFormats.DECIMAL_POINT) return pointStyle.pattern;
  return new RegExp(`${decimalPatterns.COMMA}|${decimalPatterns.POINT}`, 'i');
}
