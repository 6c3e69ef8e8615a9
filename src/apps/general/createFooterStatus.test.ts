import { expect, onTestFinished, test, vi } from 'vitest';
import { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createFooterStatus } from './createFooterStatus';

test('a list is named only once its synchronization has lasted a second, and two taps check the connection once', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let publish = (_status: object) => {};
  const checkConnection = vi.fn(async () => true);
  const voxnik = {
    getConnection: () => ({ onLine: false, status: -1 }),
    onConnectionChanged: () => () => {},
    onSyncStatusChanged: (listener: typeof publish) => ((publish = listener), () => {}),
    getSyncStatus: async () => ({ inProgress: false }),
    checkConnection,
  };
  VoxnikStore.provide(() => voxnik as never);
  WorkspacesAndListsLiveCache.provide(
    () => ({ peekList: ({ id }: { id: number }) => ({ name: `List ${id}` }) }) as never,
  );
  const status = createFooterStatus(new Scope());

  async function nameAfter(next: object, time: number) {
    publish(next);
    await vi.advanceTimersByTimeAsync(time);
    return status.nameOfCurrentlySynchedList$.getValue();
  }
  expect(await nameAfter({ inProgress: true, current: 1 }, 900)).toBeUndefined();
  expect(await nameAfter({ inProgress: false }, 0)).toBeUndefined();
  expect(await nameAfter({ inProgress: true, current: 2 }, 900)).toBeUndefined();
  expect(await nameAfter({ inProgress: true, current: 3 }, 100)).toBe('List 3');
  expect(await nameAfter({ inProgress: false }, 0)).toBeUndefined();

  await Promise.all([status.checkConnection(), status.checkConnection()]);
  expect(checkConnection).toHaveBeenCalledOnce();
});
