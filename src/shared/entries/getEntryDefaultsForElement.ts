import { dateElementBusinessDataNow } from '../constants/formats';
import { startOf, toInstant } from '../dates/zonedTime';
import type { IsoTime } from '../records/base';
import type { Element } from '../records/element';
import type { EntryValues } from '../records/entry';

/** The values that a field gives a new entry, as copies. A default date of "now" without a time is the writer's day. */
export function getEntryDefaultsForElement(
  { uuid, businessData }: Pick<Element, 'uuid'> & Partial<Pick<Element, 'businessData'>>,
  { now, timezone }: { now?: IsoTime; timezone?: string } = {},
): EntryValues {
  const defaults: EntryValues = {};
  for (const [name, value] of Object.entries(businessData ?? {}))
    defaults[`${uuid}_${name}`] = typeof value === 'object' && value !== null ? structuredClone(value) : value;
  if (businessData?.date === dateElementBusinessDataNow) {
    const instant = now === undefined ? Date.now() : toInstant(now);
    const date = businessData.hasTime ? instant : startOf(instant, 'day', timezone);
    defaults[`${uuid}_date`] = new Date(date).toISOString();
  }
  return defaults;
}
