import { createRef } from 'preact';
import { expect, test, vi } from 'vitest';
import { eventBus } from '@/shared/eventBus';
import { mount } from '@/testing/mount';
import { pointIn, realPointer } from '@/testing/realPointer';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { SwipeButton, VoxnikUiSwipeMenu, type VoxnikUiSwipeMenuApi } from './VoxnikUiSwipeMenu';

const el = (id: string) => document.getElementById(id)!;
const offsetOf = (id: string) => Math.round(el(id).getBoundingClientRect().left);
const OPEN = -132;

async function mountRows(kind: 'phone' | 'desktop' = 'phone') {
  const [onOpen, onArchive, api] = [vi.fn(), vi.fn(), createRef<VoxnikUiSwipeMenuApi>()];
  const draw = (ids: string[]) =>
    ids.map(id => (
      <VoxnikUiListRow key={id} id={id} title={id} onClick={onOpen}>
        <VoxnikUiSwipeMenu
          apiRef={id === 'a' ? api : undefined}
          right={
            <>
              <SwipeButton icon="vx vx-move" label="Move" kind="action" />
              <SwipeButton id={`archive-${id}`} icon="vx vx-archive" label="Archive" onClick={onArchive} />
            </>
          }
        />
      </VoxnikUiListRow>
    ));
  const { rerender } = await mount(draw(['a', 'b']), kind);
  const finger = realPointer('finger');
  async function swipe(id: string, x: number, y = 0) {
    await finger.down({ x: 200, y: pointIn(el(id)).y });
    await finger.moveBy(x, y);
    await finger.up();
  }
  async function open(id: string) {
    await swipe(id, -100);
    await expect.poll(() => offsetOf(id)).toBe(OPEN);
  }
  return { onOpen, onArchive, api, finger, swipe, open, show: (ids: string[]) => rerender(draw(ids)) };
}

test('a long swipe locks the buttons open; a tap on one does its work and closes them', async () => {
  const { open, finger, onArchive, onOpen, api } = await mountRows();
  await open('a');
  const finished = api.current!.onSlidingFinished().then(() => offsetOf('a'));
  await finger.tap(el('archive-a'));
  expect(await finished).toBe(0);
  expect([onArchive.mock.calls.length, onOpen.mock.calls.length]).toEqual([1, 0]);
  expect(el('archive-a').checkVisibility()).toBe(false);
});

test.each([
  ['too short', -80, 0],
  ['towards a side without a menu', 120, 0],
  ['mostly down', -120, 150],
])('a swipe that is %s leaves the row closed and unopened', async (_, x, y) => {
  const { swipe, onOpen, api } = await mountRows();
  await swipe('a', x, y);
  await api.current!.onSlidingFinished();
  expect([offsetOf('a'), onOpen.mock.calls]).toEqual([0, []]);
});

test('an open menu closes at a touch elsewhere or a drag, and blocks nothing once its row is gone', async () => {
  const { open, swipe, show, api } = await mountRows();
  await open('a');
  await swipe('b', -120);
  await api.current!.onSlidingFinished();
  expect([offsetOf('a'), offsetOf('b')]).toEqual([0, 0]);

  await open('a');
  eventBus.emit('voxnik-ui-drag-and-drop.drag', 'any');
  await api.current!.onSlidingFinished();

  await open('a');
  show(['b']);
  await open('b');
});

test.each(['a', 'b'])('the tap on row %s that closes a menu opens nothing, but the next one does', async id => {
  const { open, finger, onOpen, api } = await mountRows();
  await open('a');
  await finger.tap(el(id));
  await api.current!.onSlidingFinished();
  expect(onOpen).not.toHaveBeenCalled();
  await finger.tap(el(id));
  await expect.poll(() => onOpen.mock.calls.length).toBe(1);
});

test('a desktop has no swipe menu', async () => {
  await mountRows('desktop');
  expect(document.querySelector('.voxnik-ui-swipe-menu, [swipeable]')).toBeNull();
});
