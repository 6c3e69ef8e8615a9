import { expect, test } from 'vitest';
import type { Access, OrganizationVolume } from '@/shared/records/access';
import { foldersOf, peopleOf } from './volumeInWords';

const [member, owner, guest] = [1, 2, 3];

const access = (id: number, given: Partial<Access>): OrganizationVolume['minimalAccesses'][number] => ({
  id,
  accessType: given.listId ? 'List' : 'Workspace',
  userId: null,
  groupId: null,
  workspaceId: null,
  listId: null,
  roleId: given.listId ? 'listUser' : 'workspaceUser',
  ...given,
});

const volume: OrganizationVolume = {
  users: [
    { id: member, fullname: 'Mia' },
    { id: owner, fullname: 'Otto' },
    { id: guest, fullname: 'Gil' },
  ],
  minimalOrganizationUsers: [{ id: member, roleId: 'organizationAdmin' }],
  minimalWorkspaces: [
    { id: 10, name: 'Sales' },
    { id: 11, name: 'Empty' },
  ],
  minimalLists: [
    { id: 20, shortId: 'a', name: 'Leads', workspaceId: 10 },
    { id: 21, shortId: 'b', name: 'Deals', workspaceId: 10 },
  ],
  minimalAccesses: [
    access(1, { userId: guest, listId: 20 }),
    access(2, { userId: guest, workspaceId: 10 }),
    access(3, { userId: owner, listId: 21, roleId: 'listOwner' }),
    access(4, { groupId: 30, listId: 21 }),
    access(5, { userId: 99, workspaceId: 10 }),
    access(6, { userId: owner, workspaceId: 11, roleId: 'workspaceOwner' }),
  ],
  groups: [{ id: 30, name: 'Design', isAllUsers: false, userIds: [member] }],
  minimalFiles: [],
};

test('people: who belongs to the organization, and who owns something and must stay', () => {
  const shown = peopleOf(volume).map(({ fullname, isMember, isOwner, groups, workspaces, lists }) => [
    fullname,
    { isMember, isOwner },
    groups.map(({ name }) => name),
    [...workspaces, ...lists].map(({ name }) => name),
  ]);
  expect(shown).toEqual([
    ['Mia', { isMember: true, isOwner: false }, ['Design'], []],
    ['Otto', { isMember: false, isOwner: true }, [], ['Empty', 'Deals']],
    ['Gil', { isMember: false, isOwner: false }, [], ['Sales', 'Leads']],
  ]);
});

test("folders: whoever reaches one or a list in it is named once, and a stranger's folder with its owner", () => {
  expect(foldersOf(volume, member)).toEqual([
    {
      id: 10,
      name: 'Sales',
      lists: ['Leads', 'Deals'],
      members: ['Gil', 'Otto', undefined],
      groups: volume.groups,
    },
    { id: 11, name: 'Empty - Otto', lists: [], members: ['Otto'], groups: [] },
  ]);
});
