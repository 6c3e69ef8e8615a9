import { dayOf, startOfDay } from '@/shared/dates/dayOf';
import type { SavedEntry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { isoTime } from '../core/Clock';
import { t } from '../core/speech';

/** A date without a time, given as a day or as its midnight in any zone. */
export function dayValue(given: string | null | undefined, timezone: string) {
  const day = given && dayOf(given, timezone);
  return day ? { date: isoTime(startOfDay(day, timezone)), hasTime: false } : {};
}

/** A moment, which is read in UTC if it names no zone. */
export const timeValue = (given: string) => ({ date: isoTime(Date.parse(given)), hasTime: true });

type Items = SavedEntry['checklists'][number]['items'];

/** The steps of a task. Without any there is no checklist. */
export const checklistOf = (items: Items, name = t('DETAILS_VIEW.CHECKLIST.DEFAULT_NAME')): SavedEntry['checklists'] =>
  items.length ? [{ uuid: newUuid(), name, items }] : [];

export interface OutsideLink {
  name?: string | null;
  url?: string | null;
}

/** What another service keeps beside a task stays there, and the notes lead to it. */
export const notesWithLinks = (notes: string | null | undefined, links: readonly OutsideLink[]): string =>
  [
    notes?.trim(),
    links
      .filter(({ url }) => url && /^https?:/.test(url))
      .map(({ name, url }) => (name && name !== url ? `${name}: ${url}` : url))
      .join('\n'),
  ]
    .filter(Boolean)
    .join('\n\n');
