import { fillText, type TextValues } from '@/shared/texts/fillText';
import type { TextKey } from '@/shared/texts/TextKey';
import { loadLaterTexts, textTables$ } from './textTables';

/** The text as its table holds it: that of the language in use, else the English one, else the key itself. */
export function rawText(key: TextKey): string {
  const { own, english } = textTables$.getValue();
  const text = own[key] ?? english.find(table => key in table)?.[key];
  // Markup renders again when they are there. A failure leaves the key, and the next look-up tries again.
  if (text === undefined) loadLaterTexts.quietly().catch(() => {});
  return text ?? key;
}

export const isPluralPattern = (text: string) => /\{\s*\w+\s*,\s*plural\s*,/.test(text);

/**
 * A text in the user's language, with its values and plurals filled in. The result is plain text: for texts with links
 * or bold parts use `Text`. Called in markup, it follows the language; code that keeps the result awaits
 * `loadLaterTexts` first.
 */
export function t(key: TextKey, values?: TextValues): string {
  const text = rawText(key);
  if (!text.includes('{')) return text;
  const { language, own, formatPlural } = textTables$.getValue();
  if (formatPlural && isPluralPattern(text)) return formatPlural(text, key in own ? language.key : 'en', values ?? {});
  return fillText(text, values);
}

/** For keys that are made at run time or come from outside. */
export function isTextKey(key: string): key is TextKey {
  return textTables$.getValue().english.some(table => Object.hasOwn(table, key));
}
