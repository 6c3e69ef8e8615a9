import type { OutlineMove } from '@/shared/entries/moveInOutline';
import type { Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';

/**
 * Sends only the entry and its new place, and no lists of children. The move is therefore correct even if others have
 * changed the outline meanwhile.
 */
export const moveEntry = (entry: Entry, field: { uuid: string }, place: Omit<OutlineMove, 'elementAllId'>) =>
  VoxnikStore().dispatch(
    VoxnikStore()
      .entry(entry)
      .updatePath({ ...place, elementAllId: field.uuid }),
  );
