import type { EntryNameRequest } from '@/shared/text/getListEntryNameForList';
import { entryNameOf } from './entryNameOf';

/** What an entry is called, as plain text. Without a title of its own (`isDefault`) that is "Task 12". */
export function getDisplayStringContainer(
  displayString: string | null | undefined,
  listEntryId: number | undefined,
  { list, maxLength = Infinity }: Pick<EntryNameRequest, 'list'> & { maxLength?: number } = {},
): { displayString: string; isDefault: boolean } {
  const number = listEntryId !== undefined && listEntryId >= 0 ? ` ${listEntryId}` : '';
  const text = displayString || entryNameOf({ list }) + number;
  return {
    displayString: text.length > maxLength ? `${text.slice(0, maxLength - 3)}...` : text,
    isDefault: !displayString,
  };
}
