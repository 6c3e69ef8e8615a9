import { createRef } from 'preact';
import { useRef } from 'preact/hooks';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { frames, realPointer } from '@/testing/realPointer';
import { useDragScrollable } from './useDragScrollable';
import { VirtualList, type VirtualListApi } from './VirtualList';
import { VoxnikUiScrollpane } from './VoxnikUiScrollpane';

const el = (id: string | number) => document.getElementById(String(id))!;
const boxOf = (id: string | number) => el(id).getBoundingClientRect();
const numbers = (count: number, first = 0) => Array.from({ length: count }, (_, at) => first + at);
const heightOf = (row: number) => 30 + ((row * 7) % 5) * 12;

async function mountList(initial: number[], options?: { rowCount?: number; reusesRows?: boolean }) {
  const api = createRef<VirtualListApi>();
  const onViewportChange = vi.fn();
  const drawRow = vi.fn((row: number) => (
    <div id={String(row)} tabIndex={0} style={{ height: `${heightOf(row)}px` }} />
  ));
  let reads = 0;
  const draw = (rows: number[]) => (
    <VirtualList
      id="pane"
      style="height:400px"
      rows={{ length: rows.length, at: index => (reads++, rows[index]) }}
      {...{ ...options, onViewportChange }}
      keyOf={Number}
      rowHeight={30}
      apiRef={api}
    >
      {drawRow}
    </VirtualList>
  );
  const { rerender } = await mount(draw(initial));
  await frames();
  return {
    drawRow,
    onViewportChange,
    async scrollToRow(rowIndex: number, minimalMovement = false) {
      api.current!.scrollToRow({ rowIndex, minimalMovement });
      await frames();
    },
    /** Resolves with the number of rows that were read. */
    async show(rows: number[]) {
      reads = 0;
      rerender(draw(rows));
      await frames();
      return reads;
    },
  };
}

async function scrollBy(distance: number) {
  el('pane').scrollTop += distance;
  await frames();
}

test('rows of unknown height are reached exactly, and scrolling back up does not jump', async () => {
  const { scrollToRow, drawRow } = await mountList(numbers(50_000));
  await scrollToRow(30_000, true);
  expect(boxOf(30_000).bottom).toBe(400);
  await scrollToRow(10_000);
  expect(boxOf(10_000).top).toBe(0);
  await expect.poll(() => el(9975)).not.toBeNull();
  expect(boxOf(10_000).top).toBe(0);

  drawRow.mockClear();
  for (const top of [200, 400, 600]) {
    await scrollBy(-200);
    expect(boxOf(10_000).top).toBe(top);
  }
  expect(drawRow.mock.calls.length).toBeLessThan(20);

  await scrollBy(1e8);
  expect(boxOf(49_999).bottom).toBe(400);
  expect(document.querySelectorAll('[role=listitem]').length).toBeLessThan(100);
});

test('the frame of a jump draws little more than the view, and fills it', async () => {
  const { drawRow } = await mountList(numbers(50_000));
  drawRow.mockClear();
  el('pane').scrollTop = 600_000;
  await frames(1);
  expect(drawRow.mock.calls.length).toBeLessThan(20);
  for (const y of [1, 399]) expect(document.elementFromPoint(10, y)?.id).toMatch(/^\d+$/);
});

test('after a jump the old elements show the new rows, at once and in order, but never the focused one', async () => {
  const { scrollToRow } = await mountList(numbers(5000), { reusesRows: true });
  await scrollToRow(100);
  await expect.poll(() => el(130)).not.toBeNull();
  const focused = el(102);
  focused.focus();

  for (const rowIndex of [3001, 1002, 10]) {
    const before = [...document.querySelectorAll<HTMLElement>('[role=listitem] > *')];
    for (const element of before) element.style.transition = 'height 10s';
    await scrollToRow(rowIndex);
    // Elements must not move past the focused row, and above it there is no old element left to reuse.
    expect(before.includes(el(rowIndex))).toBe(rowIndex > 102);
    expect([boxOf(rowIndex).top, boxOf(rowIndex + 1).top]).toEqual([0, heightOf(rowIndex)]);
    expect([document.activeElement === focused, focused.id]).toEqual([true, '102']);
  }
});

test.each<[string, (rows: number[]) => number[], number]>([
  ['a row comes above', rows => [60_000, ...rows], 0],
  ['a page comes above', rows => [...numbers(250, 60_000), ...rows], 0],
  ['a row goes above', rows => rows.toSpliced(19_990, 1), 0],
  ['a row above moves to the end', rows => [...rows.slice(1), 0], 0],
  ['the first visible row moves to the end', rows => [...rows.toSpliced(20_000, 1), 20_000], -30],
])('when %s, the view keeps its place, at a cost that ignores the length', async (_, change, movement) => {
  const rows = numbers(50_000);
  const { scrollToRow, show } = await mountList(rows);
  await scrollToRow(20_000);
  const watched = el(20_002);
  const { top } = boxOf(20_002);
  expect(await show(change(rows))).toBeLessThan(500);
  expect([el(20_002) === watched, boxOf(20_002).top]).toEqual([true, top + movement]);
});

test('a row that grows above the view moves nothing, and the focused row survives far away', async () => {
  const { scrollToRow, show } = await mountList(numbers(5000));
  await scrollToRow(100);
  await expect.poll(() => el(95)).not.toBeNull();
  el(95).style.height = '500px';
  await frames(3);
  expect(boxOf(100).top).toBe(0);

  const focused = el(102);
  focused.focus();
  await scrollToRow(3000);
  await show(numbers(5000).toSpliced(500, 1));
  expect([document.activeElement, boxOf(3000).top]).toEqual([focused, 0]);
  await scrollToRow(102);
  expect([document.activeElement, boxOf(102).top]).toEqual([focused, 0]);
});

test('a title that is being typed keeps its caret while rows come, go and move around it', async () => {
  const { show } = await mountList(numbers(50));
  const title = el(3);
  title.contentEditable = 'plaintext-only';
  title.focus();
  await userEvent.keyboard('M');
  for (const [letter, rows] of [
    ['o', [60, 3, 1, 0, 2, 4]],
    ['o', [4, 2, 0, 60, 1, 3]],
    ['d', [3, 70, 71, 4, 2]],
  ] as const) {
    await show([...rows]);
    await userEvent.keyboard(letter);
  }
  expect(title.textContent).toBe('Mood');
});

test('rows that are not loaded take room, are asked for and fill in', async () => {
  const { scrollToRow, onViewportChange, show } = await mountList(numbers(250), { rowCount: 1000 });
  await scrollToRow(400);
  expect(onViewportChange.mock.lastCall![0].rows.partiallyVisible.firstIndex).toBe(400);
  await show(numbers(500));
  expect(boxOf(400).top).toBe(0);
});

test('a pane restores and reports its offset, pans without clicking, and resets with the route', async () => {
  const scrollTop$ = new ObservableValue(120);
  const onClick = vi.fn();
  function Pane() {
    const pane = useRef<HTMLDivElement>(null);
    useDragScrollable(pane);
    return (
      <VoxnikUiScrollpane ref={pane} id="pane" style="height:300px" scrollTop$={scrollTop$} resetOnStateChange>
        <div style="height:2000px" onClick={onClick} />
      </VoxnikUiScrollpane>
    );
  }
  await mount(<Pane />);
  const mouse = realPointer('mouse');
  for (const [distance, clicks] of [
    [50, 0],
    [3, 1],
  ] as const) {
    await mouse.down(el('pane'));
    await mouse.moveBy(0, -distance);
    await mouse.up();
    expect(onClick).toHaveBeenCalledTimes(clicks);
  }
  expect(scrollTop$.getValue()).toBeCloseTo(173, -0.5);
  eventBus.emit('voxnik-route-changed');
  expect(el('pane').scrollTop).toBe(0);
});
