/*
 * Copies lists in two stages. Planning creates the new lists with their fields, filters and views
 * at once, and divides the remaining work into steps; `copyOn` then takes these steps, in one
 * portion or in several. What joins the stages is a `Counterparts`, which settles the uuids of all
 * copies beforehand and travels in its stored form. The steps only read it, so whatever they
 * translate must have been reserved or paired during planning. Their order matters: entries of all
 * lists, then links, then start pages, and the end last, which takes the building mark off the
 * lists.
 */
import { omit, pick, pickBy, sum } from 'es-toolkit';
import { listAddons } from '@/shared/constants/addons';
import { apps } from '@/shared/constants/apps';
import { homeTextIn } from '@/shared/edits/changesToStore';
import { addEntry } from '@/shared/entries/createEntry';
import { deriveValues } from '@/shared/entries/deriveValues';
import { isLive } from '@/shared/entries/EntryTable';
import { fieldOfKey } from '@/shared/entries/listSchema';
import type { ResourceTag } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Filter, View } from '@/shared/records/view';
import { newUuids } from '@/shared/uuid';
import { fromCatalogue } from '../backgrounds/backgrounds';
import { atOnce, lettersPerRecord } from '../core/atOnce';
import type { UserChange } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { inGroups } from '../core/inGroups';
import { followUp } from '../core/portion';
import { editEntries, type ListEdit, putDifferences } from '../entries/editEntries';
import { entryCopied } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { weightsOf } from '../entries/inPortions';
import { storeColumnOrder, storedColumnOrder } from '../fields/columnOrders';
import { readableChildList } from '../fields/fieldsAsSeenBy';
import { forgetSchema, isOfType, schemaOf } from '../fields/schemaOf';
import type { Planned } from '../http/route';
import { createList, deleteList, updateList } from '../lists/listChanges';
import { newLabels } from '../lists/newLabels';
import { ownTag } from '../lists/resourceTags';
import { elements, lists } from '../lists/tables';
import { copySeries } from '../repetition/copySeries';
import { changingReach } from '../sharing/reach';
import { membersOfList, membersOfWorkspace, requireList } from '../sharing/rights';
import { filters } from '../views/filters';
import { allSeen } from '../views/ownOrShared';
import { listViews, updateView } from '../views/viewChanges';
import { Counterparts, type StoredCounterparts } from './Counterparts';
import { leadToCopies } from './leadToCopies';

/**
 * Without a name the copy takes that of its source, and without a uuid it gets a new one.
 */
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

/**
 * Taken over unchanged by `copyList`. Name, uuid, background, tags and settings need a decision or
 * a translation and are set there one by one.
 */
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

/**
 * Spread after the original's own values, so that its id and uuid do not get into the insert of
 * the copy.
 */
const noIds = { id: undefined, uuid: undefined };

/** The copy of an Inbox is an ordinary list. */
const ownTags = (c: UserChange, tags: ResourceTag[]) =>
  tags.map(each => ({ ...each, tag: each.tag === inbox ? listTag : each.tag, created_by: c.user.id }));

type Retag = (tags: ResourceTag[]) => ResourceTag[];

/** Templates are to-do lists. The general app has tags only for the list, its state field and that field's labels. */
function generalTags(c: UserChange, tags: ResourceTag[]): ResourceTag[] {
  // A list tag turns into two, the general app's list and tasks tags. The tags of the state field
  // and of its two labels keep their names, and the others are dropped.
  const { lists, listElements, categories } = apps.base.resourceTags;
  const shared: string[] = [listElements.stage, categories.todo, categories.done];
  return tags
    .flatMap(({ tag }) => (tag === listTag ? [lists.list, lists.tasks] : shared.filter(each => each === tag)))
    .map(tag => ownTag(c, tag));
}

const liveEntries = (c: UserChange, list: List) =>
  entriesOf(c, list.id).inOrder([], schemaOf(c, list.id)).filter(isLive) as SavedEntry[];

/**
 * Works in two rounds. The first inserts the fields and labels and pairs their ids; the second
 * rewrites the settings. In a single round, a field that names a later one could not be
 * translated, since the later one would have no new id yet.
 */
function copyFields(c: UserChange, source: List, list: List, counterparts: Counterparts, retag: Retag) {
  const copies = schemaOf(c, source.id).elements.map(field => {
    const own = { uuid: counterparts.translate(field.uuid), resourceTags: retag(field.resourceTags) };
    const copy = elements(c).insert({ ...field, ...noIds, ...own, listId: list.id });
    counterparts.pair('field', field, copy);
    // Deleted labels are left out before the pairing, which goes by position: the labels made must
    // come in the same order as `live`.
    const live = field.elementData.predefinedCategories?.filter(label => !label.deprecated_at);
    const values = live?.map(label => ({ ...label, uuid: undefined, resourceTags: retag(label.resourceTags) }));
    const labels = values && newLabels(c, copy, values);
    labels?.forEach((made, index) => counterparts.pair('label', live![index]!, made));
    return { field, copy, labels };
  });
  for (const { field, copy, labels } of copies) {
    const elementData = counterparts.translate(omit(field.elementData, ['childList']));
    // Keys that begin with "persons" are left behind; the rest is translated, including the label
    // ids under `categories` that are compared with the new labels below.
    const businessData = counterparts.translate(pickBy(field.businessData, (_, key) => !key.startsWith('persons')));
    // A copy must not become a window into a list that its maker cannot read.
    if (isOfType(field, 'References') && !readableChildList(c, c.user.id, field)) elementData.childListUUID = null;
    if (isOfType(field, 'Formula')) elementData.formulaAuthorId = c.user.id;
    if (labels) {
      elementData.predefinedCategories = labels;
      // `categories` may be one id or several, and `flat` makes a list of both: 12 becomes [12],
      // and [12, 15] stays as it is. A missing value becomes [undefined], which matches no label.
      businessData.categories_sort = labels.filter(label => [businessData.categories].flat().includes(label.id));
    }
    elements(c).update(copy.id, { elementData, businessData });
  }
}

function copyViews(c: UserChange, source: List, list: List, counterparts: Counterparts) {
  const own = { ...noIds, listId: list.id, userId: c.user.id };
  // Filters come before views, because the settings of a view name filters by id and can be
  // translated only when these are paired.
  for (const filter of allSeen<Filter>({ ...c, list: source }, filters(c))) {
    const copy = filters(c).insert({ ...filter, ...own, filterTree: counterparts.translate(filter.filterTree) });
    counterparts.pair('filter', filter, copy);
    listChanges.mark(c, list.id, 'filters', copy.updated_at);
  }
  for (const view of allSeen<View>({ ...c, list: source }, listViews(c))) {
    // The links in a wiki's start page are led to the copies when these exist.
    const { mainTextData, ...settings } = view.settings;
    const copy = listViews(c).insert({
      ...view,
      ...own,
      settings: { ...counterparts.translate(settings), mainTextData },
    });
    counterparts.pair('view', view, copy);
  }
}

function copyColumnOrders(c: UserChange, source: List, list: List, counterparts: Counterparts) {
  const members = membersOfList(c, list);
  for (const field of schemaOf(c, source.id).elements) {
    const columns = storedColumnOrder(c, field);
    if (!columns) continue;
    // Columns of persons hold user ids, which stay the same; a column goes when even one of its
    // people is not a member of the copy. The other columns hold label ids, and the key given here
    // makes `translate` read the bare numbers as such: with 12 paired to 40 and 15 to 43, [[12],
    // [12, 15]] becomes [[40], [40, 43]].
    const copied = isOfType(field, 'Persons')
      ? columns.filter(ids => ids.every(id => members.includes(id)))
      : counterparts.translate(columns, 'categoryIds');
    storeColumnOrder(c, schemaOf(c, list.id).elementByUuid.get(counterparts.translate(field.uuid))!, copied);
  }
}

interface Copy {
  sourceId: number;
  listId: number;
  isTemplate?: boolean;
}

/** What all portions of the work need. */
export interface Copying {
  workspaceId: number;
  copies: Copy[];
  counterparts: StoredCounterparts;
}

/**
 * Links come when both of their ends exist, those on the start pages of wikis view by view. A copy that an earlier server
 * has begun has no steps for these, and leads them all at its end.
 */
export type Step =
  | { part: 'entries' | 'links'; copy: Copy; uuids: string[] }
  | { part: 'startPage'; viewId: number }
  | { part: 'end'; hasStartPages?: boolean };

/** A half-made copy goes when its maker loses a right that it takes, or has thrown it away. */
const halfMade = followUp<number[]>('halfMadeCopies');

export const removeHalfMadeCopies = halfMade.by((c, id) => {
  // Looks for the building mark as well as the ids, so lists that the last step has finished are
  // passed over.
  for (const list of lists(c).all({ id, isBuilding: true })) deleteList(c, list);
});

/** Only people who see the copy stay assigned. */
function copyEntries(c: UserChange, { sourceId, listId }: Copy, uuids: string[], counterparts: Counterparts) {
  const schema = schemaOf(c, sourceId);
  const members = membersOfList(c, lists(c).get(listId));
  // The uuids were settled in planning, perhaps portions ago. An entry that is no longer held
  // yields nothing here instead of failing the portion.
  const originals = uuids.flatMap(uuid => entriesOf(c, sourceId).get(uuid) ?? []);
  const valuesFor = (entry: SavedEntry) => {
    const { sortOrder, checklists } = entry;
    // These two belong to the entry itself and not to a field, so the loop below would not bring
    // them.
    const values: EntryValues = { sortOrder, checklists };
    for (const [key, value] of Object.entries(entry)) {
      const field = fieldOfKey(schema, key);
      // Values that are not stored are skipped. References and tags wait for `copyLinks`, since
      // the entries they name may not have been copied yet.
      if (!field?.isStored || field.name === 'references' || field.name === 'tags') continue;
      // A field that was added to the source after planning has no counterpart, and its values are
      // left out.
      if (!counterparts.has(field.element.uuid)) continue;
      // Runs through the members, so the result has their order: members 3, 5, 7 and persons [7,
      // 3] give [3, 7]. An empty value gives an empty list.
      const kept = field.name === 'persons' ? members.filter(id => (value as number[] | null)?.includes(id)) : value;
      // The key contains the uuid of the field, so it is translated as well. Only labels are
      // translated among the values; texts are copied as they are, and their links are led to the
      // copies later.
      values[counterparts.translate(key)] = field.name === 'categories' ? counterparts.translate(kept, key) : kept;
    }
    return { ...values, uuid: counterparts.translate(entry.uuid) };
  };
  const copy = (edit: ListEdit) => originals.forEach(entry => addEntry(edit, [], valuesFor(entry)));
  editEntries(c, listId, copy, { isQuiet: true });
  // Only after the edit, because listeners are handed the finished copy along with its original.
  for (const from of originals)
    entryCopied.emit(c, { from, to: entriesOf(c, listId).get(counterparts.translate(from.uuid))! });
}

function copyLinks(c: UserChange, { sourceId, listId }: Copy, uuids: string[], counterparts: Counterparts) {
  const fields = schemaOf(c, sourceId).elements;
  const textKeys = schemaOf(c, listId).elements.flatMap(field =>
    isOfType(field, 'Textfield') ? valueKey(field, 'text') : [],
  );
  const linksOf = (entry: SavedEntry, field: Element): EntryValues => {
    // Tells apart references into a list that is copied along and references into one that is not.
    // The former keep just the entries that have a counterpart and then name the copies. The
    // latter go on naming the same entries, and they stay or go together, by whether the maker of
    // the copy can read that list.
    const isElsewhere = isOfType(field, 'References') && !counterparts.has(field.elementData.childListUUID ?? '');
    const mayStay = (uuid: string) => (isElsewhere ? !!readableChildList(c, c.user.id, field) : counterparts.has(uuid));
    const references = valueOf(entry, field, 'references')?.filter(mayStay);
    const tags = valueOf(entry, field, 'tags');
    // Tags come along only when at least one reference is left.
    return references?.length
      ? counterparts.translate({ [valueKey(field, 'references')]: references, [valueKey(field, 'tags')]: tags })
      : {};
  };
  const link = (edit: ListEdit) => {
    for (const uuid of uuids) {
      // Either end may have disappeared between two portions; then there is nothing to link.
      const [entry, copy] = [entriesOf(c, sourceId).get(uuid), edit.entries.get(counterparts.translate(uuid))];
      if (!entry || !copy) continue;
      const links: EntryValues = Object.assign({}, ...fields.map(field => linksOf(entry, field)));
      // Reads the text from the copy, where an earlier step has put it, and so uses the keys of
      // the copy's own fields. The references above still have the original's keys until `linksOf`
      // translates them.
      for (const key of textKeys) if (copy[key]) links[key] = leadToCopies(c, copy[key] as string, counterparts);
      const places = schemaOf(c, sourceId).subentriesElements.flatMap(field =>
        (['path', 'parents'] as const).map(name => [valueKey(field, name), valueOf(entry, field, name)]),
      );
      // The places in the tree are spread last, so that the translated paths and parents win over
      // derived values under the same keys.
      putDifferences(edit, copy, {
        ...deriveValues(edit, copy, links),
        ...counterparts.translate(Object.fromEntries(places)),
      });
    }
  };
  editEntries(c, listId, link, { isQuiet: true });
}

const viewIdsOf = (c: UserChange, listId: number): number[] =>
  c.db.column('SELECT id FROM views WHERE listId = ?', [listId]);

/** Leads the links on the start page of a wiki to the copies. */
function leadStartPage(c: UserChange, viewId: number, counterparts: Counterparts) {
  // A view that was deleted after planning is not found, and its step does nothing.
  const view = listViews(c).find(viewId, { deprecated_at: null });
  const home = homeTextIn(view?.settings);
  if (!view || !home) return;
  const mainTextData = { ...home, text: leadToCopies(c, home.text, counterparts) };
  // Without a link to lead elsewhere the text stays the same, and the view is not written.
  if (mainTextData.text === home.text) return;
  updateView({ ...c, list: lists(c).get(view.listId) }, view, { settings: { ...view.settings, mainTextData } });
}

/** The live entries of each list, by its id, in portions that keep nobody waiting. */
function portionEntries(c: UserChange, sources: readonly List[]) {
  const portionsOf = new Map<number, string[][]>();
  let weight = 0;
  for (const source of sources) {
    const entries = liveEntries(c, source);
    const weights = weightsOf(c, schemaOf(c, source.id), entries);
    // SQLite's `total` gives 0 for a list without views, where `sum` would give null.
    const [settings = 0] = c.db.column<number>('SELECT total(octet_length(settings)) FROM views WHERE listId = ?', [
      source.id,
    ]);
    // The start pages of wikis weigh as much as long texts of entries.
    weight += sum(weights) + settings / lettersPerRecord;
    const uuids = entries.map(entry => entry.uuid);
    portionsOf.set(
      source.id,
      inGroups(uuids, atOnce.records, (_, index) => weights[index]!),
    );
  }
  // Measured over all lists together: several lists that are each light enough may still add up to
  // long work.
  return { portionsOf, isLong: weight > atOnce.records };
}

/** The copy of a list without its entries. */
function copyList(
  c: UserChange,
  { source, name = source.name, isBuilding, isTemplate }: Order,
  workspaceId: number,
  counterparts: Counterparts,
): Copy {
  // Both conditions are needed: a template copied within another app keeps its tags, apart from
  // the change that `ownTags` makes.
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
  // The order inside follows what is paired: views name fields and filters, and the settings of
  // the list may name all of these, so they are translated last.
  const list = createList(c, values, (_, made) => {
    copyFields(c, source, made, counterparts, retag);
    copyViews(c, source, made, counterparts);
    lists(c).update(made.id, { settings: counterparts.translate(omit(source.settings, unsharedAddons)) });
  });
  counterparts.pair('list', source, list);
  return { sourceId: source.id, listId: list.id, isTemplate };
}

/**
 * Makes copies of lists, still without their entries, and plans the rest. The whole copies have the fields, views,
 * filters, live entries, files and series of their originals. Links from one original to another lead from copy to copy,
 * also in texts. Members, comments and history stay behind.
 */
export function planCopies(c: UserChange, orders: Order[], workspaceId: number): Planned<Step[], Copying> {
  const counterparts = new Counterparts();
  const { portionsOf, isLong } = portionEntries(
    c,
    orders.map(({ source }) => source),
  );
  // All uuids are reserved before the first list is made. With two lists that refer to each other,
  // the settings of the first can then already name fields and the list of the second, though
  // neither exists yet.
  for (const { source, uuid } of orders) {
    counterparts.reserve(source, uuid);
    for (const field of schemaOf(c, source.id).elements) counterparts.reserve(field);
    const entryUuids = portionsOf.get(source.id)!.flat();
    // Drawn together and handed out by position, one for each entry. `copyOn` depends on these
    // pairs, because entries and their links may be written in different portions.
    const ownUuids = newUuids(entryUuids.length);
    for (const [index, entryUuid] of entryUuids.entries()) counterparts.reserve({ uuid: entryUuid }, ownUuids[index]);
  }
  const people = [c.user.id, ...membersOfWorkspace(c, workspaceId)];
  // Long work marks the new lists as being built even when the order did not ask for it, since
  // they remain without entries until later portions have run.
  const copies = changingReach(c, people, () =>
    orders.map(order => copyList(c, { ...order, isBuilding: order.isBuilding || isLong }, workspaceId, counterparts)),
  );
  // The fields were inserted first and got their final settings afterwards, so a schema held from
  // in between would be out of date for the steps.
  for (const { listId } of copies) forgetSchema(c, listId);

  // Entries of all lists come before the first links, as a link may lead into another list. For a
  // list of two portions and one of a single portion, that makes three steps of entries, three of
  // links, one for each view, and the end.
  const stepsFor = (part: 'entries' | 'links') =>
    copies.flatMap(copy => portionsOf.get(copy.sourceId)!.map(uuids => ({ part, copy, uuids })));
  const viewIds = copies.flatMap(({ listId }) => viewIdsOf(c, listId));
  const steps: Step[] = [
    ...stepsFor('entries'),
    ...stepsFor('links'),
    ...viewIds.map(viewId => ({ part: 'startPage' as const, viewId })),
    { part: 'end', hasStartPages: true },
  ];
  return {
    portions: isLong ? steps.map(step => [step]) : [steps],
    shared: { workspaceId, copies, counterparts: counterparts.toStore() },
    followUps: [halfMade.planned(copies.map(({ listId }) => listId))],
  };
}

/** Takes some of the planned steps. The last one gives the finished lists. */
export function copyOn(c: UserChange, steps: Step[], { copies, counterparts: stored }: Copying): List[] | undefined {
  // Asked again in every portion, because rights can be lost while the work goes on. For a
  // template, only the right to the copy is asked for.
  for (const { sourceId, listId, isTemplate } of copies) {
    requireList(c, listId, 'createListEntries');
    if (!isTemplate) requireList(c, sourceId, 'getList');
  }
  const counterparts = new Counterparts(stored);
  for (const step of steps)
    if (step.part === 'end') {
      const viewIds = step.hasStartPages ? [] : copies.flatMap(({ listId }) => viewIdsOf(c, listId));
      for (const viewId of viewIds) leadStartPage(c, viewId, counterparts);
      return copies.map(({ sourceId, listId }) => {
        const [source, list] = [lists(c).get(sourceId), lists(c).get(listId)];
        // Needs the copied fields and their members, and reads the labels through the pairs made
        // in planning. The building mark goes last, after orders and series are in place.
        copyColumnOrders(c, source, list, counterparts);
        copySeries(c, sourceId, listId, uuid => counterparts.translate(uuid));
        return updateList(c, list, { isBuilding: false });
      });
    } else if (step.part === 'startPage') leadStartPage(c, step.viewId, counterparts);
    else if (step.part === 'links') copyLinks(c, step.copy, step.uuids, counterparts);
    else copyEntries(c, step.copy, step.uuids, counterparts);
  // No lists yet: the step that ends the work was not among these.
  return undefined;
}
