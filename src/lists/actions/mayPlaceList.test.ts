import { expect, test } from 'vitest';
import { makeList, todoTags } from '@/shared/testing/records';
import { holdRoles } from '@/ui/permissions/testing/holdRoles';
import { mayDragList, mayPlaceList } from './mayPlaceList';

const [own, ownToo, administered, joined, readable, sharedLists] = [1, 2, 3, 4, 5, -1];
const everywhere = [own, ownToo, administered, joined, readable, sharedLists];

test('a list can be dragged only to where the server lets its owner put it', async () => {
  await holdRoles(
    ['Workspace', own, 'workspaceOwner'],
    ['Workspace', ownToo, 'workspaceOwner'],
    ['Workspace', administered, 'workspaceAdmin'],
    ['Workspace', joined, 'workspaceUser'],
    ['Workspace', readable, 'readOnlyWorkspaceUser'],
    ['List', 10, 'listOwner'],
    ['List', 20, 'listOwner'],
  );
  const placesOf = (list: ReturnType<typeof makeList>) => [
    mayDragList(list, list.workspaceId),
    everywhere.filter(folderId => mayPlaceList(list, folderId)),
  ];
  expect(placesOf(makeList(10, { workspaceId: own }))).toEqual([true, [own, ownToo, administered]]);
  expect(placesOf(makeList(20, { workspaceId: joined }))).toEqual([true, [own, ownToo, administered]]);
  expect(placesOf(makeList(30, { workspaceId: administered }))).toEqual([true, [administered]]);
  expect(placesOf(makeList(30, { workspaceId: readable }))).toEqual([false, []]);
  expect(placesOf(makeList(10, { workspaceId: own, resourceTags: todoTags('inbox') }))).toEqual([true, [own]]);
  expect(mayDragList(makeList(20, { workspaceId: joined }), sharedLists)).toBe(false);
});
