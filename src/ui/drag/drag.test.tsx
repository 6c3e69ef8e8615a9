import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { eventBus } from '@/shared/eventBus';
import { isExclusiveKeyListenerAccessRequested } from '@/shell/input/keyListenerStack';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { frames, pointIn, realPointer } from '@/testing/realPointer';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VirtualList } from '../scroll/VirtualList';
import { VoxnikUiScrollpane } from '../scroll/VoxnikUiScrollpane';
import type { DragGroup } from './DragGroup';
import type { DragOptions } from './dragTypes';
import { useDragContainer } from './useDragContainer';
import { useDragGroup } from './useDragGroup';

type Options = Partial<DragOptions<string, string>>;

const el = (id: string) => document.getElementById(id)!;
const mirror = () => document.querySelector('.gu-mirror');
const shown = () =>
  [...document.querySelectorAll('section[id]')]
    .map(folder => `${folder.id}:${[...folder.querySelectorAll('[list-item][id]')].map(({ id }) => id).join('')}`)
    .join(' ');

/** Folders that move by their headers, with lists that move among them. The state follows a drop late. */
async function mountFolders(options: Options = {}, kind?: 'phone') {
  const order$ = new ObservableValue(['A', 'B', 'C']);
  const lists$ = new ObservableValue<Record<string, readonly string[]>>({ A: ['a', 'b', 'c'], B: ['d'], C: [] });
  const [onClick, onDrop] = [vi.fn(), vi.fn()];

  function Lists({ group, id }: { group: DragGroup<string, string>; id: string }) {
    const zone = useDragContainer(group, { id, items: Object.freeze(lists$.getValue()[id]!) });
    return (
      <div ref={zone.ref} id={`in-${id}`} style="min-height:40px">
        {zone.map(list => (
          <VoxnikUiListRow key={list} id={list} title={list} onClick={onClick} {...zone.item(list)} />
        ))}
      </div>
    );
  }

  function Folders() {
    const folders = useDragGroup<string>({
      name: 'folder',
      keyOf: String,
      hasHandles: true,
      onDrop: ({ getOrder }) => order$.setValue(getOrder()),
    });
    const lists = useDragGroup<string, string>({
      name: 'list',
      keyOf: String,
      async onDrop({ item, source, target, previous, getOrder }) {
        const order = getOrder();
        await onDrop(`${item} to ${target} after ${previous}`);
        const all = lists$.getValue();
        lists$.setValue({ ...all, [source]: all[source]!.filter(other => other !== item), [target]: order });
      },
      ...options,
    });
    const zone = useDragContainer(folders, { id: undefined, items: order$.getValue() });
    return (
      <VoxnikUiScrollpane id="pane" style="width:300px;height:600px;margin-top:100px;padding-top:60px">
        <div ref={zone.ref} style="height:2000px">
          {zone.map(id => (
            <section key={id} id={id} {...zone.item(id)}>
              <h2 id={`head-${id}`} {...folders.handle}>
                {id}
              </h2>
              <Lists group={lists} id={id} />
            </section>
          ))}
        </div>
      </VoxnikUiScrollpane>
    );
  }

  const { unmount } = await mount(
    <>
      <Folders />
      <p id="bin" style="position:fixed;top:200px;left:320px;width:60px;height:60px" />
    </>,
    kind,
  );
  return { lists$, onClick, onDrop, unmount };
}

test('a list moves into another folder, and keeps its new place while that is being saved', async () => {
  const { onDrop, onClick, lists$ } = await mountFolders();
  let finishSaving = () => {};
  onDrop.mockReturnValue(new Promise<void>(resolve => (finishSaving = resolve)));
  const mouse = realPointer('mouse');
  await mouse.down(el('a'));
  await mouse.moveTo(el('in-C'), 1);
  expect(shown()).toBe('A:bc B:d C:a');
  expect([el('a').matches('.gu-transit'), mirror()?.textContent]).toEqual([true, 'a']);
  expect(mirror()!.getBoundingClientRect().width).toBeCloseTo(el('a').offsetWidth * 1.015, 0);

  await mouse.up();
  expect(onDrop.mock.calls).toEqual([['a to C after undefined']]);
  expect([shown(), mirror(), el('a').matches('.gu-transit')]).toEqual(['A:bc B:d C:a', null, false]);
  finishSaving();
  await expect.poll(() => lists$.getValue()).toEqual({ A: ['b', 'c'], B: ['d'], C: ['a'] });
  expect([shown(), onClick.mock.calls]).toEqual(['A:bc B:d C:a', []]);
});

test('a folder moves by its header only, and a short press is a click', async () => {
  const { onClick } = await mountFolders();
  const mouse = realPointer('mouse');
  await mouse.down(el('in-C'));
  await mouse.moveBy(0, -100);
  expect(mirror()).toBeNull();
  await mouse.up();

  await mouse.down(el('b'));
  await mouse.moveBy(4, 0);
  await mouse.up();
  expect(onClick).toHaveBeenCalledOnce();

  await mouse.down(el('head-B'));
  await mouse.moveTo(el('head-A'));
  await mouse.up();
  expect(shown()).toBe('B:d A:abc C:');
});

type Folders = Awaited<ReturnType<typeof mountFolders>>;

test.each<[string, (folders: Folders) => unknown, string]>([
  ['Esc', () => userEvent.keyboard('{Escape}'), 'A:abc B:d C:'],
  ['a change of route', () => eventBus.emit('voxnik-route-changed'), 'A:abc B:d C:'],
  ['the removal of the item', ({ lists$ }) => lists$.setValue({ A: ['b', 'c'], B: ['d'], C: [] }), 'A:bc B:d C:'],
  ['the end of the screen', ({ unmount }) => unmount(), ''],
])('%s gives everything back', async (_, interrupt, expected) => {
  const folders = await mountFolders({ inProgressClass: 'moving' });
  const mouse = realPointer('mouse');
  await mouse.down(el('a'));
  await mouse.moveTo(el('d'));
  expect(document.body.matches('.moving')).toBe(true);
  await interrupt(folders);
  await mouse.moveBy(0, 10);
  expect([shown(), isExclusiveKeyListenerAccessRequested()]).toEqual([expected, false]);
  expect(document.querySelector('.moving, .gu-mirror, .gu-transit, .voxnik-ui-drag-in-progress')).toBeNull();
  await mouse.up();
  expect([folders.onDrop.mock.calls, folders.onClick.mock.calls]).toEqual([[], []]);
});

test('a list returns home over a folder that refuses it, and changes by others during the drag count', async () => {
  const { onDrop, lists$ } = await mountFolders({ accepts: ({ target }) => target !== 'C' });
  const mouse = realPointer('mouse');
  await mouse.down(el('a'));
  await mouse.moveTo(el('in-B'));
  expect(shown()).toMatch(/^A:bc B:/);
  lists$.setValue({ A: ['x', 'a', 'b', 'c'], B: ['d'], C: [] });
  await frames();
  await mouse.moveTo(el('in-C'), 1);
  await mouse.moveTo(el('head-C'));
  expect(shown()).toBe('A:xabc B:d C:');
  await mouse.moveTo(pointIn(el('x'), 0.5, 0.1));
  await mouse.up();
  expect([onDrop.mock.calls, shown()]).toEqual([[['a to A after undefined']], 'A:axbc B:d C:']);
});

test('a drop on a target outside reorders nothing', async () => {
  const outside = { selector: '#bin', hoverClass: 'hovered', onDrop: vi.fn(), onToggle: vi.fn() };
  const { onDrop } = await mountFolders({ outside });
  const mouse = realPointer('mouse');
  await mouse.down(el('a'));
  await mouse.moveTo(el('d'));
  await mouse.moveTo(el('bin'), 1);
  expect([el('bin').className, shown()]).toEqual(['hovered', 'A:abc B:d C:']);
  await mouse.up();
  expect(outside.onDrop.mock.calls).toEqual([['a', el('bin')]]);
  expect([outside.onToggle.mock.calls, el('bin').className, onDrop.mock.calls]).toEqual([[[true], [false]], '', []]);
});

test('the keyboard moves a list through the folders and keeps the focus', async () => {
  await mountFolders({ accepts: ({ target }) => target !== 'B' });
  el('b').querySelector('button')!.focus();
  for (const [key, expected] of [
    ['Home', 'A:bac B:d C:'],
    ['ArrowUp', 'A:bac B:d C:'],
    ['End', 'A:acb B:d C:'],
    ['ArrowDown', 'A:ac B:d C:b'],
    ['ArrowUp', 'A:acb B:d C:'],
  ]) {
    await userEvent.keyboard(`{Alt>}{${key}}{/Alt}`);
    await frames();
    expect([shown(), document.activeElement?.textContent]).toEqual([expected, 'b']);
  }
  expect(document.querySelector('[role=status]')?.textContent).toBe('Moved to position 3 of 3.');
});

test('a quick finger scrolls, a resting one drags, and lifting it opens nothing', async () => {
  const { onDrop, onClick } = await mountFolders({}, 'phone');
  const finger = realPointer('finger');
  const isLifted = (id: string) => el(id).matches('.voxnik-ui-drag-and-drop-mobile-expect-dragstart');

  await finger.down(el('b'));
  await expect.poll(() => isLifted('b')).toBe(true);
  await finger.up();

  await finger.down(el('c'));
  await expect.poll(() => isLifted('c')).toBe(true);
  await finger.moveTo(pointIn(el('a'), 0.5, 0.2));
  await finger.up();
  expect([shown(), el('pane').scrollTop, onClick.mock.calls]).toEqual(['A:cab B:d C:', 0, []]);

  await finger.down(el('d'));
  await finger.moveBy(0, -150);
  await finger.up();
  await expect.poll(() => el('pane').scrollTop).toBeGreaterThan(0);
  expect(onDrop).toHaveBeenCalledOnce();
});

test.each(['mouse', 'finger'] as const)('a %s carries a row far beyond the drawn rows of a long list', async device => {
  const items = Array.from({ length: 50_000 }, (_, index) => `r${index}`);
  const onDrop = vi.fn();
  function Long() {
    const group = useDragGroup<string>({ name: 'row', keyOf: String, onDrop });
    const zone = useDragContainer(group, { id: undefined, items });
    return (
      <VirtualList id="pane" style="height:300px" rows={zone.shown} canvasRef={zone.ref} keyOf={String} rowHeight={30}>
        {row => (
          <div id={row} style={{ height: `${30 + (Number(row.slice(1)) % 2) * 15}px` }} {...zone.item(row)}>
            {row}
          </div>
        )}
      </VirtualList>
    );
  }
  await mount(<Long />, device === 'finger' ? 'phone' : 'desktop');
  const pointer = realPointer(device);
  await pointer.down(el('r2'));
  if (device === 'finger') await expect.poll(() => el('r2').className).toContain('expect-dragstart');
  await pointer.moveTo({ x: 100, y: 500 });
  await expect.poll(() => el('pane').scrollTop).toBeGreaterThan(300);
  await pointer.moveTo({ x: 100, y: 150 });
  el('pane').scrollTop = 900_000;
  await frames(4);
  await pointer.moveBy(0, 20);

  const row = el('r2').parentElement!;
  await expect.poll(() => Math.abs(pointIn(el('r2')).y - 170)).toBeLessThan(45);
  const neighbours = { previous: row.previousElementSibling!.textContent, next: row.nextElementSibling!.textContent };
  await pointer.up();
  const [move] = onDrop.mock.calls[0]!;
  expect(move).toMatchObject({ item: 'r2', sourceIndex: 2, ...neighbours });
  expect(move.targetIndex).toBeGreaterThan(20_000);
  expect(move.getOrder()[move.targetIndex]).toBe('r2');
});
