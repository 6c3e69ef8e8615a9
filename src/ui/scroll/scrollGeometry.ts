/** Every drawn row carries its index in this attribute. */
export const ROW_INDEX = 'virtual-scroller-index';

export interface IndexRange {
  firstIndex: number;
  lastIndex: number;
  /** 0 or less when nothing qualifies. */
  total: number;
}

export interface AxisViewport {
  completelyVisible: IndexRange;
  partiallyVisible: IndexRange;
}

export interface VirtualScrollerViewport {
  rows: AxisViewport;
  columns: AxisViewport;
}

const range = (firstIndex: number, lastIndex: number): IndexRange => ({
  firstIndex,
  lastIndex,
  total: lastIndex - firstIndex + 1,
});

/** `start` and `end` are the edges of the visible area, counted in rows or columns. */
export function visibleBetween(start: number, end: number, count = Infinity): AxisViewport {
  return {
    completelyVisible: range(Math.ceil(start), Math.min(Math.floor(end), count) - 1),
    partiallyVisible: range(Math.floor(start), Math.min(Math.ceil(end), count) - 1),
  };
}

/** The visible range, widened by `ahead` on both sides and then to whole chunks. */
export function renderedRange(visible: IndexRange, count: number, ahead: number, chunk: number): IndexRange {
  const first = visible.firstIndex - ahead;
  const last = visible.lastIndex + ahead;
  return range(Math.max(0, first - (first % chunk)), Math.min(count - 1, last + chunk - (last % chunk)));
}

type Cell = Record<'scrollLeft' | 'scrollTop' | 'columnIndex' | 'columnWidth' | 'rowIndex' | 'rowHeight', number>;

export const getTransformFollowXY = (cell: Cell) =>
  `translate(${cell.columnIndex * cell.columnWidth - cell.scrollLeft}px,${cell.rowIndex * cell.rowHeight - cell.scrollTop}px)`;
export const getTransformFollowX = (cell: Cell) => getTransformFollowXY({ ...cell, scrollTop: 0 });
export const getTransformFollowY = (cell: Cell) => getTransformFollowXY({ ...cell, scrollLeft: 0 });
