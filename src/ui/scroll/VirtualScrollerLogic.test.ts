import { expect, test, vi } from 'vitest';
import { seededRandom } from '@/shared/testing/seededRandom';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AxisSizes } from './AxisSizes';
import { getTransformFollowX, getTransformFollowXY, getTransformFollowY } from './scrollGeometry';
import { VirtualScrollerLogic, type VirtualScrollerInput } from './VirtualScrollerLogic';

const of = <T>(value: T) => new ObservableValue(value);

/** Rows and columns of 10 px in a view of 30 px. */
function scroller(rowCount: number, more: Partial<VirtualScrollerInput> = {}) {
  const rowCount$ = of(rowCount);
  const sizes = { viewportWidth$: of(30), viewportHeight$: of(30), columnWidth$: of(10), rowHeight$: of(10) };
  return { rowCount$, ...VirtualScrollerLogic(new Scope(), { ...sizes, columnCount$: of(8), rowCount$, ...more }) };
}

test.each([
  [0, 0, {}, [0, -1, 0]],
  [2, 0, {}, [0, 1, 0]],
  [100, 15, {}, [1, 5, 10]],
  [100, 500, { preRenderRows: 5 }, [45, 58, 450]],
  [100, 270, { preRenderRowsChunkSize: 30 }, [0, 30, 0]],
  [100, 310, { preRenderRowsChunkSize: 30 }, [30, 60, 300]],
  [100, 9999, { preRenderRows: 5 }, [92, 99, 920]],
])('%i rows at offset %i with %o draw first, last and from %o', (count, top, options, expected) => {
  const s = scroller(count, options);
  s.scrollTop$.setValue(top);
  const values = [s.firstRenderedRowIndex$, s.lastRenderedRowIndex$, s.canvasOffsetTop$];
  expect(values.map(value$ => value$.getValue())).toEqual(expected);
});

test('offsets stay in range, and only a different viewport is published', () => {
  const s = scroller(100);
  s.scrollTop$.setValue(-50);
  expect(s.scrollTop$.getValue()).toBe(0);
  s.scrollTop$.setValue(505);
  s.scrollLeft$.setValue(15);
  const observer = vi.fn();
  s.viewport$.onChange(observer);
  s.scrollTop$.setValue(506);
  expect(observer).not.toHaveBeenCalled();

  s.rowCount$.setValue(10);
  expect(s.scrollTop$.getValue()).toBe(70);
  expect(s.viewport$.getValue()).toMatchObject({
    rows: { partiallyVisible: { firstIndex: 7, lastIndex: 9 } },
    columns: {
      partiallyVisible: { firstIndex: 1, lastIndex: 4, total: 4 },
      completelyVisible: { firstIndex: 2, lastIndex: 3, total: 2 },
    },
  });
});

test('uneven rows, some of them never measured, agree with plain counting', () => {
  const random = seededRandom(7);
  const plain = Array.from({ length: 300 }, () => 10);
  const heights = new AxisSizes();
  const rowHeights$ = of<AxisSizes | null>(heights);
  const s = scroller(plain.length, { rowHeights$ });
  const top = (index: number) => plain.slice(0, index).reduce((sum, height) => sum + height, 0);

  for (let round = 0; round < 500; round++) {
    const index = random.below(250);
    heights.set(index, (plain[index] = 1 + random.below(25)));
    rowHeights$.setValue(heights);
    s.scrollTop$.setValue(random.below(top(300)));
    const [start, end] = [s.scrollTop$.getValue(), s.scrollTop$.getValue() + 30];

    expect(s.canvasHeight$.getValue()).toBe(top(300));
    expect(s.viewport$.getValue().rows).toMatchObject({
      partiallyVisible: {
        firstIndex: plain.findIndex((_, row) => top(row + 1) > start),
        lastIndex: plain.findLastIndex((_, row) => top(row) < end),
      },
      completelyVisible: {
        firstIndex: plain.findIndex((_, row) => top(row) >= start),
        lastIndex: plain.findLastIndex((_, row) => top(row + 1) <= end),
      },
    });
  }
});

test.each([
  [11, true, 100],
  [5, true, 50],
  [20, true, 180],
  [99, false, 990],
])('at offset 100, row %i (minimal movement: %s) is shown from %i', (rowIndex, minimalMovement, expected) => {
  const s = scroller(100);
  s.scrollTop$.setValue(100);
  expect(s.getScrollTopForRow({ rowIndex, minimalMovement })).toBe(expected);
});

test('layers follow one axis or both', () => {
  const cell = { scrollLeft: 10, scrollTop: 4, columnIndex: 2, columnWidth: 100, rowIndex: 3, rowHeight: 38 };
  expect([getTransformFollowXY, getTransformFollowX, getTransformFollowY].map(transform => transform(cell))).toEqual([
    'translate(190px,110px)',
    'translate(190px,114px)',
    'translate(200px,110px)',
  ]);
});
