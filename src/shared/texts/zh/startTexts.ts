/*
 * Exports an empty table, checked against the English start texts.
 */
import type { Unfinished } from '../Translation';
import type { startTexts as english } from '../startTexts';

export const startTexts: Unfinished<typeof english> = {};
