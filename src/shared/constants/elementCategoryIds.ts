import type { ElementCategoryName } from '../records/element';

/** What a field's `elementcategory` holds. */
export const elementCategoryIds = {
  Textfield: 1,
  Number: 2,
  Link: 3,
  Date: 4,
  Checkbox: 5,
  Categories: 6,
  Formula: 7,
  Created_at: 8,
  Updated_at: 9,
  Deprecated_at: 10,
  Created_by: 11,
  Updated_by: 12,
  Deprecated_by: 13,
  Persons: 14,
  Files: 15,
  References: 16,
  Hierarchy: 17,
  Subentries: 18,
  Dependencies: 19,
} as const satisfies Record<ElementCategoryName, number>;
