import { expect, onTestFinished, test, vi } from 'vitest';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { Access } from '@/shared/records/access';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { followMembers } from './followMembers';

const heldBy = (...userIds: number[]) => userIds.map(userId => ({ userId, roleId: 'listUser' }) as Access);

test('a late answer brings no removed member back, a failed one takes none away, and a break is made up for', async () => {
  const listen = () => vi.fn((_callback: (value: unknown) => void) => () => {});
  const [subscribe, onConnectionChanged] = [listen(), listen()];
  const users = () => ({ loadByIds: async (ids: number[]) => ids.map(id => ({ id })), subscribe: listen() });
  VoxnikStore.provide(() => ({ users, onConnectionChanged }) as unknown as Voxnik);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const load = vi.fn<() => Promise<Access[]>>().mockRejectedValue(new Error('offline'));
  const members = followMembers(scope, { load, subscribe: subscribe as never });
  const shown = () => members.users$.getValue()?.map(({ id }) => id);

  await expect.poll(() => members.error$.getValue()).toBeTruthy();
  expect(shown()).toBeUndefined();

  load.mockReturnValueOnce(new Promise(resolve => setTimeout(resolve, 0, heldBy(1, 2))));
  const late = members.load();
  subscribe.mock.lastCall![0](heldBy(1));
  await late;
  expect(shown()).toEqual([1]);

  await members.load();
  expect(shown()).toEqual([1]);

  load.mockResolvedValueOnce(heldBy(3, 1));
  onConnectionChanged.mock.lastCall![0]({ onLine: true });
  await expect.poll(shown).toEqual([1, 3]);
});
