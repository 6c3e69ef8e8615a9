import { textTables$ } from './textTables';

/** Words that stand alone elsewhere, such as a list's name for its items. German nouns keep their capitals. */
export const withinSentence = (words: string): string =>
  textTables$.getValue().language.key === 'de' ? words : words.toLowerCase();
