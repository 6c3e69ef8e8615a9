import { t } from '@/localization/t';
import type { ShortcutScope } from '@/shell/input/shortcutsByView';
import { getReadableKeysFromVariant } from '@/shell/input/ShortcutVariant';

export interface ShortcutSection {
  key: string;
  title: string;
  /** Each variant as its key caps. */
  shortcuts: { description: string; variants: string[][] }[];
}

export const wordsOf = (query: string): string[] => query.toLowerCase().match(/[\p{L}\p{M}]+|\p{N}+/gu) ?? [];

/** All words occur in the text, in their order and without overlap. No words match nothing. */
function holdsInOrder(text: string, words: string[]) {
  const lowerCase = text.toLowerCase();
  let position = 0;
  for (const word of words) {
    const found = lowerCase.indexOf(word, position);
    if (found < 0) return false;
    position = found + word.length;
  }
  return words.length > 0;
}

/** The shortcuts in words, as far as their section's title, their description or their keys match the query. */
export function findShortcuts(table: Record<string, ShortcutScope>, query: string): ShortcutSection[] {
  const words = wordsOf(query);
  const matches = (text: string) => query === '' || holdsInOrder(text, words);

  return Object.entries(table).flatMap(([key, scope]) => {
    const title = t(scope.descriptionTranslationId);
    const shortcuts = scope.shortcuts
      .map(({ descriptionTranslationId, variants }) => ({
        description: t(descriptionTranslationId),
        variants: variants.map(getReadableKeysFromVariant),
      }))
      .filter(({ description, variants }) =>
        [title, description, ...variants.map(caps => caps.join(' '))].some(matches),
      );
    return shortcuts.length > 0 ? [{ key, title, shortcuts }] : [];
  });
}
