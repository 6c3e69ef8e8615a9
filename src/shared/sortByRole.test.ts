import { expect, test } from 'vitest';
import { sortGroupsByRole, sortUsersByRole } from './sortByRole';

test('users go by role, name and id', () => {
  const ordered = [
    { id: 9, fullname: 'Zoe', roleId: 'listUser', access: { roleId: 'listOwner' } },
    { id: 7, fullname: 'ann', roleId: 'listUser' },
    { id: 8, fullname: 'Ann', roleId: 'listUser' },
    { id: 1, fullname: 'Bob', roleId: 'listUser' },
    { id: 3 },
    { id: 2, fullname: 'Al', roleId: 'unknown' },
  ];
  expect(sortUsersByRole(ordered.toReversed())).toEqual(ordered);
});

test('the group of all users comes first whatever its role', () => {
  const ordered = [
    { id: 3, name: 'All', isAllUsers: true },
    { id: 2, name: 'B', roleId: 'listAdmin' },
    { id: 1, name: 'A', roleId: 'listUser', isAllUsers: false },
  ];
  expect(sortGroupsByRole(ordered.toReversed())).toEqual(ordered);
});
