import { omit, pick, pickBy } from 'es-toolkit';
import { listAddons } from '@/shared/constants/addons';
import { apps } from '@/shared/constants/apps';
import { addEntry } from '@/shared/entries/createEntry';
import { deriveValues } from '@/shared/entries/deriveValues';
import { isLive } from '@/shared/entries/EntryTable';
import { evaluateSubentryPathsForElement } from '@/shared/entries/evaluateSubentryPathsForElement';
import { fieldOfKey } from '@/shared/entries/listSchema';
import { putEntry } from '@/shared/entries/WriteContext';
import type { ResourceTag } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Filter, View } from '@/shared/records/view';
import { fromCatalogue } from '../backgrounds/backgrounds';
import type { UserChange } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entryCopied } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { storeColumnOrder, storedColumnOrder } from '../fields/columnOrders';
import { readableChildList } from '../fields/fieldsAsSeenBy';
import { forgetSchema, isOfType, schemaOf } from '../fields/schemaOf';
import { createList, updateList } from '../lists/listChanges';
import { newLabels } from '../lists/newLabels';
import { ownTag } from '../lists/resourceTags';
import { elements, lists } from '../lists/tables';
import { copySeries } from '../repetition/copySeries';
import { membersOfList } from '../sharing/rights';
import { filters } from '../views/filters';
import { allSeen } from '../views/ownOrShared';
import { listViews } from '../views/viewChanges';
import { Counterparts } from './Counterparts';

export interface Order {
  source: List;
  name?: string;
  uuid?: string;
  isBuilding?: boolean;
  /** The copy then belongs to the caller's app, whichever app the source is of. */
  isTemplate?: boolean;
}

const { inbox, list: listTag } = apps.todos.resourceTags.lists;

/** They hold the secrets and connections of one list. */
const unsharedAddons = [listAddons.EMAILS.key, listAddons.ICAL_LINK.key, listAddons.CALENDAR_SYNC.key];

const looks = [
  'description',
  'itemName',
  'itemNamePlural',
  'iconClassNames',
  'iconColor',
  'iconBackgroundColor',
  'defaultViewModus',
  'visibility',
] as const;

const noIds = { id: undefined, uuid: undefined };

/** The copy of an Inbox is an ordinary list. */
const ownTags = (c: UserChange, tags: ResourceTag[]) =>
  tags.map(each => ({ ...each, tag: each.tag === inbox ? listTag : each.tag, created_by: c.user.id }));

type Retag = (tags: ResourceTag[]) => ResourceTag[];

/** Templates are to-do lists. The general app has tags only for the list, its state field and that field's labels. */
function generalTags(c: UserChange, tags: ResourceTag[]): ResourceTag[] {
  const { lists, listElements, categories } = apps.base.resourceTags;
  const shared: string[] = [listElements.stage, categories.todo, categories.done];
  return tags
    .flatMap(({ tag }) => (tag === listTag ? [lists.list, lists.tasks] : shared.filter(each => each === tag)))
    .map(tag => ownTag(c, tag));
}

const liveEntries = (c: UserChange, list: List) =>
  entriesOf(c, list.id).inOrder([], schemaOf(c, list.id)).filter(isLive) as SavedEntry[];

function copyFields(c: UserChange, source: List, list: List, counterparts: Counterparts, retag: Retag) {
  const copies = schemaOf(c, source.id).elements.map(field => {
    const own = { uuid: counterparts.translate(field.uuid), resourceTags: retag(field.resourceTags) };
    const copy = elements(c).insert({ ...field, ...noIds, ...own, listId: list.id });
    counterparts.pair('field', field, copy);
    const live = field.elementData.predefinedCategories?.filter(label => !label.deprecated_at);
    const values = live?.map(label => ({ ...label, uuid: undefined, resourceTags: retag(label.resourceTags) }));
    const labels = values && newLabels(c, copy, values);
    labels?.forEach((made, index) => counterparts.pair('label', live![index]!, made));
    return { field, copy, labels };
  });
  for (const { field, copy, labels } of copies) {
    const elementData = counterparts.translate(omit(field.elementData, ['childList']));
    const businessData = counterparts.translate(pickBy(field.businessData, (_, key) => !key.startsWith('persons')));
    // A copy must not become a window into a list that its maker cannot read.
    if (isOfType(field, 'References') && !readableChildList(c, c.user.id, field)) elementData.childListUUID = null;
    if (isOfType(field, 'Formula')) elementData.formulaAuthorId = c.user.id;
    if (labels) {
      elementData.predefinedCategories = labels;
      businessData.categories_sort = labels.filter(label => [businessData.categories].flat().includes(label.id));
    }
    elements(c).update(copy.id, { elementData, businessData });
  }
}

function copyViews(c: UserChange, source: List, list: List, counterparts: Counterparts) {
  const own = { ...noIds, listId: list.id, userId: c.user.id };
  for (const filter of allSeen<Filter>({ ...c, list: source }, filters(c))) {
    const copy = filters(c).insert({ ...filter, ...own, filterTree: counterparts.translate(filter.filterTree) });
    counterparts.pair('filter', filter, copy);
    listChanges.mark(c, list.id, 'filters', copy.updated_at);
  }
  for (const view of allSeen<View>({ ...c, list: source }, listViews(c)))
    listViews(c).insert({ ...view, ...own, settings: counterparts.translate(view.settings) });
}

function copyColumnOrders(c: UserChange, source: List, list: List, counterparts: Counterparts) {
  const members = membersOfList(c, list);
  for (const field of schemaOf(c, source.id).elements) {
    const columns = storedColumnOrder(c, field);
    if (!columns) continue;
    const copied = isOfType(field, 'Persons')
      ? columns.filter(ids => ids.every(id => members.includes(id)))
      : counterparts.translate(columns, 'categoryIds');
    storeColumnOrder(c, schemaOf(c, list.id).elementByUuid.get(counterparts.translate(field.uuid))!, copied);
  }
}

/** Links come second, when both of their ends exist. Of the people only those stay assigned who see the copy. */
function copyEntries(c: UserChange, source: List, list: List, counterparts: Counterparts) {
  const schema = schemaOf(c, source.id);
  const members = membersOfList(c, list);
  const originals = liveEntries(c, source);

  const plainValues = (entry: SavedEntry) => {
    const values: EntryValues = {};
    for (const [key, value] of Object.entries(entry)) {
      const field = fieldOfKey(schema, key);
      if (!field?.isStored || field.name === 'references' || field.name === 'tags') continue;
      const kept = field.name === 'persons' ? members.filter(id => (value as number[] | null)?.includes(id)) : value;
      values[counterparts.translate(key)] = field.name === 'categories' ? counterparts.translate(kept, key) : kept;
    }
    return values;
  };
  const linksOf = (entry: SavedEntry, field: Element): EntryValues => {
    const isElsewhere = isOfType(field, 'References') && !counterparts.has(field.elementData.childListUUID ?? '');
    const mayStay = (uuid: string) => (isElsewhere ? !!readableChildList(c, c.user.id, field) : counterparts.has(uuid));
    const references = valueOf(entry, field, 'references')?.filter(mayStay);
    const tags = valueOf(entry, field, 'tags');
    return references?.length
      ? counterparts.translate({ [valueKey(field, 'references')]: references, [valueKey(field, 'tags')]: tags })
      : {};
  };

  const work = (edit: ListEdit) => {
    for (const entry of originals) {
      const { sortOrder, checklists } = entry;
      addEntry(edit, [], { ...plainValues(entry), sortOrder, checklists, uuid: counterparts.translate(entry.uuid) });
    }
    for (const entry of originals) {
      const copy = edit.entries.get(counterparts.translate(entry.uuid))!;
      const links = Object.assign({}, ...schema.elements.map(field => linksOf(entry, field)));
      putEntry(edit, copy, deriveValues(edit, copy, links));
    }
    for (const field of edit.schema.subentriesElements) evaluateSubentryPathsForElement(edit, field);
  };
  editEntries(c, list.id, work, { isQuiet: true });
  for (const from of originals)
    entryCopied.emit(c, { from, to: entriesOf(c, list.id).get(counterparts.translate(from.uuid))! });
}

/**
 * Copies of lists with their fields, views, filters, live entries, files and series. What linked the originals links
 * their copies. Members, comments and history stay behind.
 */
export function cloneLists(c: UserChange, orders: Order[], workspaceId: number): List[] {
  const counterparts = new Counterparts();
  for (const { source, uuid } of orders) {
    counterparts.reserve(source, uuid);
    for (const each of [...schemaOf(c, source.id).elements, ...liveEntries(c, source)]) counterparts.reserve(each);
  }
  const copies = orders.map(({ source, name = source.name, isBuilding, isTemplate }) => {
    const retag: Retag = tags => (isTemplate && c.appType === apps.base.type ? generalTags : ownTags)(c, tags);
    const values = {
      ...pick(source, looks),
      name,
      workspaceId,
      isBuilding,
      uuid: counterparts.translate(source.uuid),
      backgroundId: fromCatalogue(c, source.backgroundId)?.id,
      resourceTags: retag(source.resourceTags),
    };
    const list = createList(c, values, (_, made) => {
      copyFields(c, source, made, counterparts, retag);
      copyViews(c, source, made, counterparts);
      lists(c).update(made.id, { settings: counterparts.translate(omit(source.settings, unsharedAddons)) });
    });
    return { source, list };
  });
  for (const { list } of copies) forgetSchema(c, list.id);
  for (const { source, list } of copies) {
    copyEntries(c, source, list, counterparts);
    copyColumnOrders(c, source, list, counterparts);
    copySeries(c, source.id, list.id, uuid => counterparts.translate(uuid));
  }
  return copies.map(({ list }) => updateList(c, list, { isBuilding: false }));
}
