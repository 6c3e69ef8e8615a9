import { fillPlurals } from '@/shared/texts/fillPlurals';
import { fillText, type TextValues } from '@/shared/texts/fillText';
import type { TextKey } from '@/shared/texts/TextKey';
import { loadEveryText, loadLaterTexts, textTables$ } from './textTables';

/** Markup renders again when they are there. After a failure the next look-up tries again. */
const fetchTheRest = () => void Promise.all([loadEveryText.quietly(), loadLaterTexts.quietly()]).catch(() => {});

function rawText(key: TextKey): string {
  const { own, english } = textTables$.getValue();
  const text = own[key] ?? english.find(table => key in table)?.[key];
  if (text !== undefined) return text;
  // The end-to-end tests fail when this is logged.
  if (import.meta.env.PROD) console.error(`Missing text: ${key}`);
  fetchTheRest();
  return '';
}

/** The text of the language in use, else the English one, and never the key; with its plurals, but without its values. */
export function textWithPlurals(key: TextKey, values?: TextValues): string {
  const text = rawText(key);
  if (!text.includes('{')) return text;
  const { language, own } = textTables$.getValue();
  return fillPlurals(text, key in own ? language.key : 'en', values);
}

/**
 * A text in the user's language, with its values and plurals filled in. The result is plain text: for texts with links
 * or bold parts use `Text`. Called in markup, it follows the language.
 */
export function t(key: TextKey, values?: TextValues): string {
  const text = textWithPlurals(key, values);
  return text.includes('{') ? fillText(text, values) : text;
}

/** Whether a key from outside can be shown right now. */
export function hasText(key: string): key is TextKey {
  const { own, english } = textTables$.getValue();
  return [own, ...english].some(table => Object.hasOwn(table, key));
}

/** For keys that are made at run time or come from outside. */
export function isTextKey(key: string): key is TextKey {
  const isKnown = hasText(key);
  if (!isKnown && /^[A-Z_]+\.[A-Z\d_.]+$/.test(key)) fetchTheRest();
  return isKnown;
}
