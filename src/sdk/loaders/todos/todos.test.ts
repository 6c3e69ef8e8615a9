import { expect, test } from 'vitest';
import { userViewModi } from '@/shared/constants/viewTypes';
import { addTime, DAY, startOf } from '@/shared/dates/zonedTime';
import { valueKey, type EntryValues } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry, testNow, todoTags } from '@/shared/testing/records';
import { reader, startWithLists } from '../testing/startWithLists';

const { USER_ALL, USER_TODAY, USER_AGENDA, USER_ASSIGNMENTS, USER_TAGS, USER_DONE } = userViewModi;
const todos = makeTodoList();
const { stage, dueDate, assignments } = todos.fields;
const dueIn = (days: number) => ({
  [valueKey(dueDate, 'date')]: new Date(addTime(startOf(Date.parse(testNow), 'day'), days, 'day')).toISOString(),
});
const stageOf = (...labels: { id: number }[]) => ({ [valueKey(stage, 'categories')]: labels.map(label => label.id) });
const mine = { [valueKey(assignments, 'persons')]: [99, reader.id] };
const task = (id: number, values: EntryValues = {}) => makeEntry(id, { listId: 1, sortOrder: id, ...values });
const starOn = (listEntryId: number) => ({ uuid: 'star', userId: reader.id, listId: 1, listEntryId, tagIds: [1] });

test.each<[string, EntryValues, number[], number]>([
  ['overdue and mine', { ...dueIn(-1), ...mine }, [USER_ALL, USER_TODAY, USER_AGENDA, USER_ASSIGNMENTS], 1],
  ['due today', dueIn(0), [USER_ALL, USER_TODAY, USER_AGENDA], 0],
  ['due in six days', dueIn(6), [USER_ALL, USER_AGENDA], 0],
  ['due in seven days', dueIn(7), [USER_ALL], 0],
  ['done, though overdue', { ...dueIn(-1), ...mine, ...stageOf(todos.done) }, [USER_DONE], 0],
  ['done beside another label', stageOf(todos.done, todos.todo), [USER_ALL], 0],
  ['in the trash', { ...dueIn(-1), deprecated_at: testNow }, [], 0],
])('a task that is %s', async (_, values, viewTypes, overdue) => {
  const { voxnik } = await startWithLists({ ...todos, entries: [task(1, values)] });
  const statisticIn = (type: number) => (viewTypes.includes(type) ? { total: 1, overdue } : { total: 0, overdue: 0 });
  expect(await voxnik.globalEntries().loadStatisticsForTodosApp()).toEqual({
    byListId: { 1: statisticIn(USER_ALL) },
    byViewType: Object.fromEntries(Object.values(userViewModi).map(type => [type, statisticIn(type)])),
  });
});

test('the counts follow a waiting tick, a star and midnight, also beside a list without dates and members', async () => {
  const bare = makeTodoList(2);
  const { voxnik, context, clock } = await startWithLists(
    { ...todos, entries: [task(1, dueIn(0)), task(2, dueIn(0))] },
    { ...bare, elements: [bare.fields.title, bare.fields.stage], entries: [task(3, { listId: 2 })] },
  );
  const counts = async () => (await voxnik.globalEntries().loadStatisticsForTodosApp()).byViewType;
  expect(await counts()).toMatchObject({ [USER_ALL]: { total: 3 }, [USER_TODAY]: { total: 2, overdue: 0 } });
  await voxnik.dispatch(voxnik.entry(task(1)).update(stageOf(todos.done)));
  expect(await counts()).toMatchObject({ [USER_TODAY]: { total: 1 }, [USER_DONE]: { total: 1 } });
  await context.write(draft => draft.userTagAssignments.set(starOn(2)));
  expect(await counts()).toMatchObject({ [USER_TAGS]: { total: 1, overdue: 0 } });
  await clock.advance(DAY);
  expect(await counts()).toMatchObject({ [USER_TAGS]: { total: 1, overdue: 1 } });
});

test("the widget gets the user's own inbox, the smart lists that are wanted, then the other lists", async () => {
  const inbox = makeTodoList(2);
  const shared = makeTodoList(3);
  const inboxOf = (list: List) => ({ ...list, workspaceId: list.id, resourceTags: todoTags('inbox') });
  const folderOf = (created_by: number, id: number) =>
    ({ id, name: 'My Lists', resourceTags: [{ ...todoTags('defaultFolder')[0]!, created_by }] }) as Workspace;
  const many = Array.from({ length: 150 }, (_, index) => task(200 - index, { listId: 2 }));
  const { voxnik, context } = await startWithLists(
    { ...todos, entries: [task(1, dueIn(0)), task(2, { ...dueIn(-2), ...mine }), task(3, stageOf(todos.done))] },
    { ...inbox, list: inboxOf(inbox.list), entries: many },
    { ...shared, list: inboxOf(shared.list), entries: [] },
  );
  await context.write(draft => draft.workspaces.replace([folderOf(99, 3), folderOf(reader.id, 2)]));
  const smartListsVisibility = { [USER_AGENDA]: 'hidden', [USER_TAGS]: 'visible' };
  await context.write(draft => draft.currentUser.set({ ...reader, settings: { smartListsVisibility } }));

  const { lists } = await voxnik.globalEntries().loadDataForTodosAppWidget();
  const firstHundred = Array.from({ length: 100 }, (_, index) => 51 + index);
  expect(lists!.map(({ key, isInbox, tasks }) => [key, isInbox, tasks.map(task => task.id)])).toEqual([
    ['list_2', true, firstHundred],
    [`view_${USER_ASSIGNMENTS}`, undefined, [2]],
    [`view_${USER_TAGS}`, undefined, []],
    [`view_${USER_TODAY}`, undefined, [2, 1]],
    [`view_${USER_ALL}`, undefined, firstHundred],
    ['list_3', undefined, []],
    ['list_1', undefined, [1, 2]],
  ]);
  expect(lists![1]!.tasks[0]).toMatchObject({ isOverdue: true, isStarred: false, listName: todos.list.name });
});

test('without an offline list there is nothing to count or to show', async () => {
  const reads = (await startWithLists()).voxnik.globalEntries();
  expect(await reads.loadStatisticsForTodosApp()).toEqual({ byListId: {}, byViewType: {} });
  expect(await reads.loadDataForTodosAppWidget()).toEqual({});
});
