import { type ErrorKey, type ErrorRecord, errorWithText } from './constants/errorCodes';
import type { errorTexts } from './texts/errorTexts';

/** A write that holds more than the server takes. It has all keys of its record, as the server's own answers do. */
export class LimitExceeded extends Error {
  readonly record: ErrorRecord;

  constructor(
    readonly key: ErrorKey,
    words: keyof typeof errorTexts,
    limit: number,
  ) {
    const record = errorWithText(key, words, { limit: limit.toLocaleString('en') });
    super(record.description);
    this.record = record;
    Object.assign(this, record);
  }
}
