import { MOVE_TARGET } from '@/lists/navigation/moveTarget';
import { useRef } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import { VoxnikStore } from '@/shell/services';
import { DockService } from '@/ui/dialogs/docks/DockService';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Point } from '@/ui/drag/dragGeometry';
import type { Move } from '@/ui/drag/dragTypes';
import type { GroupedEntries } from './createGroupedEntries';
import type { GroupedEntriesRow } from './GroupedRows';
import { useEntryDrag } from './useEntryDrag';

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** An entry is being dragged over the navigation bar, which then opens its lists. */
    'voxnik-move-entry-to-list:drag': [];
    'voxnik-move-entry-to-list:dragend': [];
  }
}

const loadMove = loader(() => import('./moveEntryToList'));

/**
 * In px. If the lists are not docked beside the page, dragging an entry into this band at the top of the window opens
 * them.
 */
const TOP_BAND = 50;

function isOverNavigation({ x, y }: Point, wasOverIt: boolean): boolean {
  const { dockMode, isOpen } = DockService().getDockSettingsForKey('navigationPanel');
  const isOverLists = x < DockService().getWidthForDockMode('outerLeft');
  if (dockMode !== 'none' && isOpen) return isOverLists;
  return y < TOP_BAND || (wasOverIt && isOverLists);
}

/** Whether the row would stay in its group. An entry directly below a title belongs to that title's group. */
function staysInGroup({ item, previous, next, targetIndex }: Move<GroupedEntriesRow, undefined>): boolean {
  if (targetIndex > 0) return previous?.groupId === item.groupId;
  return next?.type === 'listEntry' && next.groupId === item.groupId;
}

/** Entries are dragged to another place in their group, or onto a list in the navigation. */
export function useRowDrag(column: GroupedEntries) {
  const isOutside = useRef(false);
  const listOf = (row: GroupedEntriesRow) =>
    row.type === 'listEntry' ? column.listOf(row.listEntry)?.list : undefined;

  return useEntryDrag<GroupedEntriesRow>({
    listOf,
    keyOf: row => row.key,
    axis: voxnikIsOnMobile ? 'y' : undefined,
    keyboard: false,
    accepts: staysInGroup,
    onDrop({ item, previous }) {
      if (item.type !== 'listEntry') return;
      const beforeAnchorUuid = previous?.type === 'listEntry' ? previous.listEntry.uuid : null;
      const voxnik = VoxnikStore();
      const reorder = voxnik.entry(item.listEntry).reorder({ beforeAnchorUuid });
      return voxnik.dispatch(reorder).catch(reportDialogFailure);
    },
    outside: voxnikIsOnMobile
      ? undefined
      : {
          selector: `.${MOVE_TARGET}`,
          hoverClass: `${MOVE_TARGET}-hovered`,
          contains: pointer => isOverNavigation(pointer, isOutside.current),
          onToggle(isNowOutside) {
            isOutside.current = isNowOutside;
            loadMove.quietly().catch(console.warn);
            eventBus.emit(isNowOutside ? 'voxnik-move-entry-to-list:drag' : 'voxnik-move-entry-to-list:dragend');
          },
          onDrop(row, target) {
            const list = listOf(row);
            if (row.type !== 'listEntry' || !list) return;
            loadMove().then(({ moveEntryToList }) => moveEntryToList(row.listEntry, list, target), console.warn);
          },
        },
  });
}
