/*
 * Holds the Italian entries for this group of texts, currently none, in a form its type accepts
 * while keys are absent.
 */
import type { Unfinished } from '../../Translation';
import type { viewTexts as english } from '../../later/viewTexts';

export const viewTexts: Unfinished<typeof english> = {};
