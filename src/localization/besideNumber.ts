import { textTables$ } from './textTables';
import { withinSentence } from './withinSentence';

/** Words beside a number: "12 tareas". English labels keep their capitals, and in Russian the words come first. */
export const besideNumber = (words: string): string =>
  ['en', 'ru'].includes(textTables$.getValue().language.key) ? words : withinSentence(words);
