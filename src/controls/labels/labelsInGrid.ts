import { liveLabels } from '@/shared/fields/liveLabels';
import { valueKey } from '@/shared/records/entry';
import { idsInGrid } from '../cells/idsInGrid';

const isId = (value: unknown): value is number => Number.isInteger(value);

export const labelsInGrid = idsInGrid('categories', {
  dialogTitle: 'ELEMENTCATEGORIES.CATEGORIES',
  isId,
  paste({ listElement, save }, ids) {
    const known = ids.filter(id => liveLabels(listElement).some(label => label.id === id));
    return save({ [valueKey(listElement, 'categories')]: known });
  },
});
