import type { Unfinished } from '../Translation';
import type { mailTexts as english } from '../mailTexts';

export const mailTexts: Unfinished<typeof english> = {};
