import { apps } from '@/shared/constants/apps';
import { userViewModi } from '@/shared/constants/viewTypes';
import { instantOf } from '@/shared/dates/dayOf';
import { addTime, endOf, type Timezone } from '@/shared/dates/zonedTime';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { getTaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { assigneeFieldOf, dueDateFieldOf } from '@/shared/entries/taskFields';
import { valueKey, type Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Data } from '../../core/resources/Data';

/** One bit each. A done task has no other, and an overdue one is also due today and this week. */
export const traits = { open: 1, done: 2, overdue: 4, dueToday: 8, dueThisWeek: 16, mine: 32, starred: 64 };

/** The trait that puts a task on each smart list. */
export const smartListTraits: Record<number, number | undefined> = {
  [userViewModi.USER_ALL]: traits.open,
  [userViewModi.USER_DONE]: traits.done,
  [userViewModi.USER_TODAY]: traits.dueToday,
  [userViewModi.USER_AGENDA]: traits.dueThisWeek,
  [userViewModi.USER_ASSIGNMENTS]: traits.mine,
  [userViewModi.USER_TAGS]: traits.starred,
};

export const taskDataOf = (data: Data, list: List) =>
  getTaskData({ list, listElements: data.elements(list.id).all(), appType: apps.todos.type });

/**
 * A text that was put together is compared by its content whenever it serves as a key. The engine's own copy of the
 * key, which this returns, is not.
 */
const asKey = (text: string) => Object.keys({ [text]: true })[0]!;

/**
 * Tells the traits of a list's tasks as the smart lists' filters would find them, for the day and the stars of this
 * moment. Entries in the trash have none. Without its field, a task is never due, or never assigned.
 */
export function compileTaskTraits(data: Data, list: List, now: number, timezone?: Timezone): (entry: Entry) => number {
  const { open, done, overdue, dueToday, dueThisWeek, mine, starred } = traits;
  const fields = data.elements(list.id).all();
  const task = taskDataOf(data, list);
  const taskData = task && { ...task, listElementKey: asKey(task.listElementKey) };
  const dueField = dueDateFieldOf(fields);
  const peopleField = assigneeFieldOf(fields);
  const dateKey = dueField && asKey(valueKey(dueField, 'date'));
  const hasTimeKey = dueField && asKey(valueKey(dueField, 'hasTime'));
  const personsKey = peopleField && asKey(valueKey(peopleField, 'persons'));
  const user = data.currentUser.get();

  const stars = new Set<number>();
  for (const { listId, listEntryId, tagIds } of data.userTagAssignments.values()) {
    if (listId === list.id && tagIds.length > 0) stars.add(listEntryId);
  }

  const [yesterday, today, week] = [-1, 0, 6].map(days => endOf(addTime(now, days, 'day', timezone), 'day', timezone));
  const traitsOfStart = (start: number) =>
    (start <= yesterday! ? overdue : 0) | (start <= today! ? dueToday : 0) | (start <= week! ? dueThisWeek : 0);
  // A list holds few different days, and placing one in a zone costs far more than looking it up.
  const traitsOfDays = new Map<string, number>();

  function dueTraits(entry: Entry): number {
    const date = dateKey && entry[dateKey];
    if (typeof date !== 'string') return 0;
    if (entry[hasTimeKey!]) return traitsOfStart(Date.parse(date));
    let found = traitsOfDays.get(date);
    if (found === undefined) {
      found = traitsOfStart(instantOf(date, false, timezone));
      traitsOfDays.set(date, found);
    }
    return found;
  }

  return entry => {
    if (entry.deprecated_at) return 0;
    if (isTaskDone(entry, taskData)) return done;
    const persons = personsKey && entry[personsKey];
    const isMine = Array.isArray(persons) && persons.includes(user?.id);
    return open | dueTraits(entry) | (isMine ? mine : 0) | (stars.size && stars.has(entryIdOf(entry)) ? starred : 0);
  };
}
