import { isPlainObject } from 'es-toolkit';

/** A field's uuid and the name of one of its values. */
const VALUE_KEY = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}_\w+$/i;

/**
 * The values of a cell that was copied as JSON, under the keys of its field. Undefined for any other text. That may be
 * JSON too, but then it comes from elsewhere.
 */
export function readCopiedCell(text: string): Record<string, unknown> | undefined {
  try {
    const json: unknown = JSON.parse(text);
    const keys = isPlainObject(json) ? Object.keys(json) : [];
    return keys.length > 0 && keys.every(key => VALUE_KEY.test(key)) ? (json as Record<string, unknown>) : undefined;
  } catch {
    return undefined;
  }
}
