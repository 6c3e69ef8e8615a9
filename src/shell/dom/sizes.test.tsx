import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { mount } from '@/testing/mount';
import { responsiveClass } from './responsiveClass';
import { observeSize } from './useObserveSize';

test('when the keyboard takes the room, the focused field comes back into sight', async () => {
  const { container } = await mount(
    <div voxnik-ui-scrollpane="" style="height:100vh;overflow:auto">
      <input style="display:block;margin:700px 0 400px" />
    </div>,
    'phone',
  );
  const input = container.querySelector('input')!;
  input.focus();
  await page.viewport(390, 400);
  const roomBelow = () => input.parentElement!.getBoundingClientRect().bottom - input.getBoundingClientRect().bottom;
  await expect.poll(() => Math.round(roomBelow())).toBe(50);
});

test('a responsive class follows the window from the first render', async () => {
  const Box = () => <p class={responsiveClass({ 768: 'wide', 400: 'narrow' })} />;
  const { container } = await mount(<Box />, 'tablet');
  const shown = () => container.firstElementChild!.className;
  expect(shown()).toBe('wide');
  await page.viewport(500, 800);
  await expect.poll(shown).toBe('narrow');
  await page.viewport(390, 800);
  await expect.poll(shown).toBe('');
});

test('an observed size counts padding but no border', async () => {
  const { container, scope } = await mount(
    <p style="box-sizing:content-box;width:200px;height:30px;padding:5px 10px;border:3px solid" />,
  );
  const report = vi.fn();
  scope.add(observeSize(container.firstElementChild!, report));
  await expect.poll(() => report.mock.lastCall).toEqual([{ width: 220, height: 40 }]);
});
