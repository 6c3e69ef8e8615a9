import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';

export const fieldIcons: Record<ElementCategoryName, string> = {
  Textfield: 'vx vx-text',
  Number: 'vx vx-number',
  Link: 'vx vx-link',
  Date: 'vx vx-calendar',
  Checkbox: 'vx vx-box-main-checked',
  Categories: 'vx vx-labels',
  Formula: 'vx vx-formula',
  Persons: 'vx vx-members',
  Files: 'vx vx-attachment',
  References: 'vx vx-reference',
  Hierarchy: 'vx vx-mode-mindmap',
  Subentries: 'vx vx-subitems',
  Dependencies: 'vx vx-gantt-dependency',
  Created_at: 'vx vx-created',
  Updated_at: 'vx vx-updated',
  Deprecated_at: 'vx vx-calendar',
  Created_by: 'vx vx-members',
  Updated_by: 'vx vx-members',
  Deprecated_by: 'vx vx-members',
};

/** A newer server may know more types. */
export function getIconClassNamesForListElement(field: { elementcategory: number }): string {
  const category = elementCategoryOf(field);
  return category ? fieldIcons[category.name] : 'fa fa-question';
}
