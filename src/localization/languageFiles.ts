import type { LanguageKey } from '@/shared/constants/languages';
import { loader, type Loader } from '@/shell/loader';
import type { TextTable } from './textTables';

/** A language without a table shows the English texts, as it does for every key that its table lacks. */
export const languageTables: Partial<Record<LanguageKey, Loader<TextTable>>> = {};

/** Each registers itself with the date library, which has English built in. They come with their language's table. */
export const dateLocales: Partial<Record<LanguageKey, Loader<unknown>>> = {
  de: loader(() => import('dayjs/locale/de')),
  es: loader(() => import('dayjs/locale/es')),
  fr: loader(() => import('dayjs/locale/fr')),
  it: loader(() => import('dayjs/locale/it')),
  ko: loader(() => import('dayjs/locale/ko')),
  pt: loader(() => import('dayjs/locale/pt-br')),
  ru: loader(() => import('dayjs/locale/ru')),
  zh: loader(() => import('dayjs/locale/zh-tw')),
};
