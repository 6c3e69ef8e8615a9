import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { deviceOf, startHost } from '@/sdk/testing/startHost';
import { Scope } from '@/shell/Scope';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createOfflineStorage } from './createOfflineStorage';
import { nameOfSystem } from './nameOfSystem';

test('unsent changes are cleared only with consent, for good, and the person stays signed in', async () => {
  await loadLaterTexts();
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  onTestFinished(() => void vi.unstubAllGlobals());
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const device = deviceOf(server);
  const { voxnik, kill } = await startHost(device, ann);
  const confirmDelete = vi.fn().mockRejectedValueOnce('no');
  VoxnikStore.provide(() => voxnik);
  VoxnikConfirmService.provide(() => ({ confirmDelete }) as never);

  device.setOnline(false);
  await voxnik.checkConnection();
  await voxnik.dispatch(voxnik.currentUser().update({ fullname: 'Unsent' }));
  const storage = createOfflineStorage(new Scope(), { isSupported: true });
  await expect(storage.clear()).rejects.toBe('no');
  expect(confirmDelete.mock.lastCall![0].text).toContain('will be discarded');
  expect(await voxnik.isQueueEmpty()).toBe(false);

  await storage.clear();
  await expect.poll(() => reload.mock.calls.length).toBe(1);
  expect(await voxnik.isQueueEmpty()).toBe(true);
  kill();
  const next = await startHost(device);
  expect(await next.voxnik.currentUser().load()).toMatchObject({ fullname: 'Ann' });
});

test.each([
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X)', 'iOS 17.4'],
  ['Mozilla/5.0 (Linux; Android 14; Pixel 7)', 'Android 14'],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', 'macOS 10.15.7'],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'Linux'],
  ['curl/8', undefined],
])('%s runs on %s', (userAgent, name) => expect(nameOfSystem(userAgent)).toBe(name));
