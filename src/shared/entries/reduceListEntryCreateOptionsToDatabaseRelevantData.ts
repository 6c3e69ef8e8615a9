import type { Element } from '../records/element';
import type { EntryValues } from '../records/entry';
import { fieldOfKey } from './listSchema';

const setByTheServer = new Set(['id', 'listId', 'displayString']);

/** The body of a request that creates an entry: its values without those that the server derives or sets. */
export function reduceListEntryCreateOptionsToDatabaseRelevantData(params: {
  createOptions: EntryValues;
  listElements: readonly Element[];
}): EntryValues {
  const elementByUuid = new Map(params.listElements.map(element => [element.uuid, element]));
  const isSent = (key: string) => {
    if (setByTheServer.has(key)) return false;
    if (key === 'created_at') return true;
    return fieldOfKey({ elementByUuid }, key)?.isStored ?? key.split('_').length !== 2;
  };
  return Object.fromEntries(Object.entries(params.createOptions).filter(([key]) => isSent(key)));
}
