import { cellValue } from '@/shared/entries/reorderEntry';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { EntryValues } from '@/shared/records/entry';
import type { EntryPlacement } from '@/shared/requests/entryRequests';

/** The values that an entry takes from the board's cell into which it is dropped. */
export const cellValues = (schema: ListSchema, placement: EntryPlacement): EntryValues => ({
  ...cellValue({ schema }, placement.elementIdX, placement.valuesX ?? []),
  ...cellValue({ schema }, placement.elementIdY, placement.valuesY ?? []),
});
