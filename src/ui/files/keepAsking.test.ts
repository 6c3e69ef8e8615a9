import { expect, test, vi } from 'vitest';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import { VoxnikStore } from '@/shell/services';
import { keepAsking } from './keepAsking';

test('what failed is loaded at each return of the connection, until it has come or is no longer wanted', async () => {
  const { voxnik, emit } = await scriptedFacade();
  VoxnikStore.provide(() => voxnik);
  async function reconnect() {
    for (const onLine of [false, true]) await emit({ name: 'onlineStatusChanged', onLine, status: 200 });
  }
  function ask(failures: number) {
    const use = new AbortController();
    const load = vi.fn(async () => {
      if (load.mock.calls.length <= failures) throw new Error('lost');
      return 'picture';
    });
    const asker = { signal: use.signal, onLoad: vi.fn(), onError: vi.fn() };
    keepAsking(load, asker);
    return { use, ...asker };
  }

  const [wanted, unwanted] = [ask(2), ask(9)];
  await reconnect();
  unwanted.use.abort();
  for (let time = 0; time < 3; time++) await reconnect();
  expect([wanted.onError.mock.calls.length, wanted.onLoad.mock.calls]).toEqual([2, [['picture']]]);
  expect(unwanted.onError).toHaveBeenCalledTimes(2);
});
