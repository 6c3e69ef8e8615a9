import type { ComponentType } from 'preact';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';
import { BrolixUiCategoriesFilter } from './BrolixUiCategoriesFilter';
import { BrolixUiDateFilter } from './BrolixUiDateFilter';
import { BrolixUiPersonsFilter } from './BrolixUiPersonsFilter';
import { BrolixUiTextfieldFilter } from './BrolixUiTextfieldFilter';
import type { FilterControlProps } from './FilterControlProps';

type FilterControl = ComponentType<FilterControlProps>;

const controls: Partial<Record<ElementCategoryName, FilterControl>> = {
  Textfield: BrolixUiTextfieldFilter,
  Files: BrolixUiTextfieldFilter,
  Categories: BrolixUiCategoriesFilter,
  Persons: BrolixUiPersonsFilter,
  Created_by: BrolixUiPersonsFilter,
  Updated_by: BrolixUiPersonsFilter,
  Deprecated_by: BrolixUiPersonsFilter,
  Date: BrolixUiDateFilter,
  Created_at: BrolixUiDateFilter,
  Updated_at: BrolixUiDateFilter,
  Deprecated_at: BrolixUiDateFilter,
};

/** The editor of what a term looks for in this field. A field without one is not offered for a new term. */
export function filterControlOf(element: { elementcategory: number }): FilterControl | undefined {
  const category = elementCategoryOf(element);
  return category && controls[category.name];
}
