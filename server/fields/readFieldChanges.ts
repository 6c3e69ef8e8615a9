import { omit, pickBy } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { dateElementBusinessDataNow } from '@/shared/constants/formats';
import { formulaWithIds } from '@/shared/formula/formulaWithIds';
import type { Element, ElementData } from '@/shared/records/element';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { anything, filledText, flag, isRecord, listOf, nullable, optional, record, text } from '../core/shapes';
import { fitsValue } from '../entries/readValues';
import { checked } from '../http/readInput';
import { createList } from '../lists/listChanges';
import { requireList, requireWorkspace, roleInList } from '../sharing/rights';
import { findField } from './formulaRings';
import { formulaScopeFor } from './formulaScopeOf';
import { mergeLabels } from './mergeLabels';
import { isOfType, schemaOf } from './schemaOf';

const longestDescription = 65_535;

const settingShapes = {
  text: nullable(text()),
  boolean: nullable(flag),
  array: nullable(listOf(isRecord)),
  json: anything,
} as const;

/** Settings that only the server writes, or only for the type that has them. */
const guardedSettings = [
  'predefinedCategories',
  'childListUUID',
  'childList',
  'childListElements',
  'newChildListName',
  'formulaWithIds',
  'formulaAuthorId',
  'listUsers',
];

function childListUuidOf(c: UserChange, element: Element, given: ElementData): string | null {
  const { childListUUID = null } = given;
  if (!childListUUID || childListUUID === element.elementData.childListUUID) return childListUUID || null;
  if (childListUUID !== 'new') return requireList(c, childListUUID, 'getListEntries').uuid;
  const { id: workspaceId } = requireWorkspace(
    c,
    schemaOf(c, element.listId).list.workspaceId,
    'createListsInWorkspace',
  );
  const name = checked(given as unknown, { newChildListName: filledText() }).newChildListName;
  return createList(c, { workspaceId, name }).uuid;
}

function readSettings(
  c: UserChange,
  element: Element,
  given: ElementData,
  fieldsOfList: readonly Element[],
): ElementData {
  const { elementDataDefinition, elementDataDefaults } = elementCategoryOf(element)!;
  for (const [key, { type }] of Object.entries(elementDataDefinition))
    checked(given, { [key]: settingShapes[type as keyof typeof settingShapes] });
  checked(given, { format: optional(record), currencyFormat: nullable(record) });
  const settings: ElementData = { ...elementDataDefaults, ...omit(given, guardedSettings) };

  if (isOfType(element, 'Categories'))
    settings.predefinedCategories = mergeLabels(c, element, given.predefinedCategories ?? [], fieldsOfList);
  if (isOfType(element, 'References')) settings.childListUUID = childListUuidOf(c, element, given);
  if (isOfType(element, 'Formula')) {
    // An untouched formula stays, also when it names fields of a list that this person cannot see.
    const isUntouched = settings.formula === element.elementData.formula;
    const inList = (uuid: string) => fieldsOfList.find(field => field.uuid === uuid);
    const isNew = !inList(element.uuid);
    const fields = isNew ? [...fieldsOfList, element] : fieldsOfList;
    const scope = { ...formulaScopeFor(c, c.user.id, element.listId, fields), formulaElement: element };
    // No other list reads a new field yet, so none needs to be searched for a ring.
    const find = isNew ? inList : findField(c);
    settings.formulaWithIds = isUntouched
      ? element.elementData.formulaWithIds
      : formulaWithIds(settings.formula ?? '', scope, find);
    settings.formulaAuthorId = isUntouched ? element.elementData.formulaAuthorId : c.user.id;
  }
  return settings;
}

/** The values that new entries start with. Files, links between entries and results cannot be given in advance. */
function readDefaults(c: UserChange, element: Element, given: Record<string, unknown>) {
  const { businessDataDefinition, businessDataDefaults } = elementCategoryOf(element)!;
  if (isOfType(element, 'Files', 'References', 'Subentries', 'Dependencies', 'Formula')) return businessDataDefaults;
  if (isOfType(element, 'Categories')) {
    const named = [given.categories].flat();
    const labels = (element.elementData.predefinedCategories ?? []).filter(
      label => !label.deprecated_at && (named.includes(label.uuid) || named.includes(label.id)),
    );
    return { categories: labels.map(label => label.id), categories_sort: labels };
  }

  const stored = pickBy(given, (_, name) => !!businessDataDefinition[name]?.createColumnInDatabase);
  for (const [name, value] of Object.entries(stored))
    if (!fitsValue(name, value) && !(name === 'date' && value === dateElementBusinessDataNow))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.DEFAULT_DOES_NOT_FIT');
  if (Array.isArray(stored.persons)) {
    const { list } = schemaOf(c, element.listId);
    stored.persons = stored.persons.filter(id => roleInList(c, id, list));
  }
  return { ...businessDataDefaults, ...stored };
}

/**
 * What a body changes of a stored field, checked and completed. It makes the labels and the list that the body asks
 * for.
 */
export function readFieldChanges(
  c: UserChange,
  element: Element,
  body: unknown,
  fieldsOfList = schemaOf(c, element.listId).allElements,
): Partial<Element> {
  const { name, description, visibleInPublicList, ...given } = checked(body, {
    name: optional(text(255)),
    description: { type: ['string', 'null', 'undefined'] },
    visibleInPublicList: nullable(flag),
    elementData: nullable(record),
    businessData: nullable(record),
  });
  if ((description?.length ?? 0) > longestDescription) throw new Refusal('LIST_ELEMENT_DESCRIPTION_TOO_LONG');
  const elementData = given.elementData
    ? readSettings(c, element, given.elementData, fieldsOfList)
    : element.elementData;
  const businessData = readDefaults(c, { ...element, elementData }, given.businessData ?? element.businessData);
  return { name, description, visibleInPublicList: visibleInPublicList ?? undefined, elementData, businessData };
}
