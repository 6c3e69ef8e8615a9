/*
 * Provides the Italian table for list texts, which holds no entries.
 */
import type { Unfinished } from '../../Translation';
import type { listTexts as english } from '../../later/listTexts';

export const listTexts: Unfinished<typeof english> = {};
