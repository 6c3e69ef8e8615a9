import { defaultApp } from '@/shared/constants/apps';
import { addTime, HOUR, fromWallClock, startOf, toWallClock } from '@/shared/dates/zonedTime';
import { createEntry } from '@/shared/entries/createEntry';
import { findByTag } from '@/shared/entries/getTaskData';
import { type EntryValues, type SavedEntry, valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import type { UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import { t } from '../core/speech';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import { createList } from '../lists/listChanges';

export interface PlannedTask {
  title: string;
  notes?: string;
  /** Days from today. */
  due?: number;
  /** The hour of that day; without it the whole day. */
  at?: number;
  /** One that begins with "+" is ticked. */
  steps?: string[];
  isDone?: boolean;
  personIds?: number[];
  fileIds?: number[];
}

export interface PlannedList<Task = PlannedTask> {
  name: string;
  /** The icon's name in Font Awesome, and its colour. */
  icon: [name: string, color: string];
  tasks: Task[];
}

/** Tasks with nothing but a title, from one text in which "; " stands between them. */
export const plain = (titles: string, isDone = false): PlannedTask[] =>
  titles.split(/;\s+/).map(title => ({ title: title.replaceAll(/\s+/g, ' '), isDone }));

export const todoField = (c: UserChange, listId: number, tag: string) =>
  findByTag(schemaOf(c, listId).elements, defaultApp.type, tag)!;

/** An hour of a day from today, on the caller's clock. */
export function momentOf(c: UserChange, days: number, hour = 0): string {
  const { timezone } = c.user;
  const day = addTime(startOf(c.clock.now(), 'day', timezone), days, 'day', timezone);
  return isoTime(fromWallClock(toWallClock(day, timezone) + hour * HOUR, timezone));
}

/** Adds a task at the end of a to-do list. */
export function plantTask(c: UserChange, listId: number, task: PlannedTask, further?: EntryValues): SavedEntry {
  const field = (tag: string) => todoField(c, listId, tag);
  const { listElementKey, todo, done } = schemaOf(c, listId).taskData!;
  const items = task.steps?.map(step => ({ text: step.replace(/^\+/, ''), checked: step.startsWith('+') }));
  const values = {
    uuid: newUuid(),
    sortOrder: 'highest',
    checklists: items ? [{ uuid: newUuid(), name: t('CHECKLIST'), items }] : [],
    [listElementKey]: [(task.isDone ? done : todo)!.id],
    [valueKey(field('title'), 'text')]: task.title,
    [valueKey(field('notes'), 'text')]: task.notes,
    [valueKey(field('dueDate'), 'date')]: task.due === undefined ? null : momentOf(c, task.due, task.at),
    [valueKey(field('dueDate'), 'hasTime')]: task.at !== undefined,
    [valueKey(field('assignments'), 'persons')]: task.personIds,
    [valueKey(field('files'), 'files')]: task.fileIds,
    ...further,
  };
  editEntries(c, listId, edit => createEntry(edit, values));
  return entriesOf(c, listId).get(values.uuid)!;
}

/** The to-do list of a plan, still without its tasks. */
export const plantList = (
  c: UserChange,
  { name, icon }: PlannedList<unknown>,
  values: Partial<List> & { workspaceId: number },
) => createList(c, { name, iconClassNames: `fa fa-${icon[0]}`, iconColor: icon[1], ...values });
