/*
 * Exports an empty Spanish table, typed against the English refusal texts.
 */
import type { Unfinished } from '../../Translation';
import type { refusalTexts as english } from '../../later/refusalTexts';

export const refusalTexts: Unfinished<typeof english> = {};
