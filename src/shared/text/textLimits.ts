import { LimitExceeded } from '../LimitExceeded';

/**
 * In characters. `text` holds for titles, links, comments, descriptions and checklists; `note` for other text fields.
 */
export const textLimits = { name: 255, text: 65_535, note: 1_000_000 };

export class TextTooLong extends LimitExceeded {
  constructor(limit: number) {
    super('TEXT_TOO_LONG', 'ERRORS.TEXT_HAS_LIMIT.DESCRIPTION', limit);
  }
}

export const limitOfField = (field: { isPrimary?: boolean } | undefined): number =>
  field?.isPrimary ? textLimits.text : textLimits.note;

type FieldByUuid = (uuid: string) => { isPrimary?: boolean } | undefined;

function limitOf(key: string, isNested: boolean, fieldOf: FieldByUuid): number {
  if (key.endsWith('_text')) return limitOfField(fieldOf(key.slice(0, -'_text'.length)));
  if (key === 'name' && !isNested) return textLimits.name;
  return /(^|_)(name|text|link|value|message|description)$/.test(key) ? textLimits.text : Infinity;
}

/**
 * Throws for a text of a write that the server would not take. A device asks before it queues the write, while the
 * person still has the text before them. Settings, and the version that an edit began from, may hold anything.
 */
export function checkTextLengths(written: unknown, fieldOf: FieldByUuid, isNested = false): void {
  if (typeof written !== 'object' || written === null) return;
  if (Array.isArray(written)) return written.forEach(item => checkTextLengths(item, fieldOf, true));
  for (const [key, value] of Object.entries(written)) {
    if (typeof value === 'string') {
      const limit = limitOf(key, isNested, fieldOf);
      if (value.length > limit) throw new TextTooLong(limit);
    } else if (key !== 'settings' && key !== 'mergeBase') checkTextLengths(value, fieldOf, true);
  }
}
