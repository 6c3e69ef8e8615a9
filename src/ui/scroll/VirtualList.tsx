import { untracked } from '@preact/signals';
import { Component, type ComponentChildren, type Ref } from 'preact';
import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'preact/hooks';
import type { ObservableValue, ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import { compareRows } from './compareRows';
import { isJump } from './createDrawnRange';
import { createVirtualList } from './createVirtualList';
import { RowSlots } from './RowSlots';
import { ROW_INDEX, type VirtualScrollerViewport } from './scrollGeometry';
import type { Sequence } from './Sequence';
import type { RowTarget } from './VirtualScrollerLogic';
import { VoxnikUiScrollpane, type ScrollpaneProps } from './VoxnikUiScrollpane';
import './VirtualList.css';

export interface VirtualListApi {
  viewport$: ReadOnlyObservableValue<VirtualScrollerViewport>;
  /** Lets an owner be as high as all its rows. */
  contentHeight$: ReadOnlyObservableValue<number>;
  scrollToRow(target: RowTarget): void;
}

export interface VirtualListProps<Row> extends Omit<ScrollpaneProps, 'children' | 'axis' | 'ref' | 'rows'> {
  /** Replaced, never changed in place. Only rows near the view are read. */
  rows: Sequence<Row>;
  /** With the rows that are not loaded yet; those are drawn empty. */
  rowCount?: number;
  keyOf(row: Row): string | number;
  /** In an outline: 1 at the top. Screen readers say it. */
  levelOf?(row: Row): number;
  /** Assumed for a row until it is measured. Read once. */
  rowHeight: number;
  /** Rows drawn beyond each edge of the view. Read once. */
  preRenderRows?: number;
  /**
   * After a jump, the elements and components of the old rows show the new ones, at half the cost. Whatever holds state
   * of its own in a row must then tie it to that row, or have a key.
   */
  reusesRows?: boolean;
  /** Called at the start and whenever other rows are visible: the moment to load what is missing. */
  onViewportChange?(viewport: VirtualScrollerViewport): void;
  /** It starts at this place, and leaves its last one there when it ends. Read once. */
  place$?: ObservableValue<RowTarget>;
  apiRef?: Ref<VirtualListApi>;
  /** The element around all rows: takes the `ref` of a drag container. */
  canvasRef?: (canvas: HTMLElement | null) => void;
  children(row: Row): ComponentChildren;
}

/** Scrolling draws only the rows that come in. */
class RowContent<Row> extends Component<{ row: Row; draw(row: Row): ComponentChildren }> {
  override shouldComponentUpdate({ row, draw }: this['props']) {
    return row !== this.props.row || draw !== this.props.draw;
  }

  render() {
    return this.props.draw(this.props.row);
  }
}

/**
 * When an element shows another row, its style must change at once. Animations with a delay or without an end belong to
 * the new row, and go on.
 */
function finishTransitions(rows: Element) {
  for (const animation of rows.getAnimations({ subtree: true })) {
    const { delay, iterations } = animation.effect!.getTiming();
    if (!delay && iterations === 1) animation.finish();
  }
}

/**
 * A scroll pane that draws only the rows near its view, of any height. Its owner gives it a height; it takes no padding
 * at the top or bottom. What is visible stands still when rows above it come, go or turn out taller.
 */
export function VirtualList<Row>(props: VirtualListProps<Row>) {
  const { rows, rowCount = rows.length, keyOf, rowHeight, preRenderRows = 25, children: draw, ...others } = props;
  const { levelOf, reusesRows, onViewportChange, place$, apiRef, canvasRef, class: className, ...paneProps } = others;
  const list = useController(createVirtualList, { rowHeight, preRenderRows });
  const { logic, contentHeight$, scrollToRow } = list;
  const pane = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLDivElement>(null);
  const drawn = useRef<HTMLDivElement>(null);
  const last = useRef({ rows, rowCount: 0 });
  const latest = useLatest(onViewportChange);

  // Done while rendering, so that this render already draws the rows that were visible before, and keeps their
  // elements.
  const before = last.current;
  last.current = { rows, rowCount };
  const change = compareRows(before.rows, rows, keyOf);
  if (rows !== before.rows || rowCount !== before.rowCount) untracked(() => list.setRows(rowCount, change.pushOf));

  useImperativeHandle(apiRef ?? null, () => ({ viewport$: logic.viewport$, contentHeight$, scrollToRow }), []);
  useLayoutEffect(() => {
    list.attach({ pane: pane.current!, canvas: canvas.current!, rows: drawn.current! });
    const start = place$?.getValue();
    if (start?.rowIndex || start?.offset) scrollToRow(start);
    return logic.viewport$.stream(viewport => latest.current?.(viewport));
  }, []);
  useLayoutEffect(() => () => place$?.setValue(list.place()), []);
  useLayoutEffect(() => {
    canvasRef?.(canvas.current);
    return () => canvasRef?.(null);
  }, [canvasRef]);
  useLayoutEffect(() => void list.measure());

  const range = list.drawn$.getValue();
  const { first, end } = range;
  const indexes = Array.from({ length: end - first }, (_, at) => first + at);

  // The row that holds the focus stays, however far away: somebody may be typing in it.
  const focusedRow = drawn.current?.querySelector(':scope > :focus-within');
  const focused = focusedRow ? change.newIndexOf(Number(focusedRow.getAttribute(ROW_INDEX))) : -1;
  if (focused >= 0 && focused < first) indexes.unshift(focused);
  else if (focused >= end && focused < rowCount) indexes.push(focused);

  const lastRange = useRef(range);
  const handsOn = !!reusesRows && isJump(lastRange.current, range);
  lastRange.current = range;
  const [rowSlots] = useState(() => new RowSlots());
  const shown = indexes.map(index => rows.at(index));
  const slots = rowSlots.assign(
    shown.map((row, at) => (row === undefined ? `missing ${indexes[at]}` : keyOf(row))),
    handsOn,
  );
  useLayoutEffect(() => void (handsOn && finishTransitions(drawn.current!)));

  function drawRow(index: number, at: number) {
    const row = shown[at];
    const isKept = index < first || index >= end;
    const style = isKept
      ? `position:absolute;top:${logic.getScrollTopForRow({ rowIndex: index })}px`
      : row === undefined && `height:${rowHeight}px`;
    return (
      <div
        key={slots[at]}
        class={classNames('voxnik-virtual-list__row', index === rowCount - 1 && 'voxnik-virtual-list__row--last')}
        role="listitem"
        aria-posinset={index + 1}
        aria-setsize={rowCount}
        aria-level={row && levelOf?.(row)}
        style={style || undefined}
        {...{ [ROW_INDEX]: index }}
      >
        {row !== undefined && <RowContent row={row} draw={draw} />}
      </div>
    );
  }

  return (
    <VoxnikUiScrollpane ref={pane} class={classNames('voxnik-virtual-list', className)} {...paneProps}>
      <div ref={canvas} class="voxnik-virtual-list__canvas">
        <div ref={drawn} role="list">
          {indexes.map(drawRow)}
        </div>
      </div>
    </VoxnikUiScrollpane>
  );
}
