import { formatSettings } from '@/localization/formatSettings';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';

/** In the field's format and the user's notation, which it follows in markup. Empty for what is no number. */
export const formatNumber = (listElement: Element, number: number | string | null | undefined): string =>
  getFormattedNumberText({ listElement, number, decimalFormat: formatSettings().decimalFormat });
