/*
 * Exports an empty table; the English import is type-only.
 */
import type { Unfinished } from '../../Translation';
import type { fieldTexts as english } from '../../later/fieldTexts';

export const fieldTexts: Unfinished<typeof english> = {};
