/*
 * Mounts a VirtualGrid of 40 columns in a 600 by 400 pane and checks which rows are drawn and
 * where cells land on the screen. `mountGrid` records the rows passed to `drawRow`, and the tests
 * act through the functions it returns, which wait for `frames` before anything is measured. Cells
 * are found by ids made of the row's value and the column's key, so a lookup still finds a row
 * after its index has changed.
 */
import { createRef, type ComponentChildren } from 'preact';
import { expect, test } from 'vitest';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { frames } from '@/testing/realPointer';
import type { CellPlace } from './placeColumns';
import { VirtualGrid, type GridCell, type VirtualGridApi } from './VirtualGrid';

interface Column {
  key: string;
  width: number;
}

const ROW = 30;
/** The first is fixed. */
const columns = Array.from({ length: 40 }, (_, at) => ({ key: `c${at}`, width: 60 + (at % 4) * 30 }));
/**
 * `numbers(998, 2)` gives 2 to 999.
 */
const numbers = (count: number, first = 0) => Array.from({ length: count }, (_, at) => first + at);
/**
 * Null when the cell is not drawn. `row` is the value, not the index: with -1 put in front, row
 * 500 has index 501.
 */
const at = (row: number, column: number) => document.getElementById(`${row} c${column}`);
const boxOf = (row: number, column: number) => at(row, column)!.getBoundingClientRect();

interface Options {
  rows: number[];
  keptCell?: GridCell;
  hasFixedFooter?: boolean;
  foreground?: ComponentChildren;
}

async function mountGrid(initial: Options) {
  const api = createRef<VirtualGridApi>();
  const marked$ = new ObservableValue(-1);
  const drawn: number[] = [];
  // Made once per mount, so `show` passes the same function again; a new one would make every
  // drawn row draw again. A row that is not loaded comes as undefined and is recorded as NaN.
  function drawRow(row = NaN) {
    drawn.push(row);
    return {
      class: marked$.getValue() === row ? 'marked' : '',
      cell: ({ key }: Column, place: CellPlace) => (
        <div key={key} id={`${row} ${key}`} {...place}>
          <input />
        </div>
      ),
    };
  }
  const draw = (props: typeof initial) => (
    <VirtualGrid
      aria-label="Numbers"
      style="width:600px;height:400px"
      columns={columns}
      fixedColumns={1}
      keyOf={Number}
      rowHeight={ROW}
      headerCell={({ key }, place) => <b key={key} id={`header ${key}`} {...place} />}
      apiRef={api}
      footer="Add"
      {...{ drawRow, ...props }}
    />
  );
  const { rerender } = await mount(draw(initial));
  await frames();
  // Both stay valid after `show`, because the grid builds this handle only once.
  const { pane, scrollTo } = api.current!;
  return {
    pane,
    marked$,
    /** The rows that were drawn meanwhile. */
    async drawnDuring(act: () => void) {
      // Emptied in place, since `drawRow` pushes into this same array.
      drawn.length = 0;
      act();
      await frames();
      return [...new Set(drawn)].toSorted((a, b) => a - b);
    },
    async scrollTo(cell: Partial<GridCell>) {
      scrollTo(cell);
      await frames();
    },
    async show(props: typeof initial) {
      rerender(draw(props));
      await frames();
    },
  };
}

test('a long grid draws what is near its view, and scrolling only what comes in', async () => {
  const grid = await mountGrid({ rows: numbers(100_000) });
  // All 100,000 rows with 40 cells each would make four million inputs.
  expect(grid.pane.querySelectorAll('input').length).toBeLessThan(250);
  // Two rows further down, two rows come in; those already there must not be drawn again.
  expect(await grid.drawnDuring(() => (grid.pane.scrollTop = 2 * ROW))).toEqual([19, 20]);
  expect(await grid.drawnDuring(() => (grid.pane.scrollLeft = 30))).toEqual([]);

  await grid.scrollTo({ rowIndex: 99_999, columnKey: 'c39' });
  const pane = grid.pane.getBoundingClientRect();
  // 39 % 4 is 3, so the last column is 60 + 3 * 30 = 150 wide. `clientWidth` leaves out a
  // scrollbar.
  expect(boxOf(99_999, 39)).toMatchObject({ right: pane.left + grid.pane.clientWidth, width: 150 });
  expect(boxOf(99_999, 39).bottom).toBeLessThanOrEqual(pane.top + grid.pane.clientHeight);
  expect(boxOf(99_999, 0).left).toBe(pane.left);
  expect(document.getElementById('header c39')!.getBoundingClientRect()).toMatchObject({
    left: boxOf(99_999, 39).left,
    top: pane.top,
  });

  // Scrolling up and to the left places the cell right beside the header and the fixed column.
  await grid.scrollTo({ rowIndex: 50, columnKey: 'c5' });
  // 60 is the width of the fixed column c0. The header is as high as a row, as no `headerHeight`
  // is given.
  expect(boxOf(50, 5)).toMatchObject({ left: pane.left + 60, top: pane.top + ROW });
});

test('rows that come or go above the view do not move it, and keep the cells as they are', async () => {
  const grid = await mountGrid({ rows: numbers(1000) });
  await grid.scrollTo({ rowIndex: 500 });
  const [cell, { top }] = [at(500, 2), boxOf(500, 2)];
  await grid.show({ rows: [-1, ...numbers(1000)] });
  expect([at(500, 2), boxOf(500, 2).top]).toEqual([cell, top]);
  // Takes away -1, 0 and 1, so row 500 goes from index 501 to 498, and the pane has to scroll back
  // by 90 to hold it still.
  await grid.show({ rows: numbers(998, 2) });
  expect([at(500, 2), boxOf(500, 2).top]).toEqual([cell, top]);
  await grid.show({ rows: numbers(3) });
  // Header, three rows and the "Add" footer make five.
  expect([grid.pane.scrollTop, grid.pane.querySelectorAll('[role=row]').length]).toEqual([0, 5]);
});

test('the kept cell stays with what was typed, however far away', async () => {
  const grid = await mountGrid({ rows: numbers(1000), keptCell: { rowIndex: 3, columnKey: 'c2' } });
  const input = at(3, 2)!.querySelector('input')!;
  input.focus();
  input.value = 'typed';
  await grid.scrollTo({ rowIndex: 999, columnKey: 'c39' });
  // The neighbours in the same row and column are gone, so it is the single cell that is kept, not
  // its surroundings.
  expect([at(3, 3), at(4, 2), document.activeElement]).toEqual([null, null, input]);
  await grid.scrollTo({ rowIndex: 0, columnKey: 'c1' });
  expect([at(3, 2)!.firstChild, input.value, document.activeElement]).toEqual([input, 'typed', input]);
});

test('a fixed last row covers no other, and a layer counts from the first free cell', async () => {
  const foreground = <i id="layer" style="position:absolute;left:0;top:0" />;
  const grid = await mountGrid({ rows: numbers(1000), hasFixedFooter: true, foreground });
  const [layer, first] = [document.getElementById('layer')!.getBoundingClientRect(), boxOf(0, 1)];
  expect([layer.left, layer.top]).toEqual([first.left, first.top]);
  await grid.scrollTo({ rowIndex: 999 });
  const footer = grid.pane.querySelector('[role=row]:last-child')!.getBoundingClientRect();
  expect([footer.bottom, footer.top]).toEqual([grid.pane.clientHeight, boxOf(999, 1).bottom]);
});

test('an observable that a row reads while it is drawn draws it again', async () => {
  const grid = await mountGrid({ rows: numbers(1000) });
  // No props change here: the row is drawn again because `drawRow` has read `marked$`. The
  // returned rows are not needed, just the wait.
  await grid.drawnDuring(() => grid.marked$.setValue(4));
  expect(at(4, 1)!.closest('.marked')).not.toBeNull();
});
