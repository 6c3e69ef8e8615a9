import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';

const icons: Record<ElementCategoryName, string> = {
  Textfield: 'vx vx-text',
  Link: 'vx vx-link',
  Categories: 'vx vx-labels',
  Created_by: 'vx vx-members',
  Updated_by: 'vx vx-members',
  Deprecated_by: 'vx vx-members',
  Persons: 'vx vx-members',
  Created_at: 'vx vx-created',
  Updated_at: 'vx vx-updated',
  Deprecated_at: 'vx vx-calendar',
  Date: 'vx vx-calendar',
  Files: 'vx vx-attachment',
  References: 'vx vx-reference',
  Dependencies: 'vx vx-gantt-dependency',
  Subentries: 'vx vx-subitems',
  Formula: 'vx vx-formula',
  Number: 'vx vx-number',
  Checkbox: 'vx vx-box-main-checked',
  Hierarchy: 'vx vx-mode-mindmap',
};

export const getIconClassNamesForElementcategory = (category: { name: ElementCategoryName } | undefined): string =>
  (category && icons[category.name]) ?? 'fa fa-question';

export const getIconClassNamesForListElement = (listElement: { elementcategory: number }): string =>
  getIconClassNamesForElementcategory(elementCategoryOf(listElement));
