/*
 * Exports an empty French table typed against the English `addonTexts` keys.
 */
import type { Unfinished } from '../../Translation';
import type { addonTexts as english } from '../../later/addonTexts';

export const addonTexts: Unfinished<typeof english> = {};
