import { expect, test, vi } from 'vitest';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { findStoredUser } from './findStoredUser';

vi.mock('@/platform/url/openInApp', () => ({ isOpenedByOtherApp: () => true }));

test('a window that the other app opens starts without waiting for a server that is known to be silent', async () => {
  const user = { id: 1 };
  const voxnik = {
    isOnline: () => false,
    accessToken: () => ({ load: async () => 'token' }),
    currentUser: () => ({ load: async () => user }),
  };
  VoxnikStore.provide(() => voxnik as never);
  ApiRestClient.provide(() => () => new Promise<never>(() => {}));
  expect(await findStoredUser()).toBe(user);
});
