import { afterEach, expect, test, vi } from 'vitest';
import { loader, loaderHooks } from './loader';

afterEach(() => vi.restoreAllMocks());

test('a failure is reported, unless nobody asked, and the next call tries again', async () => {
  const onFailure = vi.spyOn(loaderHooks, 'onFailure').mockReturnValue();
  const fetchCode = vi.fn<() => Promise<string>>().mockRejectedValue(new Error('offline'));
  const load = loader(fetchCode);

  await expect(load.quietly()).rejects.toThrow('offline');
  expect(onFailure).not.toHaveBeenCalled();
  await expect(load()).rejects.toThrow('offline');
  expect(onFailure).toHaveBeenCalledOnce();

  fetchCode.mockClear().mockResolvedValue('code');
  expect(await Promise.all([load(), load()])).toEqual(['code', 'code']);
  expect(fetchCode).toHaveBeenCalledOnce();
});

test('a fetch that was cut off while the server answers is repeated, and not reported', async () => {
  const onFailure = vi.spyOn(loaderHooks, 'onFailure');
  vi.spyOn(loaderHooks, 'checkConnection').mockResolvedValue(true);
  const fetchCode = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(new Error('cut off'))
    .mockResolvedValue('code');
  expect(await loader(fetchCode)()).toBe('code');
  expect(onFailure).not.toHaveBeenCalled();
});
