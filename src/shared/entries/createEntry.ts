import type { Element } from '../records/element';
import { valueKey, type Entry, type EntryValues } from '../records/entry';
import { checkDependencies } from './checkDependencies';
import { deriveValues } from './deriveValues';
import { newSortOrder } from './entryOrder';
import { EntryRuleError } from './EntryRuleError';
import { getEntryDefaultsForElement } from './getEntryDefaultsForElement';
import { editOutlines, type OutlineEdit } from './OutlineEdit';
import { putEntry, type WriteContext } from './WriteContext';

/** `sortOrder` may be "highest" or "lowest". Keys that belong to no field (`id`, `originData`, …) are kept as given. */
export type NewEntryValues = EntryValues & { uuid: string };

export function createEntry(context: WriteContext, values: NewEntryValues): Entry {
  const entry = editOutlines(context, outlines => addEntry(context, outlines, values));
  return context.entries.get(entry.uuid) ?? entry;
}

/** Creates entries as the parent's last children in the outline of a Subentries field. Returns them as they stand. */
export function createSubentries(
  context: WriteContext,
  parentUuid: string,
  element: Pick<Element, 'uuid'>,
  given: readonly NewEntryValues[],
): Entry[] {
  const { entries } = context;
  const parent = entries.get(parentUuid);
  if (!parent) throw new EntryRuleError('NOT_FOUND', `ListEntry ${parentUuid} could not be found.`);
  const subentries = editOutlines(context, outlines => {
    const outline = outlines.find(outline => outline.element.uuid === element.uuid);
    if (!outline) throw new EntryRuleError('NOT_FOUND', `ListElement ${element.uuid} could not be found.`);
    const added = given.map(values => {
      outline.checkChildren(parent, outline.childrenOf(values));
      return addEntry(context, outlines, values, outline);
    });
    const uuids = new Set(added.map(entry => entry.uuid));
    const siblings = outline.childrenOf(entries.get(parentUuid) ?? parent).filter(uuid => !uuids.has(uuid));
    outline.writeChildren(parentUuid, [...siblings, ...uuids]);
    return added;
  });
  return subentries.map(entry => entries.get(entry.uuid) ?? entry);
}

export function createSubentry(
  context: WriteContext,
  parentUuid: string,
  element: Pick<Element, 'uuid'>,
  values: NewEntryValues,
): { parentEntry: Entry; subentry: Entry } {
  const [subentry] = createSubentries(context, parentUuid, element, [values]);
  return { parentEntry: context.entries.get(parentUuid)!, subentry: subentry! };
}

const beginnings = new WeakMap<WriteContext, { defaults: EntryValues; blank: Entry }>();

/** The fields' values for a new entry, and the entry before it gets any: the same for all that one write makes. */
function beginningIn(context: WriteContext) {
  const known = beginnings.get(context);
  if (known) return known;
  const { schema, now, writer } = context;
  const ofFields = schema.elements.map(each => getEntryDefaultsForElement(each, { now, timezone: writer?.timezone }));
  const defaults: EntryValues = Object.assign({}, ...ofFields);
  const blank: Entry = {
    uuid: '',
    listId: schema.list.id,
    displayString: '',
    sortOrder: 0,
    comment_count: 0,
    checklists: [],
    created_at: now,
    updated_at: now,
    deprecated_at: null,
    created_by: writer?.id ?? null,
    updated_by: writer?.id ?? null,
    deprecated_by: null,
  };
  const beginning = { defaults, blank: Object.assign({}, defaults, blank) };
  beginnings.set(context, beginning);
  return beginning;
}

/** One new entry's share of a write. It stands at the top level of every outline but the one it is `nestedIn`. */
export function addEntry(
  context: WriteContext,
  outlines: readonly OutlineEdit[],
  values: NewEntryValues,
  nestedIn?: OutlineEdit,
): Entry {
  const { defaults, blank } = beginningIn(context);
  const given: EntryValues = {};
  for (const outline of outlines) given[valueKey(outline.element, 'references')] = [];
  Object.assign(given, defaults);
  for (const [key, value] of Object.entries(values)) if (value !== undefined) given[key] = value;
  const changes = deriveValues(context, blank, given);
  checkDependencies(context, values.uuid, changes);
  for (const outline of outlines) outline.checkChildren({ ...blank, uuid: values.uuid }, outline.childrenOf(changes));

  const place = { uuid: values.uuid, listId: blank.listId, sortOrder: placeFor(context, values) };
  const entry = putEntry(context, blank, Object.assign(changes, place));
  for (const outline of outlines) {
    if (outline !== nestedIn) outline.touchTopLevel();
    outline.setChildren(entry.uuid, outline.childrenOf(entry), []);
  }
  return entry;
}

function placeFor({ entries, writer }: WriteContext, { sortOrder }: EntryValues) {
  if (sortOrder === 'highest' || sortOrder === 'lowest') return newSortOrder(entries, sortOrder);
  if (Number.isFinite(parseFloat(String(sortOrder)))) return sortOrder;
  return newSortOrder(entries, writer?.settings?.defaultSortOrderForNewEntries ?? 'lowest');
}
