/*
 * Spanish counterpart of the English error texts, with no rows so far; `Unfinished` accepts the
 * empty table.
 */
import type { Unfinished } from '../Translation';
import type { errorTexts as english } from '../errorTexts';

export const errorTexts: Unfinished<typeof english> = {};
