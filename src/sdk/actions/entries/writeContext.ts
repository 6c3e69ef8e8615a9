import { fieldOfKey, listSchema, type ListSchema } from '@/shared/entries/listSchema';
import { mapValues } from '@/shared/entries/moveEntries';
import { pairFields, type FieldMap } from '@/shared/entries/pairFields';
import type { WriteContext } from '@/shared/entries/WriteContext';
import type { IsoTime } from '@/shared/records/base';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { Data, Draft } from '../../core/resources/Data';
import { withOwnFormulas } from './withOwnFormulas';

/** Whether the write rules can be applied to this list on the device. */
export const isSchemaCached = (data: Data, listId: number) =>
  data.elements(listId).isKnown && data.lists.get(listId) !== undefined;

export function schemaOf(data: Data, listId: number, appType?: string): ListSchema {
  const list = data.lists.get(listId);
  if (!list || !isSchemaCached(data, listId)) throw new Error(`The fields of the list ${listId} are not loaded.`);
  return listSchema(list, data.elements(listId).all(), appType);
}

export function writeContext(draft: Draft, listId: number, now: IsoTime, appType: string): WriteContext {
  return {
    schema: schemaOf(draft, listId, appType),
    entries: withOwnFormulas(draft.entries(listId), draft.elements(listId).all()),
    now,
    writer: draft.currentUser.get(),
    getUser: id => draft.users.get(id),
    getEntry: (otherListId, uuid) => draft.entries(otherListId).get(uuid),
  };
}

/** Values that were written for one list, under the fields of the list that their entry is in now. */
export function translateValues(values: EntryValues, from: ListSchema, to: ListSchema, chosen?: FieldMap): EntryValues {
  if (from.list.id === to.list.id) return values;
  const ofNoField = Object.entries(values).filter(([key]) => !fieldOfKey(from, key));
  const fieldMap = pairFields(from.elements, to.elements, chosen);
  return { ...Object.fromEntries(ofNoField), ...mapValues(values as Entry, from, to, fieldMap) };
}
