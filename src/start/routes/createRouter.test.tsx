import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { Scope } from '@/shell/Scope';
import { Stayed } from '@/shell/Stayed';
import { mount } from '@/testing/mount';
import { createRouter, type Guard } from './createRouter';
import type { Resolve } from './State';
import { ViewSlot } from './ViewSlot';

const testAddress = location.href;
afterEach(() => history.replaceState(null, '', testAddress));

const layout: Resolve = ({ childView }) => ({
  view: (
    <section>
      <input />({childView})
    </section>
  ),
  forChildren: { owner: 'Ada' },
});
const page: Resolve<{ owner?: string }> = ({ name, inherited }) => ({ view: `${name} of ${inherited.owner}` });

const states = {
  index: { url: '/', resolve: () => ({ view: 'home' }) },
  templates: { url: '/templates', resolve: layout },
  'templates.details': { url: '/details', resolve: page },
  'templates.categories': { url: '/categories' },
  'templates.categories.template': { url: '/one', resolve: page },
  admin: { url: '/admin' },
  'admin.summary': { url: '/summary', resolve: page },
};

async function startAt(url: string) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  history.replaceState(null, '', url);
  const router = createRouter(scope, states, async () => ({ user: null }));
  router.start();
  await router.settled();
  await mount(
    <main>
      <ViewSlot view$={router.view$} />
    </main>,
  );
  return { router, shown: () => `${location.pathname}: ${document.querySelector('main')!.textContent}` };
}

test('children are drawn inside their parent, which lives on, with what it has resolved', async () => {
  const { router, shown } = await startAt('/templates/details');
  expect(shown()).toBe('/templates/details: (templates.details of Ada)');
  const input = document.querySelector('input');
  await router.go('templates.categories.template');
  await expect.poll(shown).toBe('/templates/categories/one: (templates.categories.template of Ada)');
  await router.go('templates');
  await expect.poll(shown).toBe('/templates: ()');
  expect(document.querySelector('input')).toBe(input);
});

test('a state without a resolve shows its child, and itself leads home', async () => {
  const { router, shown } = await startAt('/admin/summary');
  expect(shown()).toBe('/admin/summary: admin.summary of undefined');
  await router.go('admin');
  await expect.poll(shown).toBe('/: home');
});

test('after "stay", screen, address and history are as they were, whatever was to lead away', async () => {
  const { router, shown } = await startAt('/');
  await router.go('templates');
  await router.go('admin.summary');
  history.back();
  await expect.poll(shown).toBe('/templates: ()');
  const failed = vi.fn();
  router.onFailure(failed);
  const guard = vi.fn<Guard>(async () => 'stay' as const);
  const endGuard = router.guard(guard);

  await expect(router.go('index')).rejects.toBeInstanceOf(Stayed);
  for (const leave of [() => router.goToUrl('/templates/details'), () => history.back(), () => history.forward()]) {
    guard.mockClear();
    leave();
    await expect.poll(() => guard.mock.calls.length).toBe(1);
    await router.settled();
    expect(shown()).toBe('/templates: ()');
  }
  expect(failed).not.toHaveBeenCalled();

  endGuard();
  history.forward();
  await expect.poll(shown).toBe('/admin/summary: admin.summary of undefined');
  history.go(-2);
  await expect.poll(shown).toBe('/: home');
});

test('a guard that fails keeps the screen, and one that agrees lets the same change go on', async () => {
  const { router, shown } = await startAt('/templates');
  vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  router.guard(vi.fn<Guard>().mockRejectedValueOnce(new Error('not saved')).mockResolvedValue(undefined));
  await expect(router.go('index')).rejects.toBeInstanceOf(Stayed);
  router.goToUrl('/templates/details');
  await expect.poll(shown).toBe('/templates/details: (templates.details of Ada)');
});
