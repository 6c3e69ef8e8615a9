import { expect, test } from 'vitest';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { makeList } from '@/shared/testing/records';
import { inUsersOrder, withSharedLists } from './arrangeWorkspaces';

const workspace = (id: number, name: string, lists = [makeList(id)]) => ({ id, name, lists }) as WorkspaceWithLists;
const workspaces = [workspace(3, 'beta'), workspace(5, 'Alpha'), workspace(7, 'gamma'), workspace(9, 'alpha', [])];

test.each([
  { order: null, ids: [5, 9, 3, 7] },
  { order: [7, -1, 3], ids: [7, 3, 5, 9] },
  { order: [20, 21, 22, 23, 24, 7], ids: [7, 5, 9, 3] },
])('the order $order sorts workspaces as $ids', ({ order, ids }) => {
  expect(inUsersOrder(workspaces, order).map(({ id }) => id)).toEqual(ids);
});

test.each([
  { withRole: [], order: [-1], ids: [3, 5, 7, 9] },
  { withRole: [3, 5, 7], order: [-1], ids: [3, 5, 7] },
  { withRole: [3, 7], order: undefined, ids: [-1, 3, 7] },
  { withRole: [3, 7], order: [3, 7, -1], ids: [3, 7, -1] },
  { withRole: [3, 7], order: [20, 3, -1, 7], ids: [3, -1, 7] },
])('with roles in $withRole and the order $order the navigation shows $ids', ({ withRole, order, ids }) => {
  const roleIds = new Map(withRole.map(id => [id, 'workspaceOwner' as const]));
  expect(withSharedLists(workspaces, roleIds, ({ name }) => name, order).map(({ id }) => id)).toEqual(ids);
});
