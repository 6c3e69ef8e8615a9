import { expect, test, vi } from 'vitest';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { mount } from '@/testing/mount';
import { loader, loaderHooks } from '../loader';
import { VoxnikStore } from '../services';
import { lazyComponent } from './lazyComponent';

test('a part whose code was cut off appears when the server is back, and nobody is bothered', async () => {
  const changes = ChangeCallbackMixin<{ onLine: boolean }>();
  VoxnikStore.provide(() => ({ checkConnection: async () => false, onConnectionChanged: changes.onChange }) as never);
  const onFailure = vi.spyOn(loaderHooks, 'onFailure');
  const fetchCode = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(new TypeError('Failed to fetch'))
    .mockResolvedValue('Notes');
  const Part = lazyComponent(loader(fetchCode), words => () => <p>{words}</p>);

  const { container } = await mount(<Part />);
  await expect.poll(() => fetchCode).toHaveBeenCalledOnce();
  changes.triggerChange({ onLine: false });
  expect(container.textContent).toBe('');
  await expect.poll(() => changes.triggerChange({ onLine: true }) && container.textContent).toBe('Notes');
  expect(onFailure).not.toHaveBeenCalled();
});
