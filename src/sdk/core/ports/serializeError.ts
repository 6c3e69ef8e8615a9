import { isPlainObject } from 'es-toolkit';
import type { ErrorRecord } from '../protocol/messages';

/** The part of a failure that goes to the page. Inherited fields count: a platform's errors inherit their name. */
export function serializeError(failure: unknown): ErrorRecord {
  const fields = Object(failure) as Record<string, unknown>;
  const texts = ['name', 'stack', 'message', 'code', 'description', 'nameTranslateId', 'descriptionTranslateId']
    .map(key => [key, fields[key]])
    .filter(([, value]) => typeof value === 'string' || typeof value === 'number');
  const { translateValues } = fields;
  return { ...Object.fromEntries(texts), ...(isPlainObject(translateValues) && { translateValues }) };
}
