import type { ComponentChildren, RefObject } from 'preact';
import { useCallback, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import { VoxnikUiBadgeSwipeMenu } from '@/entries/card/VoxnikUiBadgeSwipeMenu';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { MobileStateTransitionService, VoxnikStore } from '@/shell/services';
import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { mayInList } from '@/ui/permissions/mayInList';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import type { RowTarget } from '@/ui/scroll/VirtualScrollerLogic';
import { VoxnikAddItemControl, type AddItemControlProps } from '../addItem/VoxnikAddItemControl';
import { createGroupedEntries, type GroupedEntries, type GroupedEntriesBindings } from './createGroupedEntries';
import { createRowKeys } from './createRowKeys';
import { focusCard } from './focusCard';
import { followCardSettings, type CardBindings } from './followCardSettings';
import type { ListWithFields } from './EntrySource';
import type { GroupedEntriesRow, GroupedRows, TitleRow } from './GroupedRows';
import { useRowAnimations } from './useRowAnimations';
import { useRowDrag } from './useRowDrag';
import './VoxnikGroupedListEntries.css';

interface AddLine extends Omit<AddItemControlProps, 'list' | 'ref' | 'isListSelectable'> {
  /** The first of them that takes entries is chosen at first, or else the column's first list that does. */
  preferredLists?: readonly List[];
  /** Whether new entries of the list would be in the column. Other lists are not offered. */
  showsEntriesOf?(of: ListWithFields): boolean;
}

/**
 * Later changes of these props have no effect, except for `addItemControlConfig`, `heading`, `placeholder` and
 * `groupTitle`.
 */
export interface GroupedListEntriesProps extends GroupedEntriesBindings, CardBindings {
  allowDragAndDrop?: boolean;
  /** Without it there is no add-item control. */
  addItemControlConfig?: AddLine | null;
  /**
   * Shown in place of the add-item control. It has the same height, so that no row moves when one replaces the other.
   */
  heading?: ComponentChildren;
  /** Shown in place of the column when there are no groups. */
  placeholder?(hasAddLine: boolean): ComponentChildren;
  groupTitle?(row: TitleRow): ComponentChildren;
}

const block = 'voxnik-grouped-list-entries';
const keyOf = (row: GroupedEntriesRow) => row.key;

interface RowsProps {
  column: GroupedEntries;
  bindings: GroupedListEntriesProps;
  area: RefObject<HTMLDivElement | null>;
  virtualList: RefObject<VirtualListApi | null>;
  place$: ObservableValue<RowTarget>;
}

function Rows({ column, bindings, area, virtualList, place$ }: RowsProps) {
  const latest = useLatest(bindings);
  const cardSettings = useController(followCardSettings, bindings).getValue();
  const rows = column.rows$.getValue() as GroupedRows;

  const drag = useRowDrag(column);
  const zone = useDragContainer(drag, { id: undefined, items: rows, disabled: !bindings.allowDragAndDrop });
  const displacement = drag.displacement$.getValue();
  useRowAnimations(column, area, () => drag.displacement$.getValue() !== null);

  // The list draws all rows again when it gets another function, and otherwise only those whose entry has changed.
  const drawRow = useCallback(
    (row: GroupedEntriesRow) => {
      if (row.type === 'title') {
        return (
          <div key={row.key} {...zone.item(row, `${block}__row ${block}__title`)}>
            {latest.current.groupTitle?.(row) ?? (
              <h2 class={`${block}__label voxnik-one-line-ellipsis`}>{row.title}</h2>
            )}
          </div>
        );
      }
      const { listEntry } = row;
      const shown = column.listOf(listEntry);
      return (
        shown && (
          <div {...zone.item(row, `${block}__row voxnik-badge-wrapper`)} {...{ 'list-entry-uuid': listEntry.uuid }}>
            <VoxnikBadge {...cardSettings} {...shown} listEntry={listEntry} />
            {voxnikIsOnMobile && <VoxnikUiBadgeSwipeMenu list={shown.list} listEntry={listEntry} />}
          </div>
        )
      );
    },
    [cardSettings, column.listsById(), displacement?.item.key, displacement?.isDropped],
  );

  return (
    <div ref={area} class={`${block}__rows`}>
      <VirtualList
        class={`${block}__scroll-container`}
        rows={zone.shown}
        canvasRef={zone.ref}
        apiRef={virtualList}
        place$={place$}
        keyOf={keyOf}
        // On touch devices a swipe changes the row's element, which then must not be used for another entry.
        reusesRows={!voxnikIsOnMobile}
        rowHeight={VoxnikBadgeUtils.getMinHeightForWrapper()}
        onViewportChange={({ rows: { partiallyVisible } }) =>
          void column.loadRows(partiallyVisible.firstIndex, partiallyVisible.lastIndex)
        }
      >
        {drawRow}
      </VirtualList>
    </div>
  );
}

/** False until the slide that brings this screen has ended. Drawing the rows earlier would make the slide stutter. */
function useSlideHasEnded(): boolean {
  const { inProgress$ } = MobileStateTransitionService();
  const [hasEnded, setHasEnded] = useState(false);
  useLayoutEffect(() => ObservableValue.when(inProgress$, isSliding => !isSliding, setHasEnded), []);
  return hasEnded;
}

/** The entries of one or more lists as one column of cards, in groups, under the add-item control. It fills a flex column. */
export function VoxnikGroupedListEntries(props: GroupedListEntriesProps) {
  const place$ = useKeptPlace<RowTarget>(props.view?.uuid, { rowIndex: 0 });
  const column = useController(scope => createGroupedEntries(scope, props, place$.getValue().rowIndex));
  const input = useRef<HTMLDivElement>(null);
  const area = useRef<HTMLDivElement>(null);
  const virtualList = useRef<VirtualListApi>(null);
  const slideHasEnded = useSlideHasEnded();
  const state = column.state$.getValue();
  const lists = column.lists$.getValue();
  const { preferredLists = [], showsEntriesOf, ...addItem } = props.addItemControlConfig ?? {};
  function takesEntries(list: List) {
    const known = column.listOf({ listId: list.id });
    return mayInList(list, 'createListEntries') && (!known || !showsEntriesOf || showsEntriesOf(known));
  }
  const initialList = props.addItemControlConfig && [...preferredLists, ...lists].find(takesEntries);

  // Registered here and not together with the rows, which are drawn later: a dialog that opens in between must stay
  // above these keys.
  const keys = useController(createRowKeys, {
    column,
    hasAddItemFocus: () => input.current === document.activeElement,
    setAddItemFocus: hasFocus => input.current?.[hasFocus ? 'focus' : 'blur'](),
    focusedUuid: () => document.activeElement?.closest('[list-entry-uuid]')?.getAttribute('list-entry-uuid'),
    visibleRows: () => virtualList.current?.viewport$.getValue().rows.completelyVisible,
    showRow(rowIndex) {
      virtualList.current?.scrollToRow({ rowIndex, minimalMovement: true });
      if (area.current) focusCard(area.current, rowIndex);
    },
  });
  useShortcuts(lists.length === 1 ? 'listViewShortcutScope' : null, keys);

  async function getFilter(list: List) {
    const source = column.sources().find(({ listId }) => listId === list.id);
    if (source) return source.filter;
    return props.filter({ list, listElements: await VoxnikStore().elements({ listId: list.id }).load() });
  }

  return (
    <div class={block}>
      {state !== 'loading' && initialList && (
        <div class={`${block}__add`}>
          <VoxnikAddItemControl
            ref={input}
            list={initialList}
            getFilter={getFilter}
            isListSelectable={takesEntries}
            {...addItem}
          />
        </div>
      )}
      {props.heading && (
        <div class={`${block}__add`}>
          <div class={`${block}__heading voxnik-panel`} role="status">
            {props.heading}
          </div>
        </div>
      )}
      {slideHasEnded && state === 'empty' && (
        <div class={`${block}__placeholder`}>{props.placeholder?.(!!initialList)}</div>
      )}
      {slideHasEnded && state === 'shown' && (
        <Rows column={column} bindings={props} area={area} virtualList={virtualList} place$={place$} />
      )}
    </div>
  );
}
