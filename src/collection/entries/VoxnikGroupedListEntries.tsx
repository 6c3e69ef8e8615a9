import type { ComponentChildren } from 'preact';
import { useCallback, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { nextFrame } from '@/shell/nextFrame';
import type { Scope } from '@/shell/Scope';
import { EntryComponents, MobileStateTransitionService, VoxnikStore } from '@/shell/services';
import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/useLatest';
import type { ViewModel } from '@/shell/ViewModel';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { mayInList } from '@/ui/permissions/mayInList';
import { ROW_INDEX } from '@/ui/scroll/scrollGeometry';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import { VoxnikAddItemControl, type AddItemControlProps } from '../addItem/VoxnikAddItemControl';
import { createGroupedEntries, type GroupedEntries, type GroupedEntriesBindings } from './createGroupedEntries';
import { createRowKeys } from './createRowKeys';
import type { GroupedEntriesRow, GroupedRows, TitleRow } from './GroupedRows';
import { useRowAnimations } from './useRowAnimations';
import { useRowDrag } from './useRowDrag';
import './VoxnikGroupedListEntries.css';

type BadgeConfig = Pick<VoxnikBadgeProps, 'imagePosition' | 'oneLine' | 'checkboxMode' | 'splitElementsFilter'> & {
  maxNumberOfElementsInBadge?: VoxnikBadgeProps['maxListElements'];
};

/** All but `addItemControlConfig`, `placeholder` and `groupTitle` are read once. */
export interface GroupedListEntriesProps extends GroupedEntriesBindings {
  /** Its settings override those of `badgeConfig`. */
  view?: ViewModel;
  badgeConfig?: BadgeConfig;
  allowDragAndDrop?: boolean;
  showListName?: boolean;
  /** False keeps a field off the card. */
  splitElementsFilter?: VoxnikBadgeProps['splitElementsFilter'];
  /** Without it there is no add-item control. */
  addItemControlConfig?: (Omit<AddItemControlProps, 'list' | 'ref'> & { initialList?: List }) | null;
  /** Shown in place of the column when there are no groups. */
  placeholder?: ComponentChildren;
  groupTitle?(row: TitleRow): ComponentChildren;
}

const block = 'voxnik-grouped-list-entries';
const keyOf = (row: GroupedEntriesRow) => row.key;

/** The same object for as long as the cards need not be drawn again. */
function followCardSettings(scope: Scope, { view, badgeConfig, showListName, ...props }: GroupedListEntriesProps) {
  const { maxNumberOfElementsInBadge = 'MAX', ...config } = badgeConfig ?? {};
  const settings$ = new ObservableValue<Partial<VoxnikBadgeProps>>({
    maxListElements: maxNumberOfElementsInBadge,
    imagePosition: 'right',
    oneLine: true,
    showListName,
    splitElementsFilter: candidate =>
      props.splitElementsFilter?.(candidate) !== false && !elementCategoryOf(candidate.listElement)?.isStatic,
    ...config,
  });

  function takeFrom({ settings }: ViewModel) {
    const maxListElements = (settings.maxNumberOfElementsInBadge ?? 'MAX') as VoxnikBadgeProps['maxListElements'];
    const imagePosition = (settings.badgeImagePosition ?? 'right') as VoxnikBadgeProps['imagePosition'];
    const before = settings$.getValue();
    if (maxListElements === before.maxListElements && imagePosition === before.imagePosition) return;
    settings$.setValue({ ...before, maxListElements, imagePosition });
  }
  if (view) {
    takeFrom(view);
    scope.add(view.onChange(() => takeFrom(view)));
  }
  return settings$;
}

interface RowsProps {
  column: GroupedEntries;
  bindings: GroupedListEntriesProps;
  setAddItemFocus(hasFocus: boolean): void;
}

/** The focus follows the selection, so that a screen reader says the entry and Tab reaches its tick. */
function focusCard(area: HTMLElement | null, rowIndex: number) {
  if (document.activeElement?.matches(':read-write')) return;
  area?.querySelector<HTMLElement>(`[${ROW_INDEX}="${rowIndex}"] .voxnik-badge`)?.focus({ preventScroll: true });
}

function Rows({ column, bindings, setAddItemFocus }: RowsProps) {
  const { VoxnikBadge, VoxnikUiBadgeSwipeMenu, VoxnikBadgeUtils } = EntryComponents();
  const area = useRef<HTMLDivElement>(null);
  const list = useRef<VirtualListApi>(null);
  const latest = useLatest(bindings);
  const cardSettings = useController(followCardSettings, bindings).getValue();
  const rows = column.rows$.getValue() as GroupedRows;
  const hasKeys = column.lists$.getValue().length === 1;

  const keys = useController(createRowKeys, {
    column,
    setAddItemFocus,
    countVisibleRows: () => list.current?.viewport$.getValue().rows.completelyVisible.total ?? 0,
    showRow(rowIndex) {
      list.current?.scrollToRow({ rowIndex, minimalMovement: true });
      nextFrame(() => focusCard(area.current, rowIndex));
    },
  });
  useShortcuts(hasKeys ? 'listViewShortcutScope' : null, keys);

  const drag = useRowDrag(column);
  const zone = useDragContainer(drag, { id: undefined, items: rows, disabled: !bindings.allowDragAndDrop });
  const displacement = drag.displacement$.getValue();
  useRowAnimations(column, area, () => drag.displacement$.getValue() !== null);

  // While it stays the same, only rows whose entry has changed are drawn again.
  const drawRow = useCallback(
    (row: GroupedEntriesRow) => {
      if (row.type === 'title') {
        return (
          <div {...zone.item(row, `${block}__row ${block}__title`)}>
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
        apiRef={list}
        keyOf={keyOf}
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

/** True from the first moment without a slide between screens: drawing the rows would make the slide stutter. */
function useSlideHasEnded(): boolean {
  const { inProgress$ } = MobileStateTransitionService();
  const [hasEnded, setHasEnded] = useState(false);
  useLayoutEffect(() => ObservableValue.when(inProgress$, isSliding => !isSliding, setHasEnded), []);
  return hasEnded;
}

/** The entries of one or more lists as one column of cards, in groups, under the add-item control. It fills a flex column. */
export function VoxnikGroupedListEntries(props: GroupedListEntriesProps) {
  const column = useController(createGroupedEntries, props);
  const input = useRef<HTMLDivElement>(null);
  const slideHasEnded = useSlideHasEnded();
  const state = column.state$.getValue();
  const lists = column.lists$.getValue();
  const { initialList = lists[0], ...addItem } = props.addItemControlConfig ?? {};
  const mayAdd = props.addItemControlConfig && lists.some(list => mayInList(list, 'createListEntries'));

  async function getFilter(list: List) {
    const source = column.sources().find(({ listId }) => listId === list.id);
    if (source) return source.filter;
    return props.filter({ list, listElements: await VoxnikStore().elements({ listId: list.id }).load() });
  }

  return (
    <div class={block}>
      {state !== 'loading' && mayAdd && initialList && (
        <div class={`${block}__add`}>
          <VoxnikAddItemControl ref={input} list={initialList} getFilter={getFilter} showListSelection {...addItem} />
        </div>
      )}
      {slideHasEnded && state === 'empty' && props.placeholder}
      {slideHasEnded && state === 'shown' && (
        <Rows column={column} bindings={props} setAddItemFocus={is => input.current?.[is ? 'focus' : 'blur']()} />
      )}
    </div>
  );
}
