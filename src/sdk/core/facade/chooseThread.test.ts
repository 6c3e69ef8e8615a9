import { expect, test, vi } from 'vitest';
import { chooseThread, type ThreadCircumstances, type ThreadName } from './chooseThread';
import { memoryStorage } from './testing/connectFacade';

const desktop = { environment: 'production', isMobileApp: false, isIos: false, hasSharedWorker: true, hasWorker: true };

test.each<[Partial<ThreadCircumstances>, stored: string, ThreadName, notices: number]>([
  [{}, '', 'shared worker', 0],
  [{ isIos: true }, '', 'shared worker', 0],
  [{ environment: 'development' }, '', 'web worker', 0],
  [{ isMobileApp: true }, '', 'web worker', 0],
  [{ isMobileApp: true, isIos: true, environment: 'development' }, '', 'main thread', 0],
  [{ environment: 'development' }, 'shared worker', 'shared worker', 0],
  [{}, 'nonsense', 'web worker', 0],
  [{ hasSharedWorker: false }, 'shared worker', 'web worker', 1],
  [{ hasSharedWorker: false, hasWorker: false }, '', 'main thread', 2],
])('%j with the stored choice "%s" runs on the %s', (circumstances, stored, thread, notices) => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  const storage = memoryStorage({ 'voxnik-sdk-thread': stored });
  expect(chooseThread({ ...desktop, storage, ...circumstances })).toBe(thread);
  expect(info).toHaveBeenCalledTimes(notices);
  info.mockRestore();
});
