import { getListEntryNameForList } from '@/shared/text/getListEntryNameForList';
import type { Data } from '../../core/resources/Data';

const usualNames = {
  defaultName: 'LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR',
  defaultNamePlural: 'LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL',
};

/**
 * What a list calls its entries, as values for a text. For a list without words of its own these are the keys of the
 * usual ones, since only the page knows the person's language.
 */
export function entryNames(data: Data, listId: number) {
  const request = { list: data.lists.get(listId), ...usualNames };
  return {
    entryName: getListEntryNameForList(request),
    entryNamePlural: getListEntryNameForList({ ...request, plural: true }),
  };
}
