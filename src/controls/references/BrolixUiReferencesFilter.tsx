import { isString } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { FilterControlProps } from '../FieldType';
import { filteredListOf } from '../filter/filteredListOf';
import { ChosenEntries } from './ChosenEntries';

/** References lead to entries of another list, dependencies to entries of the same one. */
export function BrolixUiReferencesFilter({ listId, element, values, onChange }: FilterControlProps) {
  const { childList, childListElements } = element.elementData ?? {};
  const refers = elementCategoryOf(element)?.name === 'References';
  return (
    <ChosenEntries
      {...(refers ? { childList, childListElements } : { childList: filteredListOf(listId) })}
      uuids={[values.filterReferences].flat().filter(isString)}
      onChange={(filterReferences, filterReferencesObjects) => onChange({ filterReferences, filterReferencesObjects })}
    />
  );
}
