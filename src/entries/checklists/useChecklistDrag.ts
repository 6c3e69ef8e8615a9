import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import type { Checklists } from './createChecklists';
import type { KeyedItem } from './withItemKeys';

/** One group for all checklists of an entry, whose containers are named by their checklist's uuid. */
export const useChecklistDrag = (checklists: Checklists) =>
  useDragGroup<KeyedItem, string>({
    name: 'details-view-checklist-dnd',
    inProgressClass: 'voxnik-details-view-checklist-drag-in-progress',
    axis: 'y',
    keyOf: item => item.key,
    moves: () => !checklists.isEditing(),
    onDrop: move => checklists.move(move).catch(reportDialogFailure),
  });
