import { expect, test, vi } from 'vitest';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService } from '@/shell/services';
import { mount } from '@/testing/mount';
import { OpenList } from '../state/OpenList';
import type { AnyViewModule, ViewInputs } from '../viewTypes/ViewModule';
import { ShownView } from './ShownView';

const fault = new Error('broken');
function fail(): never {
  throw fault;
}

async function show(module: AnyViewModule) {
  CollectionService.provide(() => new OpenList());
  const onFailure = vi.fn();
  const Settings = () => <aside>{CollectionService().getViewSettings()}</aside>;
  const { container } = await mount(
    <>
      page, <ShownView module={module} inputs={{ onFailure } as unknown as ViewInputs} />
      <Settings />
    </>,
  );
  return { failures: () => onFailure.mock.calls.map(([error]) => error), text: () => container.textContent };
}

test('a view and its settings share one controller; when it throws, both end and the page stays', async () => {
  const word$ = new ObservableValue('one');
  const ended = vi.fn();
  const { failures, text } = await show({
    create: (scope: Scope) => (scope.add(ended), word$),
    View: ({ controller }) => `view ${controller.getValue() || fail()}, `,
    Settings: ({ controller }) => `settings ${controller.getValue()}`,
  });
  await expect.poll(text).toBe('page, view one, settings one');
  word$.setValue('');
  await expect.poll(text).toBe('page, ');
  expect([failures(), ended.mock.calls.length]).toEqual([[fault], 1]);
});

test('a controller that throws leaves nothing of itself running', async () => {
  const ended = vi.fn();
  const { failures } = await show({ create: (scope: Scope) => (scope.add(ended), fail()), View: () => 'view' });
  expect([failures(), ended.mock.calls.length]).toEqual([[fault], 1]);
});
