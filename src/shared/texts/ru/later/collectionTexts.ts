/*
 * Serves as the Russian counterpart of the English collection texts and is still empty, which the
 * Unfinished type accepts.
 */
import type { Unfinished } from '../../Translation';
import type { collectionTexts as english } from '../../later/collectionTexts';

export const collectionTexts: Unfinished<typeof english> = {};
