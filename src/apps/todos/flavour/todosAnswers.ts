import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { filterTermModi } from '@/shared/constants/filters';
import { viewTypes } from '@/shared/constants/viewTypes';
import { taskDataOf } from '@/shell/taskDataOf';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { List } from '@/shared/records/list';
import { belongsToTodos, findInbox, hasTodoTag, isInbox } from '@/shared/todoTags';
import type { ContextFactories } from '@/shell/appConfig';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { fieldName } from './fieldNames';

const { title, notes, dueDate, assignments, files } = apps.todos.resourceTags.listElements;

const viewsOfOpenTasks: number[] = [viewTypes.USER_TAGS, viewTypes.USER_ASSIGNMENTS, viewTypes.USER_ALL];

const asShown = (list: List) => (isInbox(list) && list.name !== t('INBOX') ? { ...list, name: t('INBOX') } : list);

/** What the to-do app answers when the general client asks. */
export const todosAnswers = {
  transformWorkspacesWithLists: ({ workspaces }) =>
    workspaces
      .filter(belongsToTodos)
      .map(workspace => ({ ...workspace, lists: workspace.lists.filter(belongsToTodos).map(asShown) })),

  fieldName,

  transformListElementsForSimpleListExport: ({ listElements }) =>
    listElements.filter(element => hasTodoTag(element, title, notes, dueDate, assignments, files)),

  additionalFilterTerms({ list, view, listElements }) {
    if (!viewsOfOpenTasks.includes(view.type)) return [];
    const taskData = taskDataOf({ list, listElements });
    if (!taskData?.done) {
      console.warn('todos.additionalFilterTerms: Unexpected lack of task data', { listId: list.id });
      return [];
    }
    const { listElement, done } = taskData;
    const { term } = makeFilterTreeBuilder({ listElements });
    return [term({ elementId: listElement.id, modus: filterTermModi.EQUALS, negated: true, value: [done.id] })];
  },

  isElementMappingPerfect: ({ sourceList, targetList }) => belongsToTodos(sourceList) && belongsToTodos(targetList),

  /** Without an Inbox the first list opens; without any list the home screen, where one can be made. */
  async firstScreen({ user }) {
    const workspaces = await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
    const list =
      findInbox(workspaces, user.id) ?? workspaces.flatMap(({ lists }) => lists).find(list => !list.isBuilding);
    return list ? { name: 'list', params: { listShortId: list.shortId } } : { name: 'mycollections', params: {} };
  },
} satisfies Partial<ContextFactories>;
