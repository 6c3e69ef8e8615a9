import { formatSettings } from '@/localization/formatSettings';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';

/**
 * Writes a number in the field's format and the user's notation. Markup that calls this follows the notation. Empty if
 * the value is no number.
 */
export const formatNumber = (listElement: Element, number: number | string | null | undefined): string =>
  getFormattedNumberText({ listElement, number, decimalFormat: formatSettings().decimalFormat });
