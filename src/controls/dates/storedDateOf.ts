import type { Element } from '@/shared/records/element';
import { valueOf, type EntryValues } from '@/shared/records/entry';

export const storedDateOf = (entry: EntryValues, element: Pick<Element, 'uuid'>) => ({
  date: valueOf(entry, element, 'date') ?? null,
  hasTime: !!valueOf(entry, element, 'hasTime'),
  endDate: valueOf(entry, element, 'endDate') ?? null,
  duration: valueOf(entry, element, 'duration') ?? null,
});
