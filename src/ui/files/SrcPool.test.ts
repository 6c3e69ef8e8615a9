import { expect, onTestFinished, test, vi } from 'vitest';
import { SrcPool, type SrcRequest } from './SrcPool';

const settle = () => new Promise(resolve => setImmediate(resolve));

function setUp() {
  const revoke = vi.spyOn(URL, 'revokeObjectURL').mockImplementation(() => {});
  onTestFinished(() => revoke.mockRestore());
  const fetches: { src: string; succeed(): void; fail(): void }[] = [];
  const pool = new SrcPool(
    src => new Promise((resolve, fail) => fetches.push({ src, succeed: () => resolve(`blob:${src}`), fail })),
  );
  function ask(src: string, options?: Partial<SrcRequest>) {
    const use = new AbortController();
    return { url: pool.load({ src, ...options, signal: use.signal }).catch(() => 'failed'), leave: () => use.abort() };
  }
  return { pool, fetches, ask, revoked: () => settle().then(() => revoke.mock.calls.flat()) };
}

test('ten load at once; the others follow by priority, as long as somebody wants them', async () => {
  const { fetches, ask } = setUp();
  for (let index = 0; index < 10; index++) ask(`running ${index}`);
  ask('unwanted').leave();
  const [first, second] = [ask('shared'), ask('shared')];
  ask('last');
  ask('urgent', { priority: 1 });
  first.leave();
  await settle();
  expect(fetches).toHaveLength(10);

  for (const running of fetches.slice()) running.fail();
  await settle();
  expect(fetches.slice(10).map(({ src }) => src)).toEqual(['urgent', 'shared', 'last']);
  fetches[11]!.succeed();
  expect([await first.url, await second.url]).toEqual(['failed', 'blob:shared']);
});

test('a failure is not kept; a result is, until the pool is cleared', async () => {
  const { pool, fetches, ask, revoked } = setUp();
  const failing = ask('a', { cacheResult: true });
  fetches[0]!.fail();
  await failing.url;

  const kept = ask('a', { cacheResult: true });
  fetches[1]!.succeed();
  await kept.url;
  kept.leave();
  const shown = ask('a');
  expect(await shown.url).toBe('blob:a');
  expect(fetches).toHaveLength(2);

  pool.clear();
  expect(await revoked()).toEqual([]);
  shown.leave();
  expect(await revoked()).toEqual(['blob:a']);
  ask('a');
  expect(fetches).toHaveLength(3);
});

test('results are released with their last user, and kept ones when too many lie unused', async () => {
  const { fetches, ask, revoked } = setUp();
  for (let index = 0; index < 102; index++) {
    const use = ask(String(index), { cacheResult: index !== 50 });
    await settle();
    fetches[index]!.succeed();
    await use.url;
    use.leave();
  }
  expect(await revoked()).toEqual(['blob:50', 'blob:0']);
});
