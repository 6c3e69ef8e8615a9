import { AsyncLocalStorage } from 'node:async_hooks';
import { languages, type LanguageKey } from '@/shared/constants/languages';
import { englishTexts } from '@/shared/texts/englishText';
import { fillPlurals } from '@/shared/texts/fillPlurals';
import { fillText, type TextValues } from '@/shared/texts/fillText';
import type { AnyTextKey } from '@/shared/texts/TextKey';

/** Without them the server speaks English, which spares most tests a few hundred files. */
const known: { translations?: (typeof import('./translations'))['translations'] } = {};

export const learnLanguages = async (): Promise<void> => void Object.assign(known, await import('./translations'));

const speaking = new AsyncLocalStorage<LanguageKey>();

export const asLanguage = (tag: string | null | undefined): LanguageKey | undefined =>
  Object.values(languages).find(({ key }) => key === tag?.slice(0, 2).toLowerCase())?.key;

/** Whatever `work` says with `t` is in this language. A request speaks that of its caller. */
export const inLanguage = <Result>(tag: string | null | undefined, work: () => Result): Result =>
  speaking.run(asLanguage(tag) ?? 'en', work);

export const spokenLanguage = (): LanguageKey => speaking.getStore() ?? 'en';

/** For what people read: mails, and the names of what the server makes for them. */
export function t(key: AnyTextKey, values?: TextValues, escape?: (value: string) => string): string {
  const language = spokenLanguage();
  const own = known.translations?.[language]?.[key];
  return fillText(fillPlurals(own ?? englishTexts[key], own ? language : 'en', values), values, escape);
}
