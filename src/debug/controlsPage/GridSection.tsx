import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import type { CellPlace, GridColumn } from '@/ui/scroll/placeColumns';
import { VirtualGrid } from '@/ui/scroll/VirtualGrid';

const rows = { length: 100_000, at: (index: number) => index };
const columns = Array.from({ length: 30 }, (_, at) => ({ key: String(at), width: at ? 70 + (at % 3) * 40 : 50 }));

const drawRow = (row = 0) => ({
  cell: ({ key }: GridColumn, place: CellPlace) => (
    <div key={key} class="voxnik-gallery__grid-cell" {...place}>
      {Number(key) ? `${row + 1} × ${key}` : row + 1}
    </div>
  ),
});
const drawHeader = ({ key }: GridColumn, place: CellPlace) => (
  <div key={key} class="voxnik-gallery__grid-cell" {...place}>
    {Number(key) ? `Column ${key}` : 'Row'}
  </div>
);

export const GridSection = () => (
  <Section header="100,000 rows of 30 columns">
    <VirtualGrid
      aria-label="Products"
      tabIndex={0}
      class="voxnik-gallery__long-list"
      rows={rows}
      columns={columns}
      fixedColumns={1}
      keyOf={Number}
      rowHeight={32}
      drawRow={drawRow}
      headerCell={drawHeader}
    />
  </Section>
);
