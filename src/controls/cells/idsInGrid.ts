import { isPlainObject } from 'es-toolkit';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import type { CellRequest, InGrid, ValueProps } from '../FieldType';

type IdList = 'categories' | 'persons' | 'files' | 'references';

interface Rules<Id> {
  dialogTitle: TextKey;
  isId(value: unknown): value is Id;
  /** Saves pasted ids. They may come from any writer, and what they name may be gone. */
  paste(cell: CellRequest, ids: Id[]): Promise<unknown>;
}

function parseRecord(text: string): Record<string, unknown> | undefined {
  try {
    const json: unknown = JSON.parse(text);
    return isPlainObject(json) ? json : undefined;
  } catch {
    return undefined;
  }
}

/**
 * A cell whose value is a list of ids. It is copied under its field's own key, so it fits that field alone: what was
 * copied from another one changes nothing, while a plain text opens the editor.
 */
export const idsInGrid = <Id extends number | string>(
  name: IdList,
  { isId, paste, dialogTitle }: Rules<Id>,
): InGrid => ({
  dialogTitle,

  copy: ({ listEntry, listElement }: ValueProps) =>
    JSON.stringify({ [valueKey(listElement, name)]: valueOf(listEntry, listElement, name) ?? [] }),

  async takeInput({ input, ...cell }) {
    const record = input.kind === 'pasted' && parseRecord(input.text);
    if (!record) return false;
    const ids = record[valueKey(cell.listElement, name)];
    if (Array.isArray(ids) && ids.every(isId)) await paste(cell, ids);
    return true;
  },
});
