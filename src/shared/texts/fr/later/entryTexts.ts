/*
 * Exports an empty French table typed against the English `entryTexts` keys.
 */
import type { Unfinished } from '../../Translation';
import type { entryTexts as english } from '../../later/entryTexts';

export const entryTexts: Unfinished<typeof english> = {};
