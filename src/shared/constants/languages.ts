export type LanguageKey = 'de' | 'en' | 'es' | 'fr' | 'it' | 'ko' | 'pt' | 'ru' | 'zh';

export interface LanguageRecord {
  key: LanguageKey;
  /** Further keys that mean this language; "*" stands for any ending. */
  alias: string;
  /** The name of its `dayjs` locale. */
  dateLocaleKey: string;
  /** In the language itself. */
  name: string;
}

const language = (key: LanguageKey, name: string, dateLocaleKey: string = key): LanguageRecord => ({
  key,
  alias: `${key}-*`,
  dateLocaleKey,
  name,
});

export const languages: Readonly<Record<LanguageKey, LanguageRecord>> = {
  de: language('de', 'Deutsch'),
  en: language('en', 'English'),
  es: language('es', 'Español'),
  fr: language('fr', 'Français'),
  it: language('it', 'Italiano'),
  ko: language('ko', '한국어'),
  pt: language('pt', 'Português', 'pt-br'),
  ru: language('ru', 'Русский'),
  zh: language('zh', '繁體中文', 'zh-tw'),
};
