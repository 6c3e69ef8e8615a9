import { elementCategoryOf } from '../constants/elementCategories';
import { type EntryValues, valueKey } from '../records/entry';
import type { EntryPlacement } from '../requests/entryRequests';
import { EntryRuleError } from './EntryRuleError';
import type { ListSchema } from './listSchema';

function cellValue({ elements }: ListSchema, elementId?: number | null, values?: number[] | null): EntryValues {
  const element = elements.find(({ id }) => id === elementId);
  if (!element) return {};
  const type = elementCategoryOf(element)?.name;
  if (type !== 'Categories' && type !== 'Persons')
    throw new EntryRuleError('BAD_REQUEST', `Field type not supported. ${element.elementcategory}`);
  return { [valueKey(element, type === 'Categories' ? 'categories' : 'persons')]: values ?? [] };
}

type Cell = Pick<EntryPlacement, 'elementIdX' | 'valuesX' | 'elementIdY' | 'valuesY'>;

/** The values that an entry takes from the board's cell into which it is dropped. A field that is gone gives none. */
export const cellValues = (schema: ListSchema, cell: Cell): EntryValues => ({
  ...cellValue(schema, cell.elementIdX, cell.valuesX),
  ...cellValue(schema, cell.elementIdY, cell.valuesY),
});
