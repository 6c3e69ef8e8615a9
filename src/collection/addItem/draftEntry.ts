import { entryIdOf } from '@/shared/entries/entryIdOf';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { newUuid } from '@/shared/uuid';
import { VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { tagsWantedBy } from './tagsWantedBy';

export interface TypedEntry {
  list: List;
  text: string;
  /** For the keys that the text leaves open. */
  defaults?: EntryValues;
  /** Laid over those that the text stands for. */
  values?: EntryValues;
  /** The entry is made to pass it, as far as that can be done. */
  filter?: FilterTree | null;
}

/** Prepares the entry for a typed text. Its `create` dispatches without waiting, so calls take effect in their order. */
export async function draftEntry({
  list,
  text,
  defaults,
  values,
  filter,
}: TypedEntry): Promise<{ create(): Promise<Entry> }> {
  const voxnik = VoxnikStore();
  const listId = list.id;
  const [listElements, tagIds] = await Promise.all([voxnik.elements({ listId }).load(), tagsWantedBy(filter)]);
  const typed = {
    ...defaults,
    ...getListEntryUpdateOrCreateParams({ text, listElements }),
    displayString: text,
    ...values,
  };
  const fitted =
    filter && !isFilterEmpty(filter)
      ? await voxnik.entries({ listId }).tryToMatchFilter({ listEntry: typed, filter })
      : typed;

  return {
    async create() {
      track('addItem');
      const entry = await voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create(fitted));
      for (const tagId of tagIds) {
        const assignment = voxnik.userTagAssignments().assign({ listId, listEntryId: entryIdOf(entry), tagId });
        voxnik.dispatch(assignment).catch(console.error);
      }
      return entry;
    },
  };
}
