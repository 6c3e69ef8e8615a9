import type { Unfinished } from '../../Translation';
import type { todoTexts as english } from '../../later/todoTexts';

export const todoTexts: Unfinished<typeof english> = {};
