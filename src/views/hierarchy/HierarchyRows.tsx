import type { RefObject } from 'preact';
import { useCallback, useMemo, useRef } from 'preact/hooks';
import { focusCard } from '@/collection/entries/focusCard';
import { followCardSettings } from '@/collection/entries/followCardSettings';
import type { createOutlineDrag } from '@/controls/subentries/createOutlineDrag';
import { maxVisualDepth, type Indentation } from '@/controls/subentries/outlineDragGeometry';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import type { RowTarget } from '@/ui/scroll/VirtualScrollerLogic';
import { createHierarchyKeys } from './createHierarchyKeys';
import type { HierarchyView } from './createHierarchyView';
import { HierarchyRow, type HierarchyContainer } from './HierarchyRow';

interface Props {
  view: HierarchyView;
  drag: ReturnType<typeof createOutlineDrag<HierarchyContainer>>;
  group: DragGroup<Entry, HierarchyContainer>;
  indentation: Indentation;
  area: RefObject<HTMLDivElement | null>;
  hasAddItemFocus(): boolean;
  setAddItemFocus(hasFocus: boolean): void;
}

const keyOf = ({ uuid }: Entry) => uuid;

export function HierarchyRows({ view, drag, group, indentation, area, ...addLine }: Props) {
  const { outline } = view;
  const place$ = useKeptPlace<RowTarget>(view.view.uuid, { rowIndex: 0 });
  const virtualList = useRef<VirtualListApi>(null);
  const cardSettings = useController(followCardSettings, { view: view.view }).getValue();
  const [list, listElements] = [view.list$.getValue(), view.listElements$.getValue()];

  const maxVisualDepth$ = useController(() => new ObservableValue(1));
  useObserveSize(area, { onSizeChanged: ({ width }) => maxVisualDepth$.setValue(maxVisualDepth(width, indentation)) });

  // A dragged entry takes its whole branch along, so that is hidden as if it were collapsed.
  const dragged = drag.dragged$.getValue();
  const [tree, rows] = [outline.tree$.getValue(), outline.rows$.getValue()];
  const items = useMemo(
    () => (dragged ? tree.unfolded(uuid => uuid === dragged || outline.isEntryCollapsed(uuid)) : rows),
    [dragged, rows],
  );
  const zone = useDragContainer<Entry, HierarchyContainer>(group, { id: 'outline', items });

  const keys = useController(scope =>
    createHierarchyKeys(scope, {
      view,
      ...addLine,
      focusedUuid: () => document.activeElement?.closest('[list-entry-uuid]')?.getAttribute('list-entry-uuid'),
      countVisibleRows: () => virtualList.current?.viewport$.getValue().rows.completelyVisible.total ?? 0,
      showRow(rowIndex) {
        virtualList.current?.scrollToRow({ rowIndex, minimalMovement: true });
        if (area.current) focusCard(area.current, rowIndex);
      },
    }),
  );
  useShortcuts('hierarchyViewShortcutScope', keys);

  // The list draws all rows again when it gets another function, and otherwise only those whose entry has changed.
  const drawRow = useCallback(
    (listEntry: Entry) => (
      <HierarchyRow
        {...{ view, drag, listEntry, maxVisualDepth$ }}
        card={{ ...cardSettings, list, listElements }}
        insetPerLevel={indentation.insetPerLevel}
        item={zone.item(listEntry)}
      />
    ),
    [cardSettings, list, listElements, zone.item],
  );

  return (
    <VirtualList
      class="voxnik-grouped-list-entries__scroll-container voxnik-hierarchy-view__scroller"
      rows={zone.shown}
      canvasRef={zone.ref}
      apiRef={virtualList}
      place$={place$}
      keyOf={keyOf}
      levelOf={entry => drag.depthOf(entry) + 1}
      // On touch devices a swipe changes the row's element, which then must not be used for another entry.
      reusesRows={!voxnikIsOnMobile}
      rowHeight={VoxnikBadgeUtils.getMinHeightForWrapper()}
    >
      {drawRow}
    </VirtualList>
  );
}
