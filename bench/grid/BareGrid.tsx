import { useLayoutEffect, useRef, useState } from 'preact/hooks';

export interface BareColumn {
  key: string;
  left: number;
  width: number;
}

interface Props {
  rowCount: number;
  rowHeight: number;
  columns: readonly BareColumn[];
  text(row: number, column: BareColumn): string;
}

const ROWS_AHEAD = 5;
const COLUMNS_AHEAD = 1;

/** The least that a windowed grid needs: what a page would do by hand. */
export function BareGrid({ rowCount, rowHeight, columns, text }: Props) {
  const pane = useRef<HTMLDivElement>(null);
  const [view, setView] = useState({ top: 0, left: 0, width: 0, height: 0 });
  const readView = () => {
    const { scrollTop: top, scrollLeft: left, clientWidth: width, clientHeight: height } = pane.current!;
    setView({ top, left, width, height });
  };
  useLayoutEffect(readView, []);

  const first = Math.max(0, Math.floor(view.top / rowHeight) - ROWS_AHEAD);
  const end = Math.min(rowCount, Math.ceil((view.top + view.height) / rowHeight) + ROWS_AHEAD);
  const firstColumn = columns.findIndex(({ left, width }) => left + width > view.left);
  const endColumn = columns.findLastIndex(({ left }) => left < view.left + view.width) + 1;
  const drawn = columns.slice(Math.max(0, firstColumn - COLUMNS_AHEAD), endColumn + COLUMNS_AHEAD);
  const last = columns.at(-1)!;
  const rows = [];
  for (let row = first; row < end; row++)
    rows.push(
      <div key={row} style={`position:absolute;top:${row * rowHeight}px;height:${rowHeight}px`}>
        {drawn.map(column => (
          <div key={column.key} class="cell" style={`left:${column.left}px;width:${column.width}px`}>
            {text(row, column)}
          </div>
        ))}
      </div>,
    );
  return (
    <div ref={pane} id="pane" style="height:100vh;overflow:auto" onScroll={readView}>
      <div style={`position:relative;width:${last.left + last.width}px;height:${rowCount * rowHeight}px`}>{rows}</div>
    </div>
  );
}
