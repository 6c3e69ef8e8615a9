/*
 * Exports an empty table that the mapped type accepts.
 */
import type { Unfinished } from '../../Translation';
import type { generalTexts as english } from '../../later/generalTexts';

export const generalTexts: Unfinished<typeof english> = {};
