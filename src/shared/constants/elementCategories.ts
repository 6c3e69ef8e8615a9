/*
 * Builds the table of field types. `traitsByName` states only how a type differs from the common
 * defaults, `category` turns such an entry and its id into a full record, and the lookups at the
 * end read the finished list. All of it is computed once, while the module loads, so callers share
 * the same record objects. The tables and shared traits must therefore stand above
 * `elementCategories`, whose first evaluation reads them.
 */
import type { ElementCategory, ElementCategoryName, ValueDefinition } from '../records/element';
import { elementCategoryIds } from './elementCategoryIds';

/** A type, with "[]" for a list of it, and the default where there is one. */
type Member = [type: string, defaultValue?: unknown];
/**
 * The order of the keys matters for `columns`: the first becomes the primary one and the usual
 * sort key.
 */
type Members = Record<string, Member>;

/**
 * Any property of a finished record can be overridden here, because `category` spreads these
 * traits last. `columns`, `derived` and `settings` are turned into definitions and defaults
 * instead, and are not part of the record themselves.
 */
interface Traits extends Partial<ElementCategory> {
  /**
   * Required, like `filterKeys`, since `category` has no default for either.
   */
  displayName: string;
  filterKeys: string[];
  /** The values that are stored and written; the first is the field's main value. */
  columns?: Members;
  /** The values that are computed from the stored ones. */
  derived?: Members;
  /**
   * The options of a field rather than the values of its entries. They end up in
   * `elementDataDefinition` and `elementDataDefaults`.
   */
  settings?: Members;
}

/**
 * Keeps the keys and replaces each member by what `describe` makes of its type. `index` is the
 * position in the written order, from which `category` finds the primary column.
 */
const mapMembers = <T>(members: Members, describe: (type: string, index: number) => T): Record<string, T> =>
  Object.fromEntries(Object.entries(members).map(([key, [type]], index) => [key, describe(type, index)]));

/**
 * Leaves out a member only if its default is undefined; null, '', 0 and false are defaults in
 * their own right. The columns of `Textfield` thus give { text: '' }, without `textType`. Arrays
 * and objects are passed on by reference, not copied.
 */
const defaultsOf = (members: Members) =>
  Object.fromEntries(
    Object.entries(members).flatMap(([key, [, value]]) => (value === undefined ? [] : [[key, value]])),
  );

/**
 * 'integer[]' gives { type: 'array', arrayType: 'integer' }, and 'float' gives { type: 'float' }.
 * Settings do not pass through here: they name 'array' outright, without the type of its items.
 */
const typeOf = (type: string): ValueDefinition =>
  type.endsWith('[]') ? { type: 'array', arrayType: type.slice(0, -2) } : { type };

/**
 * One fixed time for all types, so that the records come out the same whenever the module loads.
 */
const definedAt = '2026-01-01T00:00:00.000Z';

/**
 * For `Checkbox`, with id 5, this gives the shortId 'fieldtype5', a uuid ending in '000000000005'
 * and the sortKey 'checked'. `Created_at` has no columns, so it becomes static and a singleton,
 * with the sortKey 'created_at'.
 */
function category(name: ElementCategoryName): ElementCategory {
  // Taking the three member tables out here keeps them from reaching the record with `overrides`.
  // An absent table counts as empty.
  const { columns = {}, derived = {}, settings = {}, ...overrides } = traitsByName[name];
  const id = elementCategoryIds[name];
  // Undefined for a type without columns, which is what makes it static below.
  const [mainKey] = Object.keys(columns);
  // The order of the spreads decides: `overrides` comes last and wins over every default.
  // `Subentries` sorts by 'path' that way, although its main column is `references`.
  return {
    id,
    shortId: `fieldtype${id}`,
    uuid: `00000000-0000-4000-8000-${String(id).padStart(12, '0')}`,
    name,
    group: 'Control',
    placeholderSchema: null,
    container: false,
    listable: true,
    filterable: true,
    // Static types have no value of their own: they show the entry's key of the same name.
    sortKey: mainKey ?? name.toLowerCase(),
    searchable: true,
    isStatic: !mainKey,
    singleton: !mainKey,
    minWidth: '75px',
    width: '150px',
    maxWidth: null,
    isWidthFixed: false,
    canSet: false,
    canAdd: false,
    canRemove: false,
    canReplace: false,
    businessDataDefinition: {
      ...mapMembers(columns, (type, index) => ({
        ...typeOf(type),
        primary: index === 0,
        createColumnInDatabase: true,
      })),
      ...mapMembers(derived, typeOf),
    },
    businessDataDefaults: defaultsOf({ ...columns, ...derived }),
    elementDataDefinition: mapMembers(settings, type => ({ type })),
    elementDataDefaults: defaultsOf(settings),
    created_at: definedAt,
    updated_at: definedAt,
    deprecated_at: null,
    ...overrides,
  };
}

/**
 * `category` switches all four off, so a type allows only what it spreads or sets itself.
 */
const allBulkActions = { canSet: true, canAdd: true, canRemove: true, canReplace: true };
/**
 * `canAdd` and `canRemove` stay off: these types hold one value to set or replace, not a set of
 * items to extend.
 */
const fixedAndUnsearched = { canSet: true, canReplace: true, isWidthFixed: true, searchable: false };
const numberFilter = { filterKeys: ['numberFrom', 'numberTo'] };
const dateFilter = { filterKeys: ['dateType', 'dateFrom', 'dateTo'] };
/**
 * Brings a setting along with the filter key. `satisfies` makes the compiler read ['array', null]
 * as a `Member` tuple; without it, the type would widen to a plain array and no longer fit
 * `Traits`.
 */
const author = { filterKeys: ['filterPersons'], settings: { listUsers: ['array', null] } } satisfies Partial<Traits>;

/**
 * The `Record` type demands an entry for every name. Moving another column to the front of
 * `columns` changes which one is primary and, unless `sortKey` is set, what the type sorts by.
 * Giving a first column to one of the six types without any would also end its being static and a
 * singleton.
 */
const traitsByName: Record<ElementCategoryName, Traits> = {
  Textfield: {
    displayName: 'Text',
    ...allBulkActions,
    filterKeys: ['text'],
    columns: { text: ['text', ''], textType: ['text'] },
    derived: { searchText: ['text'] },
    settings: { placeholder: ['text', ''], multiline: ['boolean', false] },
  },
  Number: {
    displayName: 'Number',
    ...allBulkActions,
    ...numberFilter,
    maxWidth: '300px',
    columns: { number: ['float', null] },
    derived: { numberText: ['text', null] },
    settings: { format: ['json', { name: 'decimal' }], currencyFormat: ['json', null] },
  },
  Link: {
    displayName: 'Link',
    ...allBulkActions,
    filterKeys: ['link'],
    columns: { link: ['text', ''] },
    settings: { placeholder: ['text', ''] },
  },
  Date: {
    displayName: 'Date',
    ...fixedAndUnsearched,
    ...dateFilter,
    columns: { date: ['datetime', null], hasTime: ['boolean', false], endDate: ['datetime'], duration: ['text'] },
    settings: {
      isTimeShown: ['boolean', true],
      showAsDuration: ['boolean', false],
      highlightOverdue: ['boolean'],
      migrationFormat: ['json'],
    },
  },
  Checkbox: {
    displayName: 'Checkbox',
    ...fixedAndUnsearched,
    filterKeys: ['checked'],
    width: '75px',
    maxWidth: '75px',
    columns: { checked: ['boolean', false] },
  },
  Categories: {
    displayName: 'Labels',
    ...allBulkActions,
    filterKeys: ['filterCategories'],
    columns: { categories: ['integer[]', []] },
    derived: { categories_sort: ['json[]', []] },
    settings: { predefinedCategories: ['array', []], multiple: ['boolean', true], allowInlineCreation: ['boolean'] },
  },
  Formula: {
    displayName: 'Formula',
    ...numberFilter,
    columns: { value: ['float', 0], valueErrorMessage: ['text', ''] },
    settings: { formula: ['text', ''], formulaWithIds: ['text', ''] },
  },
  Created_at: { displayName: 'Created', ...dateFilter },
  Updated_at: { displayName: 'Last Updated', ...dateFilter },
  Deprecated_at: { displayName: 'Deprecated', ...dateFilter },
  Created_by: { displayName: 'Created By', ...author },
  Updated_by: { displayName: 'Last Updated By', ...author },
  Deprecated_by: { displayName: 'Deprecated By', ...author },
  Persons: {
    displayName: 'Members',
    ...allBulkActions,
    filterKeys: ['filterPersons'],
    columns: { persons: ['integer[]', []] },
    derived: { persons_sort: ['json[]', []] },
    settings: { multiple: ['boolean', true], listUsers: ['array', null] },
  },
  Files: {
    displayName: 'Files',
    canSet: true,
    filterKeys: ['text'],
    columns: { files: ['integer[]', []] },
    derived: { filesData: ['json[]', []] },
  },
  References: {
    displayName: 'References',
    ...allBulkActions,
    filterKeys: ['filterReferences'],
    columns: { references: ['uuid[]', []] },
    derived: {
      references_sort: ['json[]', []],
      references_count: ['integer'],
      references_parents: ['uuid[]', []],
      references_parents_sort: ['json[]', []],
    },
    settings: {
      multiple: ['boolean', true],
      childListUUID: ['text', null],
      childList: ['json'],
      childListElements: ['array'],
      allowSearch: ['boolean'],
      allowCreation: ['boolean'],
    },
  },
  Hierarchy: {
    displayName: 'Hierarchy',
    filterKeys: ['level'],
    columns: { value: ['text'] },
    settings: { mindmapData: ['json'] },
  },
  Subentries: {
    displayName: 'Subitems',
    canSet: true,
    filterKeys: ['lower', 'upper', 'connected', 'ancestorUuid'],
    sortKey: 'path',
    columns: { references: ['uuid[]', []], connected: ['boolean', false], sortOrder: ['float'] },
    derived: { references_sort: ['json[]'], parents: ['uuid[]'], path: ['text'] },
    settings: { showPath: ['boolean'], allowSearch: ['boolean'] },
  },
  Dependencies: {
    displayName: 'Dependencies',
    filterKeys: ['filterReferences'],
    columns: { references: ['uuid[]', []], milestone: ['boolean'], tags: ['json'] },
    derived: { references_sort: ['json[]'] },
  },
};

/** All field types, in the order of their ids. Copy their defaults before changing them. */
export const elementCategories: readonly ElementCategory[] = (Object.keys(traitsByName) as ElementCategoryName[])
  .map(category)
  .sort((a, b) => a.id - b.id);

/**
 * Holds the same objects as the list, so a change to a record shows through both.
 */
const categoriesById = new Map(elementCategories.map(type => [type.id, type]));

/**
 * An id that belongs to no type gives undefined.
 */
export const elementCategoryById = (id: number): ElementCategory | undefined => categoriesById.get(id);

/**
 * The assertion holds because both tables are typed to cover every `ElementCategoryName`, and the
 * map's keys come from the same ids.
 */
export const elementCategoryByName = (name: ElementCategoryName): ElementCategory =>
  categoriesById.get(elementCategoryIds[name])!;

/**
 * Takes a field and follows its `elementcategory`; undefined if that number is unknown.
 */
export const elementCategoryOf = (element: { elementcategory: number }) => elementCategoryById(element.elementcategory);
