import { render } from 'preact';
import '@/css/app.css';
import { seededRandom } from '@/shared/testing/seededRandom';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import { VirtualGrid } from '@/ui/scroll/VirtualGrid';
import { BareGrid, type BareColumn } from './BareGrid';
import './grid.css';

export interface Run {
  grid: 'ours' | 'bare';
  rowCount: number;
  /** `steady` goes on by 100 px down or 40 px to the right in a frame, `jumps` anywhere. */
  way: 'down' | 'right' | 'jumps';
  frames: number;
}

declare global {
  /** For each frame, the main thread's time in ms from the scroll event to the end of the frame. */
  var scrollGrid: (run: Run) => Promise<number[]>;
}

const ROW_HEIGHT = 32;
let left = 0;
const columns = Array.from({ length: 30 }, (_, at): BareColumn => {
  const column = { key: String(at), left, width: 90 + (at % 4) * 30 };
  left += column.width;
  return column;
});

/** Every other column holds numbers. */
const text = (row: number, { key }: BareColumn) =>
  Number(key) % 2 ? ((row * 37 + Number(key)) / 8).toFixed(2) : `Task ${row} of column ${key}`;
const drawRow = (row = 0) => ({
  cell: (column: BareColumn, place: CellPlace) => (
    <div key={column.key} class="cell" {...place}>
      {text(row, column)}
    </div>
  ),
});
const headerCell = ({ key }: BareColumn, place: CellPlace) => (
  <div key={key} class="cell" {...place}>
    {key}
  </div>
);

const grids = {
  bare: (rowCount: number) => <BareGrid rowHeight={ROW_HEIGHT} {...{ rowCount, columns, text }} />,
  ours: (rowCount: number) => (
    <VirtualGrid
      id="pane"
      style="height:100vh"
      rows={{ length: rowCount, at: index => index }}
      keyOf={Number}
      rowHeight={ROW_HEIGHT}
      fixedColumns={1}
      {...{ columns, drawRow, headerCell }}
    />
  ),
};

const nextFrame = () => new Promise(requestAnimationFrame);
const frameEnd = () =>
  new Promise(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(null);
  });

globalThis.scrollGrid = async ({ grid, rowCount, way, frames }) => {
  render(null, document.body);
  render(grids[grid](rowCount), document.body);
  const pane = document.getElementById('pane')!;
  const random = seededRandom(1);
  const times: number[] = [];
  // Scroll events are the first thing in a frame.
  let scrolledAt = 0;
  pane.addEventListener('scroll', () => (scrolledAt = performance.now()), { capture: true });
  await nextFrame();
  await frameEnd();
  for (let frame = 0; frame < frames; frame++) {
    if (way === 'down') pane.scrollTop += 100;
    else if (way === 'right') pane.scrollLeft = (frame * 40) % (pane.scrollWidth - pane.clientWidth);
    else pane.scrollTop = random.below(pane.scrollHeight - pane.clientHeight);
    scrolledAt = 0;
    await nextFrame();
    await frameEnd();
    if (scrolledAt) times.push(performance.now() - scrolledAt);
  }
  return times;
};
