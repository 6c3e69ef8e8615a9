/*
 * Holds the zh account rows, none of which is filled in.
 */
import type { Unfinished } from '../../Translation';
import type { accountTexts as english } from '../../later/accountTexts';

export const accountTexts: Unfinished<typeof english> = {};
