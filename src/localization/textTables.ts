import { languages, type LanguageRecord } from '@/shared/constants/languages';
import { startTexts } from '@/shared/texts/startTexts';
import { keepTrying } from '@/shell/device/keepTrying';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import { languageFiles, type TextTable } from './languageFiles';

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

let areLaterTextsWanted = false;

/** What the page needs of a language by now: on the sign-in page its start texts alone. */
export async function loadLanguage({ key }: LanguageRecord): Promise<TextTable> {
  const { start, later, dates } = languageFiles[key] ?? {};
  const [first] = await Promise.all([start?.quietly(), dates?.quietly(), areLaterTextsWanted && later?.quietly()]);
  if (!areLaterTextsWanted) return first?.startTexts ?? {};
  const rest = await later?.quietly();
  return Object.assign({}, first?.startTexts, ...(rest?.laterTexts ?? []));
}

async function addLaterTexts() {
  const { language } = textTables$.getValue();
  const own = await loadLanguage(language);
  const tables = textTables$.getValue();
  const isMore = Object.keys(own).length > Object.keys(tables.own).length;
  if (isMore && tables.language === language) textTables$.setValue({ ...tables, own });
}

/** Brings the rest of the language in use, and of each later one. Until it can be had, that part shows in English. */
export function completeLanguage(): Promise<void> {
  areLaterTextsWanted = true;
  return keepTrying(addLaterTexts);
}

/** Brings what the first page can do without: the language of dates and, where nothing is built, all texts. */
export const loadLaterTexts = loader(async () => {
  const [{ applyDateLocale }] = await Promise.all([
    import('./laterLocalization'),
    import.meta.env.DEV && loadEveryText.quietly(),
    completeLanguage(),
  ]);
  // Another language may have been chosen meanwhile.
  await completeLanguage();
  textTables$.stream(({ language, own }) =>
    applyDateLocale(language, own['DATE_AND_TIME.INVALID_DATE'] ?? startTexts['DATE_AND_TIME.INVALID_DATE']),
  );
  return true;
});
