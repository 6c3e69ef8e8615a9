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
  /** Values for keys that the text says nothing about. */
  defaults?: EntryValues;
  /** Values that replace those from the text. */
  values?: EntryValues;
  /** The entry gets values that pass this filter, if possible. */
  filter?: FilterTree | null;
  /** The entry becomes its last child in that Subentries field. */
  parent?: { listEntry: Entry; listElement: { uuid: string } };
}

/**
 * Prepares the entry for a typed text. `create` dispatches at once, so entries are created in the order of these calls.
 */
export async function draftEntry({
  list,
  text,
  defaults,
  values,
  filter,
  parent,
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

  async function add(): Promise<Entry> {
    const identifiers = { listId, uuid: newUuid() };
    if (!parent) return voxnik.dispatch(voxnik.entry(identifiers).create(fitted));
    const child = { subentry: { ...fitted, ...identifiers }, listElementUuid: parent.listElement.uuid };
    return (await voxnik.dispatch(voxnik.entry(parent.listEntry).createSubentry(child))).subentry;
  }

  return {
    async create() {
      track('addItem');
      const entry = await add();
      for (const tagId of tagIds) {
        const assignment = voxnik.userTagAssignments().assign({ listId, listEntryId: entryIdOf(entry), tagId });
        voxnik.dispatch(assignment).catch(console.error);
      }
      return entry;
    },
  };
}
