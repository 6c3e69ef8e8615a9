import type { TermElement } from '@/collection/filter/ListFilterTerm';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { allElementsFilterId } from '@/shared/constants/filters';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { facesOf } from '../fieldTypes';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';

/** Chooses the field for a new term. Fields that have a term already are offered too. */
export const AddFilterTermDialog = ({ elements }: { elements: readonly TermElement[] }) =>
  VoxnikUiSelectDialog<TermElement>({
    titleTranslateId: 'FILTERS.ADD_TERM.DROPDOWN_HEADING',
    key: 'id',
    displayKey: 'name',
    groupBy: element => (elementCategoryOf(element)?.isStatic ? 'static' : 'default'),
    options: elements.filter(element => facesOf(element).Filter),
    getIconClassNamesForOption: element =>
      element.id === allElementsFilterId ? 'vx vx-filter' : getIconClassNamesForListElement(element),
  });
