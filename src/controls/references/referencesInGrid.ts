import { isString, union } from 'es-toolkit';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikStore } from '@/shell/services';
import { idsInGrid } from '../cells/idsInGrid';
import type { CellRequest } from '../FieldType';

/** Those of the given entries that exist in the list to which the field leads. */
async function existing({ list, listElement }: CellRequest, uuids: string[]): Promise<string[]> {
  const listId = listElement.elementData.childList?.id ?? list.id;
  const entries = await VoxnikStore().entries({ listId }).loadViaUUID({ uuids, allowDeprecated: true });
  return uuids.filter(uuid => entries.some(entry => entry.uuid === uuid));
}

const inGrid = (dialogTitle: TextKey, result: (cell: CellRequest, pasted: string[]) => string[]) =>
  idsInGrid('references', {
    dialogTitle,
    isId: isString as (value: unknown) => value is string,
    async paste(cell, uuids) {
      await cell.save({ [valueKey(cell.listElement, 'references')]: result(cell, await existing(cell, uuids)) });
    },
  });

const takePasted = (_: CellRequest, pasted: string[]) => pasted;

export const referencesInGrid = inGrid('ELEMENTCATEGORIES.REFERENCES', takePasted);
export const dependenciesInGrid = inGrid('ELEMENTCATEGORIES.DEPENDENCIES', takePasted);

/**
 * Pasted entries are added to the subtasks. They are not copied but moved here, because an entry has only one place in
 * the outline.
 */
export const subentriesInGrid = inGrid('ELEMENTCATEGORIES.SUBENTRIES', ({ listEntry, listElement }, pasted) =>
  union(valueOf(listEntry, listElement, 'references') ?? [], pasted),
);
