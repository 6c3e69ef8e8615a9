import { elementCategoryByName } from '../constants/elementCategories';
import type { Category, Element, ElementCategoryName } from '../records/element';
import type { EntryValues, SavedEntry } from '../records/entry';
import type { List } from '../records/list';
import type { PublicUser } from '../records/user';

/** A Wednesday noon in Berlin, four days before the clocks go forward. */
export const testNow = '2026-03-25T11:00:00.000Z';

const stamps = { created_at: testNow, updated_at: testNow, deprecated_at: null };

export const testUuid = (kind: number, id: number) =>
  `${String(kind).padStart(8, '0')}-0000-4000-8000-${String(id).padStart(12, '0')}`;

const identified = (kind: number, id: number) => ({ id, shortId: `test${kind}x${id}`, uuid: testUuid(kind, id) });

export const todoTags = (tag: string) => [{ appType: 'todos', tag }];

export const makeList = (id: number, overrides: Partial<List> = {}): List => ({
  ...identified(1, id),
  ...stamps,
  workspaceId: 1,
  name: `List ${id}`,
  description: null,
  itemName: null,
  itemNamePlural: null,
  iconClassNames: null,
  iconColor: null,
  iconBackgroundColor: null,
  defaultViewModus: 5,
  settings: {},
  visibility: 0,
  backgroundId: null,
  isPublic: false,
  isBuilding: false,
  isMigrating: false,
  sortOrder: id,
  created_by: 1,
  resourceTags: [],
  ...overrides,
});

/** The id also names the list: field 203 belongs to list 2. */
export function makeElement(id: number, type: ElementCategoryName, overrides: Partial<Element> = {}): Element {
  const category = elementCategoryByName(type);
  return {
    ...identified(2, id),
    ...stamps,
    listId: Math.floor(id / 100),
    name: type,
    description: null,
    elementcategory: category.id,
    isPrimary: false,
    sortOrder: id % 100,
    businessData: structuredClone(category.businessDataDefaults),
    visibleInPublicList: true,
    resourceTags: [],
    ...overrides,
    elementData: { ...structuredClone(category.elementDataDefaults), ...overrides.elementData },
  };
}

/** The id also names the field: label 2031 belongs to field 203. */
export const makeLabel = (id: number, name: string, overrides: Partial<Category> = {}): Category => ({
  ...identified(3, id),
  ...stamps,
  name,
  colorHex: '#3ba744',
  sortOrder: id % 10,
  elementId: Math.floor(id / 10),
  listId: Math.floor(id / 1000),
  resourceTags: [],
  ...overrides,
});

export const makeEntry = (id: number, values: EntryValues = {}): SavedEntry => ({
  ...identified(4, id),
  ...stamps,
  listId: 1,
  displayString: '',
  sortOrder: id,
  comment_count: 0,
  checklists: [],
  created_by: 1,
  updated_by: 1,
  deprecated_by: null,
  ...values,
});

export const makeUser = (id: number, name: string): PublicUser => ({
  ...identified(5, id),
  displayname: name,
  fullname: name,
  username: name.toLowerCase(),
  initials: name.slice(0, 2).toUpperCase(),
  imageLink: null,
  isImagePreferred: false,
  registered_at: testNow,
  emailCount: 1,
});

export const testUsers = [makeUser(1, 'Ada'), makeUser(2, 'Bruno'), makeUser(3, 'Chiara')];
