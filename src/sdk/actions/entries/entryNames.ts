import { getListEntryNameForList } from '@/shared/text/getListEntryNameForList';
import type { Data } from '../../core/resources/Data';

/** What a list calls its entries, as values for a text. */
export function entryNames(data: Data, listId: number) {
  const list = data.lists.get(listId);
  return {
    entryName: getListEntryNameForList({ list }),
    entryNamePlural: getListEntryNameForList({ list, plural: true }),
  };
}
