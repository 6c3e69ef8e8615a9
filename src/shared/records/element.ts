import type { Identified, IsoTime, ResourceTag, Stamped } from './base';
import type { List } from './list';
import type { PublicUser } from './user';

/** A label of a Categories field. Deleted ones stay in their field, with `deprecated_at`. */
export interface Category extends Identified, Stamped {
  name: string;
  colorHex: string;
  sortOrder: number;
  elementId: number;
  listId: number;
  resourceTags: ResourceTag[];
}

/** A field's settings; which keys count depends on its type. */
export interface ElementData {
  placeholder?: string;
  multiline?: boolean;
  multiple?: boolean;
  format?: { name: string };
  currencyFormat?: { symbol?: string; decimal_digits?: number; [key: string]: unknown } | null;
  isTimeShown?: boolean;
  showAsDuration?: boolean;
  highlightOverdue?: boolean;
  migrationFormat?: { dateFormat: 'day' | 'month' | 'year'; timeFormat?: string };
  predefinedCategories?: Category[];
  allowInlineCreation?: boolean;
  formula?: string;
  formulaWithIds?: string;
  /** Who last changed the formula's text. It reads other lists with this person's rights. */
  formulaAuthorId?: number;
  listUsers?: PublicUser[] | null;
  childListUUID?: string | null;
  newChildListName?: string;
  childList?: Partial<List> & { ACCESS_DENIED?: true };
  childListElements?: Element[];
  allowSearch?: boolean;
  allowCreation?: boolean;
  showPath?: boolean;
  mindmapData?: unknown;
  [key: string]: unknown;
}

/** A list's field. Exactly one of a list is primary, a text field. */
export interface Element extends Identified, Stamped {
  listId: number;
  name: string;
  description: string | null;
  /** Id of its `ElementCategory`. */
  elementcategory: number;
  isPrimary: boolean;
  sortOrder: number;
  /** The values that a new entry starts with, by value key. */
  businessData: Record<string, unknown>;
  elementData: ElementData;
  visibleInPublicList: boolean;
  resourceTags: ResourceTag[];
}

export type ElementCategoryName =
  | 'Textfield'
  | 'Number'
  | 'Link'
  | 'Date'
  | 'Checkbox'
  | 'Categories'
  | 'Formula'
  | 'Created_at'
  | 'Updated_at'
  | 'Deprecated_at'
  | 'Created_by'
  | 'Updated_by'
  | 'Deprecated_by'
  | 'Persons'
  | 'Files'
  | 'References'
  | 'Hierarchy'
  | 'Subentries'
  | 'Dependencies';

export interface ValueDefinition {
  type: string;
  arrayType?: string;
  primary?: boolean;
  /** False or absent for values that the server derives. */
  createColumnInDatabase?: boolean;
}

/** A field type. */
export interface ElementCategory extends Identified, Stamped {
  name: ElementCategoryName;
  displayName: string;
  group: string;
  placeholderSchema: null;
  container: boolean;
  listable: boolean;
  filterable: boolean;
  filterKeys: string[];
  sortKey: string;
  searchable: boolean;
  isStatic: boolean;
  singleton: boolean;
  minWidth: string;
  width: string;
  maxWidth: string | null;
  isWidthFixed: boolean;
  canSet: boolean;
  canAdd: boolean;
  canRemove: boolean;
  canReplace: boolean;
  businessDataDefinition: Record<string, ValueDefinition>;
  businessDataDefaults: Record<string, unknown>;
  elementDataDefinition: Record<string, { type: string }>;
  elementDataDefaults: ElementData;
}

/** The columns of a board, each the label or user ids that it stands for; [] is the column without a value. */
export interface CategorySortOrder {
  listId: number;
  elementId: number;
  sortedCategoryIds: number[][];
  /** Missing where a board was read, which tells the order alone. */
  updated_at?: IsoTime | null;
}
