import type { ListWithFields } from '@/collection/entries/EntrySource';
import { dateTimeFilterModi, filterTermModi } from '@/shared/constants/filters';
import { startOfDay } from '@/shared/dates/dayOf';
import { addTime, deviceTimezone, endOf } from '@/shared/dates/zonedTime';
import { taskDataOf } from '@/shell/taskDataOf';
import { assigneeFieldOf, dueDateFieldOf } from '@/shared/entries/taskFields';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import { appConfig } from '@/shell/appConfig';

/** Null when the list lacks the field that is asked about: then none of its entries can pass. */
export type Terms = FilterTerm[] | null;

export const allOf = (...parts: Terms[]): FilterTree | null =>
  parts.every(terms => terms !== null) ? { AND: { TERMS: parts.flat() } } : null;

/** Where no label means done, every task is open. */
export function inStage(of: ListWithFields, stage: 'open' | 'done'): Terms {
  const taskData = taskDataOf(of);
  if (!taskData?.done) return taskData && stage === 'open' ? [] : null;
  const done = { elementId: taskData.listElement.id, modus: filterTermModi.EQUALS, value: [taskData.done.id] };
  return [makeFilterTreeBuilder(of).term({ ...done, negated: stage === 'open' })];
}

/** By the end of the day that lies `days` after `today`, on this device's calendar. */
export function dueWithin(of: ListWithFields, days: number, today: string): Terms {
  const field = dueDateFieldOf(of.listElements);
  if (!field) return null;
  const dateTo = new Date(endOf(addTime(startOfDay(today), days, 'day'), 'day')).toISOString();
  const term = makeFilterTreeBuilder(of).dateTerm({ elementId: field.id, dateType: dateTimeFilterModi.CUSTOM, dateTo });
  // Uses this device's zone. The account's zone is that of the device that was started last.
  return [{ ...term, timezone: deviceTimezone() }];
}

export function assignedTo(of: ListWithFields, userId: number): Terms {
  const field = assigneeFieldOf(of.listElements);
  return field ? [makeFilterTreeBuilder(of).term({ elementId: field.id, value: [userId] })] : null;
}

/** Without an id, any tag will do. */
export const taggedWith = (tagId: number | undefined): Terms => [
  tagId === undefined
    ? { type: 'userTags', modus: filterTermModi.EMPTY, negated: true }
    : { type: 'userTags', modus: filterTermModi.CONTAINS, negated: false, tagIds: [tagId] },
];

/** The terms that the app adds for a view. An app that only knows tasks shows nothing of a list without any. */
export const askedByFlavour = (of: ListWithFields, view: { type: number }): Terms =>
  appConfig.get('allEntriesAreTasks') && !taskDataOf(of)
    ? null
    : appConfig.getInContext('additionalFilterTerms', { ...of, view });
