import { filterTermModi, type FilterTermModus } from '@/shared/constants/filters';
import type { ElementCategoryName } from '@/shared/records/element';

const { CONTAINS, STARTS_WITH, ENDS_WITH, EQUALS, EMPTY, LESS_OR_EQUAL, GREATER_OR_EQUAL } = filterTermModi;

const offers: [ElementCategoryName[], FilterTermModus[]][] = [
  [
    ['Textfield', 'Link', 'Files'],
    [CONTAINS, STARTS_WITH, ENDS_WITH, EQUALS, EMPTY],
  ],
  [
    ['Number', 'Formula', 'Hierarchy'],
    [LESS_OR_EQUAL, GREATER_OR_EQUAL, EQUALS, EMPTY],
  ],
  [
    ['References', 'Categories', 'Persons'],
    [CONTAINS, EQUALS, EMPTY],
  ],
  [['Subentries', 'Date', 'Checkbox', 'Created_at', 'Updated_at', 'Deprecated_at'], []],
  [['Created_by', 'Updated_by', 'Deprecated_by'], [EQUALS]],
];

/** The comparisons that a type of field offers; a new term takes the first. */
export const getModiForElementcategory = ({ name }: { name: ElementCategoryName }): readonly FilterTermModus[] =>
  offers.find(([names]) => names.includes(name))?.[1] ?? [CONTAINS];
