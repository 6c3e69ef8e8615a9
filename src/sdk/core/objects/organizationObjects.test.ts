import { expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { scriptedFacade } from '../facade/testing/scriptedFacade';

test("an organization's groups carry their role, and changes that come together reload them once", async () => {
  const groups = [
    { id: 1, name: 'Sales', userIds: [7] },
    { id: 2, name: 'Of another organization', userIds: [7] },
    { id: 3, name: 'Everybody', userIds: [], isAllUsers: true },
  ];
  const accesses = [1, 3].map(groupId => ({ groupId, organizationId: 4, roleId: 'organizationUser' }));
  const { voxnik, publish, roundTrip } = await scriptedFacade({
    loaders: { GROUPS: { load: () => groups }, ACCESSES_PER_ORGANIZATION: { load: () => accesses } },
  });
  const heard = vi.fn();
  voxnik.organizationGroups({ organizationId: 4 }).subscribe(heard);

  await Promise.all([
    publish('GROUPS', {}, { changes: {} }),
    publish('ACCESSES_PER_ORGANIZATION', { organizationId: 4 }),
  ]);
  await expect.poll(() => heard).toHaveBeenCalled();
  await roundTrip();
  expect(heard.mock.calls).toMatchObject([[[{ id: 3 }, { id: 1, roleId: 'organizationUser' }]]]);
  expect(await voxnik.organizationUser({ id: 7, organizationId: 4 }).loadGroups()).toMatchObject([{ id: 1 }]);
  await expect(voxnik.organizationGroup({ id: 2, organizationId: 4 }).load()).rejects.toBe(VoxnikErrorCodes.NOT_FOUND);
});
