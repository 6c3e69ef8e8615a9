import { expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { heldOperation, scriptedFacade } from '../facade/testing/scriptedFacade';
import type { PermissionQuestion } from './permissionChecks';

const accesses = [
  { resourceType: 'Workspace', resourceId: 1, roleId: 'workspaceOwner' },
  { resourceType: 'List', resourceId: 2, roleId: 'commentOnlyListUser' },
  { resourceType: 'List', resourceId: 3, roleId: 'aRoleOfTomorrow' },
];

test.each<[PermissionQuestion, boolean]>([
  [{ listId: 1, workspaceId: 1, permissions: ['updateList'] }, true],
  [{ listId: 1, permissions: ['getList'] }, false],
  [{ listId: 2, workspaceId: 1, permissions: ['updateList'] }, false],
  [{ listId: 2, permissions: ['getList', 'updateList'] }, false],
  [{ listId: 2, permissions: ['getList', 'updateList'], operator: 'or' }, true],
  [{ listId: 2, organizationId: 1, permissions: ['getList'] }, false],
  [{ listId: 2, permissions: [] }, true],
  [{ listId: 2, permissions: [], operator: 'or' }, false],
  [{ listId: 2, permissions: ['getList'], negated: true }, false],
  [{ listId: 9, permissions: ['getList'], negated: true }, true],
  [{ listId: 3, workspaceId: 1, permissions: ['getList'] }, false],
])('%j is permitted: %s', async (question, isPermitted) => {
  const { voxnik } = await scriptedFacade({ loaders: { ACCESSES: { load: () => accesses } } });
  expect(await voxnik.currentUser().hasPermissions(question)).toBe(isPermitted);
});

test('refusals carry the shared errors', async () => {
  const { voxnik } = await scriptedFacade({ loaders: { ACCESSES: { load: () => accesses } } });
  await expect(voxnik.access({ listId: 9 }).load()).rejects.toBe(VoxnikErrorCodes.NOT_FOUND);
  await expect(voxnik.currentUser().checkPermissions({ listId: 2, permissions: ['updateList'] })).rejects.toBe(
    VoxnikErrorCodes.MISSING_PERMISSIONS,
  );
});

test('a live permission tells only changes, and never an outdated answer', async () => {
  const held = heldOperation();
  const { voxnik, publish, roundTrip } = await scriptedFacade({ loaders: { ACCESSES: { load: held.run } } });
  const heard = vi.fn();
  const end = voxnik
    .currentUser()
    .hasPermissionsStream({ listId: 2, permissions: ['getList'] })
    .subscribe(heard);

  async function changeTo(answer: unknown[], meanwhile = () => {}) {
    await publish('ACCESSES', {});
    await roundTrip();
    meanwhile();
    held.calls.at(-1)!.resolve(answer);
    await roundTrip();
  }

  await changeTo([]);
  held.calls[0]!.resolve(accesses);
  await changeTo([]);
  expect(heard.mock.calls).toEqual([[false]]);
  await changeTo(accesses);
  await changeTo([], end);
  expect(heard.mock.calls).toEqual([[false], [true]]);
});

test('a token that is loaded late does not undo a sign-out', async () => {
  const held = heldOperation();
  const { voxnik, publish, roundTrip } = await scriptedFacade({ loaders: { ACCESS_TOKEN: { load: held.run } } });
  await publish('ACCESS_TOKEN', {}, { token: null });
  held.calls[0]!.resolve('old');
  await roundTrip();
  expect(voxnik.accessToken().getAuthorizationHeader()).toEqual({});

  await publish('ACCESS_TOKEN', {}, { token: 'new' });
  expect(voxnik.accessToken().getAuthorizationHeader()).toEqual({ authorization: 'Bearer new' });
});
