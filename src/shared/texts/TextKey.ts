import type { laterTexts } from './laterTexts';
import type { mailTexts } from './mailTexts';
import type { startTexts } from './startTexts';

type KeyOfAny<Table> = Table extends unknown ? keyof Table : never;

export type StartTextKey = keyof typeof startTexts;

/** Every text that the page can show. Misspelled keys are keys as they stand. */
export type TextKey = StartTextKey | KeyOfAny<(typeof laterTexts)[number]>;

export type MailTextKey = keyof typeof mailTexts;

export type AnyTextKey = TextKey | MailTextKey;
