import { expect, test } from 'vitest';
import { ToastService } from '@/shell/services';
import { frames } from '@/testing/realPointer';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import type { CellPlace } from '../scroll/placeColumns';
import { VirtualGrid } from '../scroll/VirtualGrid';
import { VirtualList } from '../scroll/VirtualList';
import { VoxnikUiScrollpane } from '../scroll/VoxnikUiScrollpane';
import { RoomForToasts } from './RoomForToasts';

const [style, ROW] = ['height:600px', 40];
const drawRow = (row: number) => <div key={row} id={`row ${row}`} style={`height:${ROW}px`} />;
const sizes = { keyOf: Number, rowHeight: ROW };
const drawGridRow = (row = NaN) => ({
  cell: (_: object, place: CellPlace) => <div key="" id={`row ${row}`} {...place} />,
});

const panes = {
  list: (rows: number[]) => (
    <VirtualList id="pane" {...{ style, rows, ...sizes }}>
      {drawRow}
    </VirtualList>
  ),
  grid: (rows: number[]) => (
    <VirtualGrid
      id="pane"
      columns={[{ key: '', width: 2000 }]}
      headerCell={(_, place) => <div key="" {...place} />}
      drawRow={drawGridRow}
      {...{ style, rows, ...sizes }}
    />
  ),
  'pane of details': (rows: number[]) => (
    <VoxnikUiScrollpane id="pane" style={style}>
      {rows.map(drawRow)}
      <RoomForToasts />
    </VoxnikUiScrollpane>
  ),
};

test.each(Object.entries(panes))(
  'in a %s the last row can be scrolled above toasts that stay, and stands still when they go',
  async (_, draw) => {
    const { rerender } = await mountWithDialogs(draw(Array.from({ length: 50 }, (_, row) => row)));
    const pane = document.getElementById('pane')!;
    const scrollBy = async (distance: number) => {
      pane.scrollTop += distance;
      await frames(3);
    };
    const bottomOf = (row: number) => document.getElementById(`row ${row}`)?.getBoundingClientRect().bottom;
    const end = pane.getBoundingClientRect().bottom;
    const passing = ToastService().create({ message: 'Saved', timeout: 1e6 });
    await frames(3);
    await scrollBy(1e5);
    expect(bottomOf(49)).toBeCloseTo(end, 0);
    passing.dismiss();

    const reminders = ['Tea', 'Cake', 'Jam', 'Milk', 'Bread'].map(title => ToastService().create({ title }));
    await frames(3);
    expect(bottomOf(49)).toBeCloseTo(end, 0);
    await scrollBy(1e5);
    const bottom = bottomOf(49)!;
    expect(bottom).toBeLessThan(document.querySelector('.voxnik-ui-toast')!.getBoundingClientRect().top);

    for (const toast of reminders) {
      toast.dismiss();
      await frames(3);
      expect(bottomOf(49)).toBe(bottom);
    }
    await scrollBy(-400);
    await scrollBy(1e5);
    expect(bottomOf(49)).toBeCloseTo(end, 0);

    ToastService().create({ title: 'Tea' });
    rerender(draw([0, 1, 2]));
    await frames(3);
    expect(pane.scrollHeight).toBe(pane.clientHeight);
  },
);
