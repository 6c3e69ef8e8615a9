import { calendarDay } from '@/shared/dates/dayOf';
import type { Element } from '@/shared/records/element';
import { valueOf, type EntryValues } from '@/shared/records/entry';

/** A date stays due for the whole day, even after its time has passed. */
export function getDateControlClassNames(date: { entry: EntryValues; element: Element; now?: number }): string[] {
  const { entry, element, now = Date.now() } = date;
  const day = calendarDay(valueOf(entry, element, 'date'), valueOf(entry, element, 'hasTime'));
  const today = calendarDay(now, true)!;
  if (!day || !element.elementData.highlightOverdue || day > today) return [];
  return [day === today ? 'voxnik-date--due-today' : 'voxnik-date--overdue'];
}
