import { expect, test } from 'vitest';
import { scriptedFacade } from '../facade/testing/scriptedFacade';

const users = [
  { id: 1, fullname: 'Anne Smith', username: 'smith' },
  { id: 2, fullname: 'Jo Miller', username: 'joanna' },
  { id: 3, fullname: 'Tom Ford', username: 'tom' },
];

const groups = [
  { id: 10, userIds: [1], subgroupIds: [11, 99] },
  { id: 11, userIds: [2], subgroupIds: [12] },
  { id: 12, userIds: [3], subgroupIds: [11] },
  { id: 13, userIds: [1], subgroupIds: [] },
];

const user = (userId: number, roleId: string) => ({ uuid: `user ${userId} ${roleId}`, userId, roleId });
const group = (groupId: number, roleId: string) => ({ uuid: `group ${groupId}`, groupId, roleId });

async function listWith(accesses: object[], { visibility = 0, isInWorkspace = true, isOffline = false } = {}) {
  const own = isInWorkspace ? [{ resourceType: 'Workspace', resourceId: 7, roleId: 'workspaceOwner' }] : [];
  const { voxnik } = await scriptedFacade({
    loaders: {
      USERS: { load: () => users },
      GROUPS: { load: () => groups },
      ACCESSES: { load: () => own },
      LIST: { load: () => ({ id: 5, workspaceId: 7, visibility }) },
      ACCESSES_PER_LIST: { load: () => accesses },
      ACCESSES_PER_WORKSPACE: {
        load: () => (isOffline ? Promise.reject({ code: 'C2' }) : users.map(({ id }) => user(id, 'workspaceOwner'))),
      },
    },
  });
  return voxnik.listUsers({ listId: 5 });
}

test.each<[string, object[], Record<number, string>]>([
  ['own access wins though weaker', [user(1, 'listUser'), group(13, 'listOwner')], { 1: 'user 1 listUser' }],
  ['subgroups count, cycles end', [group(10, 'listUser')], { 1: 'group 10', 2: 'group 10', 3: 'group 10' }],
  [
    'the stronger group wins',
    [group(10, 'listUser'), group(13, 'listAdmin')],
    { 1: 'group 13', 2: 'group 10', 3: 'group 10' },
  ],
  ['then the lower id', [group(12, 'listUser'), group(11, 'listUser')], { 2: 'group 11', 3: 'group 11' }],
  [
    'the unknown are left out',
    [group(99, 'listUser'), user(99, 'listUser'), user(2, 'listUser')],
    { 2: 'user 2 listUser' },
  ],
])('members: %s', async (_, accesses, expected) => {
  const members = await (await listWith(accesses)).load();
  expect(Object.fromEntries(members.map(member => [member.id, member.access.uuid]))).toEqual(expected);
});

test.each([
  [{ visibility: 0 }, ['user 2 listUser']],
  [{ visibility: 1, isInWorkspace: false }, ['user 2 listUser']],
  [{ visibility: 1 }, ['user 1 workspaceOwner', 'user 2 listUser']],
  [{ visibility: 1, isOffline: true }, ['user 2 listUser']],
])('the member search of a list with %j', async (circumstances, expected) => {
  const { search } = await listWith([user(2, 'listUser')], circumstances);
  expect((await search({ query: 'ANN' })).users.map(member => member.access.uuid)).toEqual(expected);
  expect(await search({ query: 'ann', limit: 0 })).toEqual({ total: expected.length, users: [] });
});

test('two lists that resolve the same user at once each keep their own role', async () => {
  const { voxnik } = await scriptedFacade({
    loaders: {
      USERS: { load: () => users },
      ACCESSES_PER_LIST: {
        load: ({ listId }: { listId: number }) => [user(1, listId === 5 ? 'listOwner' : 'listUser')],
      },
    },
  });
  await Promise.all([5, 6].map(listId => voxnik.listAccesses({ listId }).load()));
  const members = await Promise.all([5, 6].map(listId => voxnik.listUsers({ listId }).load()));
  expect(members.flat().map(member => member.access.roleId)).toEqual(['listOwner', 'listUser']);
});
