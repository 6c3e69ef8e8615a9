import { formatSettings } from '@/localization/formatSettings';
import { decimalFormats } from '@/shared/constants/formats';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf } from '@/shared/records/entry';
import { browser } from '@/shell/device/device';
import type { TypedValue } from '../values/TypedValue';

/** Removes the field's currency symbol before or after a typed number. */
const currencyParser = ({ elementData: { format, currencyFormat } }: Pick<Element, 'elementData'>) =>
  function withoutSymbol(text: string): string {
    const symbol = format?.name === 'currency' && currencyFormat?.symbol;
    if (!symbol) return text;
    if (text.endsWith(symbol)) return text.slice(0, -symbol.length).trimEnd();
    return text.startsWith(symbol) ? text.slice(symbol.length).trimStart() : text;
  };

export const typedNumberValue: TypedValue = {
  placeholder: 'CONTROLS.NUMBER.ENTER_A_NUMBER',
  problem: 'CONTROLS.NUMBER.INVALID_NUMBER',
  // The number pad on iOS has no minus sign.
  input: { inputMode: browser.isIos ? 'text' : 'decimal' },

  /** The number with all its digits and the user's decimal mark. Reading the text gives the same number again. */
  textOf(entry, element) {
    const number = parseFloat(String(valueOf(entry, element, 'number')));
    if (!Number.isFinite(number)) return '';
    const locale = formatSettings().decimalFormat === decimalFormats.DECIMAL_COMMA ? 'de-DE' : 'en-GB';
    return number.toLocaleString(locale, { useGrouping: false, maximumSignificantDigits: 21 });
  },

  withInitialInput: (text, character) => (/^[\d+\-.,]$/.test(character) ? character : text),

  valuesOf(text, listElement) {
    const key = valueKey(listElement, 'number');
    if (text.trim() === '') return { [key]: null };
    const numberInput = currencyParser(listElement)(text.trim());
    if (!getDecimalPattern().test(numberInput)) return undefined;
    const number = parseNumberFromInput({ decimalFormat: formatSettings().decimalFormat, numberInput, listElement });
    return number === null ? undefined : { [key]: number };
  },
};
