/*
 * Spanish counterpart of the English start texts, made up entirely of the entries spread from
 * `errorTexts`.
 */
import type { Unfinished } from '../Translation';
import type { startTexts as english } from '../startTexts';
import { errorTexts } from './errorTexts';

export const startTexts: Unfinished<typeof english> = { ...errorTexts };
