/*
 * Holds the Korean entries for this group of texts, currently none, in a form its type accepts
 * while keys are absent.
 */
import type { Unfinished } from '../../Translation';
import type { accessTexts as english } from '../../later/accessTexts';

export const accessTexts: Unfinished<typeof english> = {};
