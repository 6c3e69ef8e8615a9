/*
 * Exports an empty table, typed against the English texts.
 */
import type { Unfinished } from '../../Translation';
import type { failedActionTexts as english } from '../../later/failedActionTexts';

export const failedActionTexts: Unfinished<typeof english> = {};
