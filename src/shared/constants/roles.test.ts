/*
 * Checks single grants, the ranking of roles within a scope and that no permission is left without
 * an owner.
 */
import { expect, test } from 'vitest';
import { permissions } from './permissions';
import { roleGrants, roles, rolesOfScope, roleScopes, type PermissionName } from './roles';

// 'constructor' is a property that every plain object inherits; the row makes sure that only the
// table's own keys count as roles.
test.each<[string | null, PermissionName, boolean]>([
  ['readOnlyListUser', 'updateListViews', true],
  ['readOnlyListUser', 'createListActivities', false],
  ['commentOnlyWorkspaceUser', 'createListActivities', true],
  ['commentOnlyWorkspaceUser', 'createWorkspaceActivities', false],
  ['listUser', 'createListAccesses', false],
  ['listAdmin', 'deprecateList', false],
  ['workspaceOwner', 'updateList', true],
  ['workspaceOwner', 'deleteList', false],
  ['organizationOwner', 'getList', false],
  ['oauthClientOwner', 'getList', false],
  ['constructor', 'getList', false],
  ['', 'getList', false],
  [null, 'getList', false],
])('%s may %s: %s', (roleId, permission, isGranted) => {
  expect(roleGrants(roleId, permission)).toBe(isGranted);
});

test.each(Object.values(roleScopes))('a higher %s role holds all rights of the next lower one', scope => {
  const ranked = rolesOfScope(scope);
  expect(ranked).toEqual(ranked.toSorted((a, b) => a.sortOrder - b.sortOrder));
  // `slice(1)` shifts the positions by one, so `ranked[index]` is the role just above `lower`. A
  // scope with a single role has nothing to compare.
  ranked.slice(1).forEach((lower, index) => {
    expect(ranked[index]!.permissions).toEqual(expect.arrayContaining([...lower.permissions]));
  });
});

// All three owners are needed: `deleteList`, for one, is held by the list owner but not by the
// workspace owner. Sets remove the permissions that both hold.
test('every permission is within reach of an owner', () => {
  const owned = [roles.listOwner, roles.workspaceOwner, roles.organizationOwner].flatMap(role => role.permissions);
  expect(new Set(owned)).toEqual(new Set(Object.values(permissions)));
});
