import type { Entry, EntryValues } from '../records/entry';
import { newUuid } from '../uuid';
import { fieldOfKey, type ListSchema } from './listSchema';

/**
 * The values for a new entry like this one in the same list. Subentries stay with the original: each has one parent.
 */
export function copyOfValues(schema: ListSchema, entry: Entry): EntryValues & Pick<Entry, 'uuid' | 'checklists'> {
  const isCopied = (key: string) => {
    const field = fieldOfKey(schema, key);
    return field?.isStored && (field.type !== 'Subentries' || field.name === 'connected');
  };
  return {
    ...Object.fromEntries(Object.entries(entry).filter(([key]) => isCopied(key))),
    uuid: newUuid(),
    checklists: entry.checklists.map(checklist => ({ ...checklist, uuid: newUuid() })),
  };
}
