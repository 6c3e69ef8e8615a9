import { getListEntryNameForList } from '@/shared/text/getListEntryNameForList';
import type { Data } from '../../core/resources/Data';

/** What a list calls its entries, as values for a text: the same words as on the screens. */
export function entryNames(data: Data, listId: number) {
  const request = { list: data.lists.get(listId), defaultName: 'Task', defaultNamePlural: 'Tasks' };
  return {
    entryName: getListEntryNameForList(request),
    entryNamePlural: getListEntryNameForList({ ...request, plural: true }),
  };
}
