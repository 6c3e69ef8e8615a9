import { expect, test, vi } from 'vitest';
import { startVoxnik } from './startVoxnik';
import { memoryStorage, testBuildConstants } from './testing/connectFacade';

// Nothing listens there. The shared worker outlives this file, and with the address of the runner's server it would
// keep the next file from starting.
const globals = { ...testBuildConstants, serverUrl: 'http://127.0.0.1:9' };

test.each(['shared worker', 'web worker', 'main thread'])('the real host starts and answers: %s', async thread => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  info.mockClear();
  const voxnik = startVoxnik({ globals, storage: memoryStorage({ 'voxnik-sdk-thread': thread }), isIos: false });

  expect(await voxnik.isIndexedDBSupported()).toBe(true);
  expect(info.mock.calls).toEqual([[`Using ${thread}`]]);
});
