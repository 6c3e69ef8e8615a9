import type { OutlineMove } from '@/shared/entries/moveInOutline';
import type { Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';

/** Names only the entry and its new place, so it holds whatever others have added around it. */
export const moveEntry = (entry: Entry, field: { uuid: string }, place: Omit<OutlineMove, 'elementAllId'>) =>
  VoxnikStore().dispatch(
    VoxnikStore()
      .entry(entry)
      .updatePath({ ...place, elementAllId: field.uuid }),
  );
