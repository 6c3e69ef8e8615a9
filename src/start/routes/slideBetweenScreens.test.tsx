import { expect, onTestFinished, test } from 'vitest';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { MobileStateTransitionService, RouterService } from '@/shell/services';
import { mount } from '@/testing/mount';
import { slideBetweenScreens } from './slideBetweenScreens';

test.each([
  ['phone', 'index', 'list.entry', 'slide-out-to-the-left'],
  ['phone', 'userToday', 'index', 'slide-out-to-the-right'],
  ['phone', 'list', 'userToday', undefined],
  ['tablet', 'index', 'list', undefined],
] as const)('on a %s, from %s to %s: %s', async (device, from, to, slide) => {
  const { container } = await mount(
    <div class="voxnik-mobile-transition-container">
      <div voxnik-ui-scrollpane="" style="height:100px;overflow:auto">
        <div style="height:900px" />
      </div>
    </div>,
    device,
  );
  container.querySelector('[voxnik-ui-scrollpane]')!.scrollTop = 300;
  const route$ = new ObservableValue<{ name: string }>({ name: from });
  RouterService.provide(() => ({ route$ }) as never);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  slideBetweenScreens(scope);

  route$.setValue({ name: to });
  const still = container.querySelector('.voxnik-mobile-transition-container--clone');
  expect(still?.className.match(/slide-.*/)?.[0]).toBe(slide);
  expect(still?.firstElementChild!.scrollTop).toBe(slide && 300);
  expect(MobileStateTransitionService().inProgress$.getValue()).toBe(!!slide);

  await expect.poll(() => MobileStateTransitionService().inProgress$.getValue()).toBe(false);
  expect([...container.children].map(screen => screen.className)).toEqual(['voxnik-mobile-transition-container']);
});
