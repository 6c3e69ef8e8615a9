import type { SavedEntry } from '@/shared/records/entry';
import type { UserChange } from '../core/change';
import { announceRule, occurrences, rules, writeQuietly } from '../repetition/rules';

export type Frequency = 'DAILY' | 'WEEKLY' | 'MONTHLY' | 'YEARLY';

/** Makes the entry the first of a series, which lies in that date field. */
export function repeat(
  c: UserChange,
  entry: SavedEntry,
  elementId: number,
  frequency: Frequency,
  dateTimeStart: string,
) {
  const { listId } = entry;
  const place = { listId, elementId, entryId: entry.id, template: entry };
  const pattern = { type: 'task', frequency, interval: 1, dateTimeStart, timezone: c.user.timezone } as const;
  const rule = announceRule(c, 'create', rules(c).insert({ ...place, ...pattern, created_by: c.user.id }));
  const occurrence = { ruleId: rule.id, sequence: 1 };
  const { id } = occurrences(c).insert({ ...occurrence, entryUuid: entry.uuid });
  writeQuietly(c, listId, [entry], { occurrence: { ...occurrence, id, state: null } });
}
