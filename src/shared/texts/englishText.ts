import { fillText, type TextValues } from './fillText';
import { laterTexts } from './laterTexts';
import { mailTexts } from './mailTexts';
import { startTexts } from './startTexts';
import type { MailTextKey, TextKey } from './TextKey';

/** The whole table, mails included: for the server and for tests, too large for the page. */
export const englishTexts: Readonly<Record<TextKey | MailTextKey, string>> = Object.assign(
  {},
  startTexts,
  ...laterTexts,
  mailTexts,
);

/** For a mail's HTML pass `escapeHtml`: the text's own markup stays, the values become harmless. */
export const englishText = (
  key: TextKey | MailTextKey,
  values?: TextValues,
  escape?: (value: string) => string,
): string => fillText(englishTexts[key], values, escape);
