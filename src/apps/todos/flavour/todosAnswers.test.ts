import { expect, test } from 'vitest';
import { viewTypes } from '@/shared/constants/viewTypes';
import { filterListEntries } from '@/shared/filters/compileFilter';
import type { ResourceTag } from '@/shared/records/base';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { User } from '@/shared/records/user';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry, makeList, todoTags } from '@/shared/testing/records';
import type { LiveCache } from '@/lists/data/createLiveCache';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { todosAnswers } from './todosAnswers';

const folder = (resourceTags: ResourceTag[], ...lists: List[]) => ({ resourceTags, lists }) as WorkspaceWithLists;
const defaultOf = (created_by: number) => [{ appType: 'todos', tag: 'defaultFolder', created_by }];
const list = (shortId: string, tag = 'list', more?: Partial<List>) =>
  makeList(1, { shortId, resourceTags: todoTags(tag), ...more });

test.each([
  {
    leadsTo: 'own',
    workspaces: [folder(defaultOf(2), list('foreign', 'inbox')), folder(defaultOf(1), list('a'), list('own', 'inbox'))],
  },
  {
    leadsTo: 'ready',
    workspaces: [folder(todoTags('folder'), list('a', 'list', { isBuilding: true }), list('ready'))],
  },
  {
    leadsTo: 'mycollections',
    workspaces: [
      folder([], list('inUntaggedFolder')),
      folder(defaultOf(1), list('ofOtherApp', '', { resourceTags: [{ appType: 'base', tag: 'inbox' }] })),
    ],
  },
])('the first screen is $leadsTo', async ({ workspaces, leadsTo }) => {
  const getWorkspacesWithLists = async () => todosAnswers.transformWorkspacesWithLists({ workspaces });
  WorkspacesAndListsLiveCache.provide(() => ({ getWorkspacesWithLists }) as LiveCache);
  const { name, params } = await todosAnswers.firstScreen({ user: { id: 1 } as User });
  expect(params.listShortId ?? name).toBe(leadsTo);
});

test.each([
  { type: viewTypes.USER_ALL, shown: [1, 3] },
  { type: viewTypes.USER_DONE, shown: [1, 2, 3] },
])('the terms for a view of type $type let the tasks $shown pass', ({ type, shown }) => {
  const { list, elements: listElements, fields, todo, done } = makeTodoList();
  const listEntries = [[todo.id], [done.id], []].map((stage, index) =>
    makeEntry(index + 1, { [`${fields.stage.uuid}_categories`]: stage }),
  );
  const filter = { AND: { TERMS: todosAnswers.additionalFilterTerms({ list, listElements, view: { type } }) } };
  expect(filterListEntries({ listEntries, listElements, filter, currentUser: null }).map(({ id }) => id)).toEqual(
    shown,
  );
});
