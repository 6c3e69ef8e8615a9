import { sortBy } from 'es-toolkit';
import { userViewModi } from '@/shared/constants/viewTypes';
import { ascending, sortOrderOf } from '@/shared/entries/entryOrder';
import { dueDateFieldOf } from '@/shared/entries/taskFields';
import { valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { belongsToTodos, findInbox, isDefaultFolder } from '@/shared/todoTags';
import type { HostContext } from '../../core/HostContext';
import type { WidgetList, WidgetTask } from '../../core/protocol/todosAnswers';
import type { Data } from '../../core/resources/Data';
import { workspacesWithLists } from '../../core/resources/workspacesWithLists';
import { compileTaskTraits, smartListTraits, taskDataOf, traits } from './taskTraits';

const MOST_TASKS = 100;
const { USER_ASSIGNMENTS, USER_TAGS, USER_TODAY, USER_AGENDA, USER_ALL } = userViewModi;

type Found = { task: WidgetTask; traits: number };

const placeIn = (ids: number[], id: number) => (ids.includes(id) ? ids.indexOf(id) : ids.length);

/** The user's own Inbox and default folder come first. Somebody else's, which may be shared, stand among the others. */
function inNavigationOrder(data: Data, lists: List[], inbox: List | undefined): List[] {
  const user = data.currentUser.get();
  const chosenOrder = user?.settings?.sortedWorkspaceIds ?? [];
  const workspaceIds = sortBy(data.workspaces.all(), [
    workspace => (user && isDefaultFolder(workspace, user.id) ? 0 : 1),
    workspace => placeIn(chosenOrder, workspace.id),
    workspace => workspace.name.toLowerCase(),
  ]).map(workspace => workspace.id);
  return sortBy(lists, [
    list => (list.id === inbox?.id ? 0 : 1),
    list => placeIn(workspaceIds, list.workspaceId),
    list => list.sortOrder,
  ]);
}

function openTasksOf(data: Data, list: List, now: number): Found[] {
  if (!taskDataOf(data, list)) return [];
  const traitsOf = compileTaskTraits(data, list, now);
  const dueField = dueDateFieldOf(data.elements(list.id).all());
  const found: Found[] = [];
  for (const entry of data.entries(list.id).values()) {
    const held = traitsOf(entry);
    if (!(held & traits.open)) continue;
    const dueDate = dueField && {
      startDate: valueOf(entry, dueField, 'date'),
      endDate: valueOf(entry, dueField, 'endDate'),
      duration: valueOf(entry, dueField, 'duration'),
      hasTime: valueOf(entry, dueField, 'hasTime'),
    };
    const task = {
      id: entry.id,
      uuid: entry.uuid,
      listId: list.id,
      listName: list.name,
      displayString: entry.displayString,
      sortOrder: sortOrderOf(entry),
      isOverdue: (held & traits.overdue) > 0,
      isStarred: (held & traits.starred) > 0,
      dueDate: dueDate ?? {},
    };
    found.push({ task, traits: held });
  }
  return found.sort((a, b) => ascending(a.task.sortOrder, b.task.sortOrder) || ascending(a.task.uuid, b.task.uuid));
}

/** What the phone's home screen shows: the inbox, the smart lists, then the other lists, each with its open tasks. */
export async function loadWidgetData(host: HostContext): Promise<{ lists?: WidgetList[] }> {
  const { data } = host;
  const isCandidate = (list: List) => !list.isBuilding && belongsToTodos(list) && host.isListAvailableOffline(list.id);
  const inbox = findInbox(workspacesWithLists(data), data.currentUser.get()?.id ?? NaN);
  const lists = inNavigationOrder(data, data.lists.all().filter(isCandidate), inbox);
  await host.ensureListStateIsLoaded(...lists.map(list => list.id));

  const found = lists.map(list => openTasksOf(data, list, host.environment.clock.now()));
  const firstOf = (some: Found[]) => some.slice(0, MOST_TASKS).map(({ task }) => task);
  const [first, ...others] = lists.map((list, index) => ({
    key: `list_${list.id}`,
    name: list.name,
    ...(list.id === inbox?.id && { isInbox: true }),
    tasks: firstOf(found[index]!),
  }));
  if (!first) return {};

  const visibility = data.currentUser.get()?.settings?.smartListsVisibility ?? {};
  const smartLists = [USER_ASSIGNMENTS, USER_TAGS, USER_TODAY, USER_AGENDA, USER_ALL].flatMap(viewType => {
    if (visibility[viewType] === 'hidden') return [];
    const held = found.flat().filter(task => task.traits & smartListTraits[viewType]!);
    if (viewType === USER_TODAY || viewType === USER_AGENDA) {
      held.sort((a, b) => ascending(a.task.dueDate.startDate ?? '', b.task.dueDate.startDate ?? ''));
    }
    const isShown = held.length > 0 || visibility[viewType] === 'visible';
    return isShown ? { key: `view_${viewType}`, viewType, tasks: firstOf(held) } : [];
  });
  return { lists: [first, ...smartLists, ...others] };
}
