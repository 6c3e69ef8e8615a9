import { languages, type LanguageRecord } from '@/shared/constants/languages';
import { startTexts } from '@/shared/texts/startTexts';
import type { TextKey } from '@/shared/texts/TextKey';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';

export type TextTable = Readonly<Partial<Record<TextKey, string>>>;

declare global {
  /** Each script of a build adds the English texts that its code names, before it runs (scripts/textsWithCode.mjs). */
  var voxnikTexts: TextTable | undefined;
}

interface TextTables {
  language: LanguageRecord;
  own: TextTable;
  english: readonly TextTable[];
}

/** The language in use and its texts. Every look-up reads it, which makes markup follow the language. */
export const textTables$ = new ObservableValue<TextTables>({
  language: languages.en,
  own: {},
  english: [startTexts, (globalThis.voxnikTexts ??= {})],
});

/** For a key that no code of the page names, such as one from the server. */
export const loadEveryText = loader(async () => {
  const { laterTexts } = await import('@/shared/texts/laterTexts');
  const tables = textTables$.getValue();
  textTables$.setValue({ ...tables, english: [...tables.english, ...laterTexts] });
  return true;
});

/** Brings what the first page can do without: the language of dates and, where nothing is built, all texts. */
export const loadLaterTexts = loader(async () => {
  const [{ applyDateLocale }] = await Promise.all([
    import('./laterLocalization'),
    import.meta.env.DEV && loadEveryText.quietly(),
  ]);
  textTables$.stream(({ language, own }) => {
    // Month names and "in 3 days" stand inside our own sentences, so they are English for as long as those are.
    const spoken = Object.keys(own).length > 0 ? language : languages.en;
    applyDateLocale(spoken, own['DATE_AND_TIME.INVALID_DATE'] ?? startTexts['DATE_AND_TIME.INVALID_DATE']);
  });
  return true;
});
