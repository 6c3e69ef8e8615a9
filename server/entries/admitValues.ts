import { sumBy } from 'es-toolkit';
import { fieldOfKey } from '@/shared/entries/listSchema';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueOf } from '@/shared/records/entry';
import { users } from '../accounts/users';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { readableChildList } from '../fields/fieldsAsSeenBy';
import { isOfType, linkedListId, schemaOf } from '../fields/schemaOf';
import { roleInList } from '../sharing/rights';
import { entryOf } from './HeldEntries';
import { fileLookup } from './lookups';
import { wasDeleted } from './storedEntries';

/** True for what may be added, false for what has gone since the device saw it, undefined for what never belonged. */
type Judge = (c: Change, element: Element, item: never, sentToListId: number) => boolean | undefined;

const judges: Record<string, Judge> = {
  categories(_c, { elementData }, id: number) {
    const label = elementData.predefinedCategories?.find(each => each.id === id);
    return label && !label.deprecated_at;
  },
  persons: (c, { listId }, id: number) => users(c).find(id) && !!roleInList(c, id, schemaOf(c, listId).list),
  files(c, { listId }, id: number, sentToListId) {
    const file = fileLookup.find(c, id);
    return file?.listId === listId || file?.listId === sentToListId ? !file.deprecated_at : undefined;
  },
  references(c, element, uuid: string) {
    const listId = linkedListId(element);
    const isClosed = isOfType(element, 'References') && !readableChildList(c, c.user?.id, element);
    if (listId === undefined || isClosed) return undefined;
    return entryOf(c, listId, uuid) ? true : wasDeleted(c, uuid) ? false : undefined;
  },
};

/** In all fields of an entry together, which holds a copy of each file's record. */
const mostFiles = 1000;

export function refuseTooManyFiles(count: number, held = 0): void {
  if (count > Math.max(mostFiles, held))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_FILES_HERE', { count: mostFiles });
}

/** How many an entry has once the `written` ones stand in the place of those that it holds, or beside them. */
export const countFiles = (
  c: Change,
  listId: number,
  held: EntryValues,
  written: EntryValues = {},
  isAppended = false,
): number =>
  sumBy(schemaOf(c, listId).elements, field => {
    if (!isOfType(field, 'Files')) return 0;
    const [had, given] = [valueOf(held, field, 'files') ?? [], valueOf(written, field, 'files')];
    return new Set(given && !isAppended ? given : [...had, ...(given ?? [])]).size;
  });

interface Write {
  held?: EntryValues;
  /** The lists are added to those that the entry holds. */
  isAppended?: boolean;
  sentToListId?: number;
}

/**
 * Checks the labels, people, files and entries that values name beyond those that the entry holds. One that belongs
 * elsewhere refuses the write; one that has gone meanwhile is left out, so that a task written offline is not lost.
 */
export function admitValues(
  c: Change,
  listId: number,
  values: EntryValues,
  { held = {}, isAppended, sentToListId = listId }: Write = {},
): EntryValues {
  refuseTooManyFiles(countFiles(c, listId, held, values, isAppended), countFiles(c, listId, held));
  const admitted = { ...values };
  for (const [key, items] of Object.entries(values)) {
    const field = fieldOfKey(schemaOf(c, listId), key);
    const judge = field && judges[field.name];
    if (!judge || !Array.isArray(items)) continue;
    const had = new Set(held[key] as unknown[] | undefined);
    admitted[key] = [...new Set(items)].filter(item => {
      const verdict = had.has(item) || judge(c, field.element, item as never, sentToListId);
      if (verdict === undefined)
        throw new Refusal('BAD_REQUEST', `The field "${field.element.name}" cannot hold ${item}.`);
      return verdict;
    });
  }
  return admitted;
}
