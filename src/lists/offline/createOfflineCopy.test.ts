import { expect, test } from 'vitest';
import type { SyncStatus } from '@/sdk/core/protocol/events';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createOfflineCopy } from './createOfflineCopy';

const idle: SyncStatus = { inProgress: false, todo: [], done: [], failed: [] };

test('a failure stands until this very list has been synchronized, however fast the reports follow each other', async () => {
  let announce: (status: SyncStatus) => void;
  const voxnik = {
    getSyncStatus: async () => idle,
    onSyncStatusChanged(listener: typeof announce) {
      announce = listener;
      return () => {};
    },
    triggerListSynchronization: () => Promise.reject(new Error('The server is in trouble.')),
    isListAvailableOffline: async () => true,
    getListSynchronization: async () => ({ last_completed_at: null }),
  };
  VoxnikStore.provide(() => voxnik as never);
  const { state$, triggerSync } = createOfflineCopy(new Scope(), 7);
  const after = (...reports: Partial<SyncStatus>[]) => {
    for (const report of reports) announce({ ...idle, ...report });
    return expect.poll(() => state$.getValue());
  };

  await after({ failed: [7] }, { done: [8] }).toMatchObject({ hasFailed: true, isSynchronizing: false });
  await after({ inProgress: true, current: 7 }).toMatchObject({ hasFailed: true, isSynchronizing: true });
  await after({ done: [7] }, { current: 8 }).toMatchObject({ hasFailed: false, isSynchronizing: false });

  await triggerSync();
  expect(state$.getValue()).toMatchObject({ hasFailed: true });
});
