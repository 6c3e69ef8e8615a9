import { valueKey } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { idsInGrid } from '../cells/idsInGrid';

/** Null if there is no such person. */
const lookUp = (id: number) =>
  VoxnikStore()
    .user({ id })
    .load()
    .catch(() => null);

export const personsInGrid = idsInGrid('persons', {
  dialogTitle: 'ELEMENTCATEGORIES.PERSONS',
  isId: (value): value is number => Number.isInteger(value),
  async paste({ listElement, save }, ids) {
    const users = await Promise.all(ids.map(lookUp));
    await save({ [valueKey(listElement, 'persons')]: users.flatMap(user => user?.id ?? []) });
  },
});
