import { filterTermModi as modi } from '../constants/filters';
import { compileIndexOf } from '../text/compileIndexOf';

export type LowerCase = (text: string) => string;

export interface Comparison {
  query: unknown;
  /** "array", "float", or any other type, which is compared as text. */
  primaryType: string;
  modusServerName: string;
  treatNilAsZero?: boolean;
  lowerCase?: LowerCase;
}

export const textForm = (value: unknown): string => (typeof value === 'string' ? value : String(value ?? ''));
export const leadingNumber = (value: unknown) => (typeof value === 'number' ? value : parseFloat(textForm(value)));

const plainLowerCase: LowerCase = text => text.toLowerCase();

/**
 * The test of a value against a query, without regard to letter case. Null when the modus says nothing about the type.
 */
export function compileComparison(comparison: Comparison): ((value: unknown) => boolean) | null {
  const { primaryType, modusServerName: modus, treatNilAsZero = true, lowerCase = plainLowerCase } = comparison;
  const fold = (value: unknown): unknown =>
    typeof value === 'string' ? lowerCase(value) : Array.isArray(value) ? value.map(fold) : value;
  const query = fold(comparison.query);
  if (modus === modi.EMPTY) return value => textForm(value) === '';
  if (modus === modi.FILLED) return value => textForm(value) !== '';

  if (primaryType === 'array') {
    const items: unknown[] = Array.isArray(query) ? query : [];
    const wanted = new Set(items);
    const isWanted = (item: unknown) => wanted.has(fold(item));
    if (modus === modi.CONTAINS) return value => Array.isArray(value) && value.some(isWanted);
    if (modus === modi.SAME_ITEMS)
      return value =>
        Array.isArray(value) ? value.length === wanted.size && value.every(isWanted) : wanted.size === 0;
    if (modus !== modi.EQUALS) return null;
    if (!Array.isArray(query)) return value => value === query;
    return value => {
      if (!Array.isArray(value)) return items.length === 0;
      if (value.length !== items.length) return false;
      for (let index = 0; index < items.length; index++) if (fold(value[index]) !== items[index]) return false;
      return true;
    };
  }

  const text = textForm(query);
  const limit = leadingNumber(query);
  const byText = (test: (value: unknown) => boolean) => (query == null ? () => false : test);
  const byNumber = (test: (value: number) => boolean) =>
    primaryType === 'float'
      ? (value: unknown) => (treatNilAsZero || value != null) && test(leadingNumber(value) || 0)
      : null;
  switch (modus) {
    case modi.EQUALS:
      return value => fold(value) === query;
    case modi.CONTAINS: {
      const indexOfText = compileIndexOf(text);
      return byText(value =>
        typeof value === 'string'
          ? indexOfText(lowerCase(value)) >= 0
          : Array.isArray(value) && value.some(item => fold(item) === query),
      );
    }
    case modi.STARTS_WITH:
      return byText(value => lowerCase(textForm(value)).startsWith(text));
    case modi.ENDS_WITH:
      return byText(value => lowerCase(textForm(value)).endsWith(text));
    case modi.GREATER_OR_EQUAL:
      return byNumber(value => value >= limit);
    case modi.LESS_OR_EQUAL:
      return byNumber(value => value <= limit);
    default:
      return null;
  }
}

export const matchesInModus = (params: Comparison & { value: unknown }): boolean =>
  compileComparison(params)?.(params.value) ?? true;
