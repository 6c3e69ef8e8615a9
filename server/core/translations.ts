import type { AnyTextKey } from '@/shared/texts/TextKey';

type Texts = Partial<Record<AnyTextKey, string>>;

const tables = import.meta.glob<Record<string, Texts>>(
  ['../../src/shared/texts/??/{start,mail}Texts.ts', '../../src/shared/texts/??/later/*.ts'],
  { eager: true },
);

/** The texts of every language but English. */
export const translations: Partial<Record<string, Texts>> = {};

for (const [file, module] of Object.entries(tables)) {
  const language = file.split('/texts/')[1]!.slice(0, 2);
  translations[language] = Object.assign(translations[language] ?? {}, ...Object.values(module));
}
