import type { AnyTextKey } from '../TextKey';

/** Rows that read as in English, because the word is the same or is left as it is. */
export const sameAsEnglish: readonly AnyTextKey[] = [];

/** Rows that leave out a value or a link of the English row, or have another one. */
export const otherValues: readonly AnyTextKey[] = [];
