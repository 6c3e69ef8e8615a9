import { expect, onTestFinished, test, vi } from 'vitest';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { Access, OrganizationGroup } from '@/shared/records/access';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { followMembers } from './followMembers';

const heldBy = (...userIds: number[]) => userIds.map(userId => ({ userId, roleId: 'listUser' }) as Access);
const listen = () => vi.fn((_callback: (value: unknown) => void) => () => {});

/** Whom a device knows, and a source whose accesses a test lets come. */
function follow(people: { id: number; fullname: string }[], groups: Partial<OrganizationGroup>[] = []) {
  const [subscribe, onConnectionChanged, onGroupsChanged] = [listen(), listen(), listen()];
  VoxnikStore.provide(
    () =>
      ({
        users: () => ({ load: async () => people, subscribe: listen() }),
        groups: () => ({
          load: async () => groups,
          loadByIds: async (ids: number[]) => groups.filter(({ id }) => ids.includes(id!)),
          subscribe: onGroupsChanged,
        }),
        onConnectionChanged,
      }) as unknown as Voxnik,
  );
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const load = vi.fn<() => Promise<Access[]>>().mockRejectedValue(new Error('offline'));
  const members = followMembers(scope, { load, subscribe: subscribe as never });
  return {
    load,
    members,
    publish: (accesses: Access[]) => subscribe.mock.lastCall![0](accesses),
    connect: () => onConnectionChanged.mock.calls.forEach(([callback]) => callback({ onLine: true })),
    changeGroups: () => onGroupsChanged.mock.lastCall![0](groups),
  };
}

const people = ['Ann', 'Bob', 'Cy'].map((fullname, index) => ({ id: index + 1, fullname }));

test('a late answer brings no removed member back, a failed one takes none away, and a break is made up for', async () => {
  const { load, members, publish, connect } = follow(people);
  const shown = () => members.users$.getValue()?.map(({ id }) => id);

  await expect.poll(() => members.error$.getValue()).toBeTruthy();
  expect(shown()).toBeUndefined();

  load.mockReturnValueOnce(new Promise(resolve => setTimeout(resolve, 0, heldBy(1, 2))));
  const late = members.load();
  publish(heldBy(1));
  await late;
  expect(shown()).toEqual([1]);

  await members.load();
  expect(shown()).toEqual([1]);

  load.mockResolvedValueOnce(heldBy(3, 1));
  connect();
  await expect.poll(shown).toEqual([1, 3]);
});

test('a group stands behind that of all users, and brings its people for as long as they are in it', async () => {
  const group = (id: number, name: string, userIds: number[]) => ({ id, name, userIds, subgroupIds: [] as number[] });
  const [design, inner, everybody] = [group(7, 'Design', []), group(8, 'Inner', [2]), group(9, 'Z', [1])];
  design.subgroupIds.push(inner.id);
  const { members, publish, changeGroups } = follow(people, [design, inner, { ...everybody, isAllUsers: true }]);
  const shown = () => [
    members.users$.getValue()?.map(({ fullname, access }) => `${fullname} ${access.groupId ?? 'alone'}`),
    members.groups$.getValue().map(({ name }) => name),
  ];
  const ofGroups = [7, 9].map(groupId => ({ groupId, roleId: 'listAdmin' }) as Access);

  publish([...ofGroups, ...heldBy(1)]);
  await expect.poll(shown).toEqual([
    ['Bob 7', 'Ann alone'],
    ['Z', 'Design'],
  ]);
  inner.userIds = [3];
  changeGroups();
  await expect.poll(() => shown()[0]).toEqual(['Cy 7', 'Ann alone']);
});
