import type { laterTexts } from './laterTexts';
import type { mailTexts } from './mailTexts';
import type { startTexts } from './startTexts';

export type StartTextKey = keyof typeof startTexts;

/** Every text that the page can show. Misspelled keys are keys as they stand. */
export type TextKey = StartTextKey | keyof typeof laterTexts;

export type MailTextKey = keyof typeof mailTexts;
