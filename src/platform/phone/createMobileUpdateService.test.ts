import { expect, onTestFinished, test, vi } from 'vitest';
import { VoxnikStore } from '@/shell/services';
import { createMobileUpdateService } from './createMobileUpdateService';

test('a new version is installed at the start, with the database closed, and a failed one tried once', async () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  const done: string[] = [];
  VoxnikStore.provide(() => ({ closeIndexedDB: async () => done.push('close') }) as never);
  vi.stubGlobal('location', { reload: () => done.push('reload') });
  vi.spyOn(console, 'error').mockReturnValue();
  let isWaiting = false;
  const updates = createMobileUpdateService({
    updates: {
      isUpdateAvailableForInstallation: async () => isWaiting,
      fetchUpdate: async () => done.push('fetch'),
      async installUpdate() {
        done.push('install');
        throw new Error('disk full');
      },
      getVersionInfo: async () => ({}),
    },
  });
  await updates.onDeviceReady();
  expect(done.splice(0)).toEqual(['fetch']);
  isWaiting = true;
  await updates.updateOnResume();
  expect(done).toEqual([]);
  void updates.onDeviceReady();
  await expect.poll(() => done).toEqual(['close', 'install', 'reload']);
  await updates.onDeviceReady();
  expect(done).toHaveLength(3);
});
