import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import type { LanguageKey } from '@/shared/constants/languages';
import { loader, type Loader } from '@/shell/loader';

type Words = Readonly<Record<string, string>>;

interface IconWords {
  iconNames: Words;
  iconEndings: Words;
}

const files: Partial<Record<LanguageKey, Loader<IconWords>>> = {
  de: loader(() => import('@/shared/texts/de/iconNames')),
  es: loader(() => import('@/shared/texts/es/iconNames')),
  fr: loader(() => import('@/shared/texts/fr/iconNames')),
  it: loader(() => import('@/shared/texts/it/iconNames')),
  ko: loader(() => import('@/shared/texts/ko/iconNames')),
  pt: loader(() => import('@/shared/texts/pt/iconNames')),
  ru: loader(() => import('@/shared/texts/ru/iconNames')),
  zh: loader(() => import('@/shared/texts/zh/iconNames')),
};

/** "arrow-circle-o-left" is an arrow with two endings; "o" only says that a glyph is drawn in outline. */
function translate(name: string, { iconNames, iconEndings }: IconWords): string | undefined {
  const parts = name.split('-');
  for (let length = parts.length; length > 0; length--) {
    const known = iconNames[parts.slice(0, length).join('-')];
    const endings = parts.slice(length).filter(part => part !== 'o');
    if (known && endings.every(ending => ending in iconEndings))
      return [known, ...endings.map(ending => iconEndings[ending])].join(' ');
  }
  return undefined;
}

/**
 * Gives a function that names the icon font's glyphs in the language in use. Brands keep their names, as does everything
 * while the words cannot be had.
 */
export async function loadIconNames(): Promise<(name: string) => string> {
  const words = await files[VoxnikLanguageService.getSelectedLanguage().key]?.quietly().catch(console.warn);
  return name => (words && translate(name, words)) || name.replaceAll('-', ' ');
}
