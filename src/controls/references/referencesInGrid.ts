import { isString, union } from 'es-toolkit';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikStore } from '@/shell/services';
import { idsInGrid } from '../cells/idsInGrid';
import type { CellRequest } from '../FieldType';

/** Of these entries, those that the field can link to. */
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

/** An entry has one place in the outline. So pasted ones move here, and those that are here stay. */
export const subentriesInGrid = inGrid('ELEMENTCATEGORIES.SUBENTRIES', ({ listEntry, listElement }, pasted) =>
  union(valueOf(listEntry, listElement, 'references') ?? [], pasted),
);
