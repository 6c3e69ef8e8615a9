import { isTextKey, t } from '@/localization/t';

/** What a screen reader and a tooltip call a colour of the palette; any other goes by its code. */
export function colorName(colorHex: string): string {
  const key = `COLOR_NAMES.${colorHex.slice(1).toUpperCase()}`;
  return isTextKey(key) ? t(key) : colorHex;
}
