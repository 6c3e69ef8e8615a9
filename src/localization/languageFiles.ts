import type { LanguageKey } from '@/shared/constants/languages';
import type { TextKey } from '@/shared/texts/TextKey';
import { loader, type Loader } from '@/shell/loader';

export type TextTable = Readonly<Partial<Record<TextKey, string>>>;

interface LanguageFiles {
  /** What the sign-in page needs. */
  start: Loader<{ startTexts: TextTable }>;
  /** Everything else, which comes with the second half of the page. */
  later?: Loader<{ laterTexts: readonly TextTable[] }>;
  /** Registers itself with the date library. */
  dates?: Loader<unknown>;
}

/** English is built in, and shows for every key that a table lacks. */
export const languageFiles: Partial<Record<LanguageKey, LanguageFiles>> = {
  de: {
    start: loader(() => import('@/shared/texts/de/startTexts')),
    later: loader(() => import('@/shared/texts/de/laterTexts')),
    dates: loader(() => import('dayjs/locale/de')),
  },
  es: {
    start: loader(() => import('@/shared/texts/es/startTexts')),
    later: loader(() => import('@/shared/texts/es/laterTexts')),
    dates: loader(() => import('dayjs/locale/es')),
  },
  fr: {
    start: loader(() => import('@/shared/texts/fr/startTexts')),
    later: loader(() => import('@/shared/texts/fr/laterTexts')),
    dates: loader(() => import('dayjs/locale/fr')),
  },
  it: {
    start: loader(() => import('@/shared/texts/it/startTexts')),
    later: loader(() => import('@/shared/texts/it/laterTexts')),
    dates: loader(() => import('dayjs/locale/it')),
  },
  ko: {
    start: loader(() => import('@/shared/texts/ko/startTexts')),
    later: loader(() => import('@/shared/texts/ko/laterTexts')),
    dates: loader(() => import('dayjs/locale/ko')),
  },
  pt: {
    start: loader(() => import('@/shared/texts/pt/startTexts')),
    later: loader(() => import('@/shared/texts/pt/laterTexts')),
    dates: loader(() => import('@/shared/texts/pt/dateWords')),
  },
  ru: {
    start: loader(() => import('@/shared/texts/ru/startTexts')),
    later: loader(() => import('@/shared/texts/ru/laterTexts')),
    dates: loader(() => import('@/shared/texts/ru/dateWords')),
  },
  zh: {
    start: loader(() => import('@/shared/texts/zh/startTexts')),
    later: loader(() => import('@/shared/texts/zh/laterTexts')),
    dates: loader(() => import('@/shared/texts/zh/dateWords')),
  },
};
