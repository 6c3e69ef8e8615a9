import { textTables$ } from './textTables';

/** Writes words for use inside a sentence, such as a list's name for its items. German nouns keep their capitals. */
export const withinSentence = (words: string): string =>
  textTables$.getValue().language.key === 'de' ? words : words.toLowerCase();
