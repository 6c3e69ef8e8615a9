import type { TargetedMouseEvent } from 'preact';
import { useLayoutEffect, useMemo } from 'preact/hooks';
import { VoxnikAddItemControl } from '@/collection/addItem/VoxnikAddItemControl';
import { highlightedFilterStrings } from '@/controls/filter/highlightedFilterStrings';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { classNames } from '@/ui/classNames';
import { usePinchToZoom } from '@/ui/layout/usePinchToZoom';
import { mayInList } from '@/ui/permissions/mayInList';
import type { CellPlace, GridColumn } from '@/ui/scroll/placeColumns';
import { useDragScrollable } from '@/ui/scroll/useDragScrollable';
import { VirtualGrid } from '@/ui/scroll/VirtualGrid';
import { DetailsCell } from '../common/cells/DetailsCell';
import { SelectAllBox } from '../common/cells/SelectAllBox';
import { TableCell } from '../common/cells/TableCell';
import { useCellCursor } from '../common/cells/useCellCursor';
import { ColumnHeader } from '../common/columns/ColumnHeader';
import { useFieldColumns } from '../common/columns/useFieldColumns';
import { EmptyOutline } from '../common/outline/EmptyOutline';
import { BackLayer } from './ChartLayers';
import { ROW_HEIGHT, type Gantt } from './createGantt';
import { DETAILS, LEAST_WIDTH } from './createGanttColumns';
import { ganttCellOf } from './ganttCellOf';
import { RowBars } from './RowBars';
import { TimelineBackground } from './TimelineBackground';
import { TimelineHeader } from './TimelineHeader';
import { useChart } from './useChart';
import { useRowMoves } from './useRowMoves';
import '../common/cells/cellGrid.css';
import './VoxnikGanttView.css';

const block = 'voxnik-gantt-view';

function branchToggledBy({ target }: TargetedMouseEvent<HTMLDivElement>): string | null | undefined {
  const name = 'toggle-entry-collapsed-on-click';
  return (target as HTMLElement).closest(`[${name}]`)?.getAttribute(name);
}

interface GanttColumn extends GridColumn {
  field?: Element;
  searchWords?: readonly string[];
}

const TIMELINE = 'timeline';

/** In ms, for browsers that do not tell the end of scrolling. */
const SCROLL_PAUSE = 150;

function useColumns(gantt: Gantt) {
  const widths = gantt.widths$.getValue();
  const widthOf = ({ uuid }: Element) => widths.get(uuid) ?? LEAST_WIDTH;
  const fields = useFieldColumns(gantt.view, {
    fields: gantt.columns$.getValue(),
    pane: () => gantt.grid$.getValue()!.pane,
    mayMove: gantt.mayMoveColumns,
    areFixed: true,
    orderToSave: gantt.withColumnsLeftOut,
    widthOf,
    leastWidthOf: () => LEAST_WIDTH,
  });
  const { width } = gantt.timeline$.getValue();
  const filter = gantt.filter$.getValue();
  const columns = useMemo((): GanttColumn[] => {
    const fixed = fields.toArray().map(field => ({
      key: field.uuid,
      width: widthOf(field),
      field,
      searchWords: highlightedFilterStrings(field),
    }));
    const detailsWidth = widths.get(DETAILS);
    const details = detailsWidth ? [{ key: DETAILS, width: detailsWidth }] : [];
    return [...details, ...fixed, { key: TIMELINE, width }];
  }, [fields.shown, widths, filter, width]);
  return { fields, columns };
}

/** Keeps `gantt.window$` and the scrolled pane in step. */
function useTimelineScroll(gantt: Gantt, fixedWidth: number) {
  useLayoutEffect(() => {
    const { pane } = gantt.grid$.getValue()!;
    const scope = new Scope();
    /**
     * Leaves the width alone. Only `measure` changes it, which also keeps the middle of the chart in place; a scroll
     * event that arrives before a resize is measured must not spoil that.
     */
    const follow = () => gantt.window$.setValue({ ...gantt.window$.getValue(), left: pane.scrollLeft });

    function measure() {
      gantt.paneWidth$.setValue(pane.clientWidth);
      gantt.setWidth(Math.max(pane.clientWidth - fixedWidth, 0));
      pane.scrollLeft = gantt.scrollLeft();
      follow();
    }
    measure();
    const observer = new ResizeObserver(() => gantt.paneWidth$.getValue() !== pane.clientWidth && measure());
    observer.observe(pane);
    scope.add(() => observer.disconnect());

    let pause: ReturnType<typeof setTimeout> | undefined;
    scope.add(() => clearTimeout(pause));
    scope.add(
      listen(
        pane,
        'scroll',
        () => {
          follow();
          if ('onscrollend' in pane) return;
          clearTimeout(pause);
          pause = setTimeout(gantt.extendAtEdge, SCROLL_PAUSE);
        },
        { passive: true },
      ),
    );
    scope.add(listen(pane, 'scrollend', gantt.extendAtEdge));
    return () => scope.destroy();
  }, [fixedWidth]);

  const timeline = gantt.timeline$.getValue();
  useLayoutEffect(() => {
    gantt.grid$.getValue()!.pane.scrollLeft = gantt.scrollLeft();
  }, [timeline]);
}

function AddRow({ gantt, width }: { gantt: Gantt; width: number }) {
  const list = gantt.list$.getValue();
  return (
    <div class={`${block}__add-entry`} style={`width:${width}px`}>
      <VoxnikAddItemControl
        list={list}
        autofocus={false}
        storageKey={`${block}__add-entry--list-${list.id}`}
        getFilter={() => gantt.filterTree$.getValue()}
        createListEntryPrototype={gantt.createListEntryPrototype}
        onListEntriesCreated={gantt.showLastRow}
      />
    </div>
  );
}

/** The outline's fields on the left, the timeline on the right, in one grid. */
export function GanttGrid({ gantt }: { gantt: Gantt }) {
  const { cursor, outline, view } = gantt;
  const chart = useChart(gantt);
  const { fields, columns } = useColumns(gantt);
  const fixedWidth = columns.slice(0, -1).reduce((sum, { width }) => sum + width, 0);
  const moves = useRowMoves(gantt, columns.find(({ field }) => field?.uuid === outline.field$.getValue().uuid)?.width);
  const [list, listElements] = [gantt.list$.getValue(), gantt.listElements$.getValue()];
  const editing = cursor.editing$.getValue();
  const showsComments = mayInList(list, 'getListActivities');
  const { onMouseOver, onMouseDown, ...gridAttributes } = useCellCursor(cursor);
  useTimelineScroll(gantt, fixedWidth);
  const pane = useMemo(
    () => ({
      get current() {
        return gantt.grid$.getValue()?.pane ?? null;
      },
    }),
    [],
  );
  usePinchToZoom(pane, gantt.zoom$);
  useDragScrollable(pane, { ignoreSelector: `.voxnik-virtual-grid__fixed, .${block}__badge-container, button` });

  const { handle, cellOutline, zone } = moves;
  const drawRow = useMemo(
    () => (entry: Entry | undefined) => {
      const marks = entry && cursor.marksOf(entry.uuid);
      const { class: itemClass, ...item } = (entry && zone.item(entry)) || {};
      return {
        class: classNames(
          'voxnik-collection-row-container voxnik-collection-row',
          itemClass,
          marks?.isSelected && 'voxnik-collection-selected',
          entry && outline.tree$.getValue().childrenOf(entry).length > 0 && `${block}__row--parent`,
        ),
        attributes: {
          ...item,
          'list-entry-uuid': entry?.uuid,
          'aria-selected': !!marks?.isSelected,
        },
        cell({ key, field, searchWords }: GanttColumn, place: CellPlace) {
          if (!entry) return null;
          if (key === TIMELINE)
            return (
              <div key={key} {...place} class={`${block}__timeline-cell`}>
                <RowBars chart={chart} entry={entry} />
              </div>
            );
          const held = { ...place, ...handle };
          if (!field) return <DetailsCell key={key} {...{ cursor, entry, showsComments }} place={held} />;
          const value = { list, listElements, listElement: field, listEntry: entry, searchWords };
          const tree = field.uuid === outline.field$.getValue().uuid ? cellOutline : undefined;
          return <TableCell key={key} place={held} marks={marks} {...value} outline={tree} Cell={ganttCellOf(field)} />;
        },
      };
    },
    [list, listElements, showsComments, cellOutline, zone.item],
  );

  function headerCell({ key, field }: GanttColumn, place: CellPlace) {
    if (key === TIMELINE)
      return (
        <div key={key} {...place} class={`${block}__dates`}>
          <TimelineHeader gantt={gantt} />
        </div>
      );
    if (!field)
      return (
        <div
          key={key}
          {...place}
          class="voxnik-collection-cell voxnik-collection-header-cell voxnik-collection-select-field"
        >
          <SelectAllBox list={list} />
        </div>
      );
    return (
      <ColumnHeader
        key={key}
        {...{ list, listElements, view, field, place }}
        {...fields.headerProps(field)}
        direction={gantt.directionOf(field)}
        aggregations={gantt.aggregations$.getValue()}
        getFilterTree={() => gantt.filterTree$.getValue()}
        onSort={gantt.orderByListElement}
      />
    );
  }

  /** A click on a branch's toggle folds it, and neither selects nor edits a cell. */
  function fold(event: TargetedMouseEvent<HTMLDivElement>) {
    const uuid = branchToggledBy(event);
    if (!uuid) return;
    event.preventDefault();
    outline.toggleEntryCollapsed(uuid);
  }

  const mayAdd = mayInList(list, 'createListEntries') && columns.some(({ field }) => field);
  const isEmpty = outline.tree$.getValue().inOrder.length === 0;
  return (
    <div class={classNames(block, 'voxnik-view-mode', !gantt.mayUpdate() && `${block}--hide-dnd-handles`)}>
      <VirtualGrid
        {...gridAttributes}
        {...{ 'keep-entry-details-open-on-click': '' }}
        class={`voxnik-collection voxnik-cell-grid ${block}__scroller`}
        aria-label={list.name}
        style={{ '--fixed-width': `${fixedWidth}px` }}
        onClickCapture={fold}
        onMouseDown={event => !branchToggledBy(event) && onMouseDown?.(event)}
        // Dragging over rows with the button pressed moves a row here, and must not select others.
        onMouseOver={event => event.buttons === 0 && onMouseOver?.(event)}
        apiRef={api => gantt.grid$.setValue(api)}
        rowsRef={zone.ref}
        rows={zone.shown}
        keyOf={entry => entry.uuid}
        rowHeight={ROW_HEIGHT}
        columns={columns}
        fixedColumns={columns.length - 1}
        drawRow={drawRow}
        headerCell={headerCell}
        headerRef={fields.headerRef}
        keptCell={editing && { rowIndex: gantt.rowOf(editing.entryUuid), columnKey: editing.fieldUuid }}
        background={
          <>
            <TimelineBackground gantt={gantt} />
            <BackLayer chart={chart} />
          </>
        }
        footer={mayAdd && <AddRow gantt={gantt} width={fixedWidth} />}
        hasFixedFooter
      />
      {isEmpty && (
        <div class={`${block}__placeholder`} style={`left:${fixedWidth}px`}>
          <EmptyOutline />
        </div>
      )}
    </div>
  );
}
