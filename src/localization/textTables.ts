import { languages, type LanguageKey, type LanguageRecord } from '@/shared/constants/languages';
import type { TextValues } from '@/shared/texts/fillText';
import { startTexts } from '@/shared/texts/startTexts';
import type { TextKey } from '@/shared/texts/TextKey';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';

export type TextTable = Readonly<Partial<Record<TextKey, string>>>;

interface TextTables {
  language: LanguageRecord;
  own: TextTable;
  english: readonly TextTable[];
  formatPlural?: (pattern: string, language: LanguageKey, values: TextValues) => string;
}

/** The language in use and its texts. Every look-up reads it, which makes markup follow the language. */
export const textTables$ = new ObservableValue<TextTables>({ language: languages.en, own: {}, english: [startTexts] });

/** Brings what the first page can do without: most texts, the plurals, and the language of dates. */
export const loadLaterTexts = loader(async () => {
  const { laterTexts, formatPlural, applyDateLocale } = await import('./laterLocalization');
  const tables = textTables$.getValue();
  textTables$.setValue({ ...tables, english: [...tables.english, ...laterTexts], formatPlural });
  textTables$.stream(({ language, own }) => {
    // Month names and "in 3 days" stand inside our own sentences, so they are English for as long as those are.
    const spoken = Object.keys(own).length > 0 ? language : languages.en;
    applyDateLocale(spoken, own['DATE_AND_TIME.INVALID_DATE'] ?? startTexts['DATE_AND_TIME.INVALID_DATE']);
  });
  return true;
});
