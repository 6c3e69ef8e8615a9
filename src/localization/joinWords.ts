import { textTables$ } from './textTables';

/** "Email, Desktop, Mobile". Chinese has a comma of its own for this. */
export const joinWords = (words: readonly string[]): string =>
  words.join(textTables$.getValue().language.key === 'zh' ? '、' : ', ');
