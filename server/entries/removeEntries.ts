import { activityTypes } from '@/shared/constants/activityTypes';
import { deriveValues } from '@/shared/entries/deriveValues';
import { trashEntries } from '@/shared/entries/trashEntries';
import { putEntry } from '@/shared/entries/WriteContext';
import type { Element } from '@/shared/records/element';
import { type Entry, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { activities, recordActivities } from '../activities/recordActivity';
import type { Change } from '../core/change';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { mayInList } from '../sharing/rights';
import { editEntries, type ListEdit } from './editEntries';
import { entriesDeleting } from './entryEvents';

function takeOutOf(edit: ListEdit, fields: Element[], entries: readonly Entry[]) {
  for (const field of fields)
    for (const { uuid } of entries)
      for (const holder of edit.links.holdersOf(uuid, field)) {
        // Only here, since a list that is edited takes its room in memory to the end.
        const there = edit.other(field.listId);
        const kept = valueOf(holder, field, 'references')?.filter(each => each !== uuid);
        putEntry(there, holder, deriveValues(there, holder, { [valueKey(field, 'references')]: kept }));
      }
}

/** Returns those that were not in the trash yet. They leave only the References fields that the caller may edit. */
export function moveToTrash(c: Change, listId: number, uuids: string[], removeFromReferences?: boolean): Entry[] {
  const isEditable = (field: Element) =>
    isOfType(field, 'References') && mayInList(c, c.user?.id, schemaOf(c, field.listId).list, 'updateListEntries');
  return editEntries(c, listId, edit => {
    const trashed = trashEntries(edit, uuids);
    if (removeFromReferences) takeOutOf(edit, edit.links.incoming.filter(isEditable), trashed);
    return trashed;
  });
}

/** For entries in the trash. Their history goes with them; the activity that stays is how devices learn of it. */
export function deleteForGood(c: Change, listId: number, entries: SavedEntry[]): void {
  const { list } = schemaOf(c, listId);
  entriesDeleting.emit(c, { list, entries });
  const erase = (edit: ListEdit) => {
    entries.forEach(edit.erase);
    takeOutOf(edit, edit.links.incoming, entries);
  };
  editEntries(c, listId, erase, { isQuiet: true });
  activities(c).delete({ listEntryId: entries.map(entry => entry.id) });
  const type = activityTypes.TYPE.DELETED_AT;
  const deletions = entries.map(entry => ({ type, entry, changedData: { deleted: { listEntryUuid: entry.uuid } } }));
  recordActivities(c, list, deletions);
}
