import { valueKey, valueOf } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import type { CellRequest, InGrid, ValueProps } from '../FieldType';
import { readCopiedCell } from './readCopiedCell';

type IdList = 'categories' | 'persons' | 'files' | 'references';

interface Rules<Id> {
  dialogTitle: TextKey;
  isId(value: unknown): value is Id;
  /** Saves pasted ids. They come from the clipboard, so the things that they name may not exist any more. */
  paste(cell: CellRequest, ids: Id[]): Promise<unknown>;
}

/**
 * For cells whose value is a list of ids. It is copied under the key of its field and can be pasted only into that
 * field. Values of other fields are ignored, and a plain text opens the editor.
 */
export const idsInGrid = <Id extends number | string>(
  name: IdList,
  { isId, paste, dialogTitle }: Rules<Id>,
): InGrid => ({
  dialogTitle,

  copy: ({ listEntry, listElement }: ValueProps) =>
    JSON.stringify({ [valueKey(listElement, name)]: valueOf(listEntry, listElement, name) ?? [] }),

  async takeInput({ input, ...cell }) {
    const record = input.kind === 'pasted' && readCopiedCell(input.text);
    if (!record) return false;
    const ids = record[valueKey(cell.listElement, name)];
    if (Array.isArray(ids) && ids.every(isId)) await paste(cell, ids);
    return true;
  },
});
