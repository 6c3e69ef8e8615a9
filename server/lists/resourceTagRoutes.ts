/*
 * Lets an app put its tags on folders, lists, fields and labels, or take them off. `writeTags`
 * reads and counts the whole request first, then groups the tags by folder and by list and asks
 * for the rights to each. Both routes share this path and differ in the `Retag` function they
 * pass, which computes the new tags without storing them. Fields and their labels are stored
 * before the list, whose settings are then worked out from the fields as they are now.
 */
import { groupBy, partition, sumBy } from 'es-toolkit';
import { apps } from '@/shared/constants/apps';
import { resourceTypes } from '@/shared/constants/resources';
import type { ResourceTag } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { event } from '../core/event';
import { Refusal } from '../core/Refusal';
import { filledText, integer, isRecord, listOf, oneOf } from '../core/shapes';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { requireList, requireWorkspace } from '../sharing/rights';
import { settingsWithTasks } from './furnishList';
import { updateList } from './listChanges';
import { isInbox } from './resourceTags';
import { elements, lists } from './tables';
import { updateWorkspace } from './workspaceChanges';

/** The tags of these fields, or of their labels, have changed in the database. `fieldParts` announces them. */
export const elementsRetagged = event<{ list: List; elements: Element[] }>();

const { workspaces: folderTags, lists: listTags } = apps.todos.resourceTags;

/** Only the server gives these, and an account cannot do without them. */
const reservedTags: string[] = [folderTags.defaultFolder, listTags.inbox];

/** On a folder, on a list, on all fields of a list, and on all labels of a field. */
const mostTags = 1000;
/** In one request. A folder or list is pushed whole to all its members. */
const mostWritten = 10_000;
/**
 * Folders and lists in one request, counted together. Tags on fields and labels count towards
 * their list, however many there are.
 */
const mostPlaces = 100;

/**
 * The order matters, because `readTag` takes the last key as the holder of the tag. For a label
 * the holder is `categoryId`, and the two before it say where the label is.
 */
const identifiers = {
  [resourceTypes.WORKSPACE]: ['workspaceId'],
  [resourceTypes.LIST]: ['listId'],
  [resourceTypes.LIST_ELEMENT]: ['listId', 'elementId'],
  [resourceTypes.CATEGORY]: ['listId', 'elementId', 'categoryId'],
} as const;

/** The last of its identifiers is that of what has the tag. */
function readTag(written: unknown) {
  const { resourceType, tag } = checked(written, {
    resourceType: oneOf(Object.values(resourceTypes)),
    tag: filledText(),
  }) as { resourceType: keyof typeof identifiers; tag: string };
  // Both routes read their tags here, so a reserved tag can be neither given nor taken off.
  if (reservedTags.includes(tag)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_AND_DEFAULT_FOLDER_STAY');
  const keys = identifiers[resourceType];
  // Only the identifiers of this type are read. Later steps rely on it: without an `elementId` the
  // tag is for the list itself, without a `categoryId` for the field.
  const ids = checked(written, Object.fromEntries(keys.map(key => [key, integer]))) as Record<string, number>;
  return { resourceType, tag, ids, id: ids[keys.at(-1)!]! };
}

type Written = ReturnType<typeof readTag>;
type Tagged = Pick<List, 'id' | 'resourceTags'>;
/** What each of those who are held has afterwards. */
type Retag = (c: UserChange, held: readonly Tagged[], written: readonly Written[]) => ResourceTag[][];

/** An app finds a field by its tag, and a field's labels too. So whoever gets one takes it from the others. */
const withTags: Retag = ({ appType, user }, held, written) => {
  // If a request gives the same tag to several holders, the last one wins: 'stage' for 4 and then
  // for 7 goes to 7 alone.
  const owners = new Map(written.map(({ tag, id }) => [tag, id]));
  const ownTags = groupBy([...owners], ([, id]) => id);
  const tags = held.map(({ id, resourceTags }) => {
    // Tags of other apps stay, and so do those that the request does not name. A named tag stays
    // only with its new owner, so a repeated request changes nothing.
    const kept = resourceTags.filter(each => each.appType !== appType || (owners.get(each.tag) ?? id) === id);
    const known = new Set(kept.flatMap(each => (each.appType === appType ? each.tag : [])));
    const added = (ownTags[id] ?? []).flatMap(([tag]) => (known.has(tag) ? [] : tag));
    return [...kept, ...added.map(tag => ({ appType, tag, isOwner: false, created_by: user.id }))];
  });
  // Counts all holders together. A place that is already above the limit can still be changed as
  // long as its count does not grow.
  const count = sumBy(tags, each => each.length);
  if (count > mostTags && count > sumBy(held, each => each.resourceTags.length))
    throw new Refusal('BAD_REQUEST', `There can be at most ${mostTags} tags in one place.`);
  return tags;
};

const withoutTags: Retag = ({ appType }, held, written) => {
  const named = new Set(written.map(({ tag, id }) => `${id} ${tag}`));
  return held.map(({ id, resourceTags }) =>
    resourceTags.filter(each => each.appType !== appType || !named.has(`${id} ${each.tag}`)),
  );
};

function requireAmong(held: readonly { id: number }[], ids: (number | undefined)[]) {
  // The set takes unknown values so that an undefined id can be looked up too. It is not found and
  // leads to the refusal.
  const known = new Set<unknown>(held.map(({ id }) => id));
  if (!ids.every(id => known.has(id))) throw new Refusal('NOT_FOUND');
}

/** Returns the fields that are named, or lose a tag to one that is. */
function retagFields(c: UserChange, list: List, written: readonly Written[], retag: Retag): Element[] {
  // In the Inbox the to-do app may add tags, but no field or label may end up with fewer. So it
  // cannot move a tag from one field to another there either.
  const keepsTags = isInbox(list) && c.appType === apps.todos.type;
  const retagged = <Held extends Tagged>(held: readonly Held[], named: readonly Written[]): Held[] =>
    retag(c, held, named).map((resourceTags, index) => {
      if (keepsTags && resourceTags.length < held[index]!.resourceTags.length)
        throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_NEEDS_ITS_FIELDS');
      return { ...held[index]!, resourceTags };
    });

  // Includes fields in the trash, which must give up a tag when another field gets it. Only live
  // fields may be named in a request, as the next check ensures.
  const fields = elements(c).all({ listId: list.id });
  const named = groupBy(written, ({ ids }) => ids.elementId!);
  requireAmong(
    fields.filter(field => !field.deprecated_at),
    written.map(({ ids }) => ids.elementId),
  );
  const ofFields = written.filter(({ ids }) => ids.categoryId === undefined);
  return retagged(fields, ofFields).flatMap(({ id, resourceTags, elementData }, index) => {
    const ofLabels = named[id]?.filter(({ ids }) => ids.categoryId !== undefined) ?? [];
    // A field that is not named can only lose tags, so comparing the numbers is enough to see
    // whether it changed.
    if (!named[id] && resourceTags.length === fields[index]!.resourceTags.length) return [];
    if (!ofLabels.length) return [elements(c).update(id, { resourceTags })];
    const labels = elementData.predefinedCategories ?? [];
    requireAmong(
      labels,
      ofLabels.map(label => label.id),
    );
    // Labels compete for a tag only within their own field, since just the labels of this field
    // are passed.
    const predefinedCategories = retagged(labels, ofLabels);
    return [elements(c).update(id, { resourceTags, elementData: { ...elementData, predefinedCategories } })];
  });
}

function retagList(c: UserChange, listId: number, written: readonly Written[], retag: Retag) {
  const [ofList, ofFields] = partition(written, ({ ids }) => ids.elementId === undefined);
  // Tags on the list itself need another right than tags on its fields. A request with both needs
  // both rights, and they are checked before anything of this list is written.
  if (ofList.length) requireList(c, listId, 'updateList');
  const list = ofFields.length ? requireList(c, listId, 'updateListElements') : lists(c).get(listId);
  const resourceTags = ofList.length ? retag(c, [list], ofList)[0] : undefined;
  if (!ofFields.length) return updateList(c, list, { resourceTags });

  const changed = retagFields(c, list, ofFields, retag);
  // Read again after the fields are stored, because `settingsWithTasks` must see the new tags.
  // Fields in the trash are left out here and in the event, even if they have just lost a tag.
  const fields = elements(c).all({ listId, deprecated_at: null });
  const updated = updateList(c, list, { resourceTags, settings: settingsWithTasks(list, fields) });
  return elementsRetagged.emit(c, { list: updated, elements: changed.filter(field => !field.deprecated_at) });
}

function writeTags(c: UserChange & { uncheckedBody: unknown }, retag: Retag) {
  const { resourceTags } = checked(c.uncheckedBody, { resourceTags: listOf(isRecord) });
  if (resourceTags.length > mostWritten)
    throw new Refusal('BAD_REQUEST', `A request names at most ${mostWritten} tags.`);
  // Every tag is read before the first write, so a malformed one is refused while nothing has been
  // changed.
  const [ofFolders, ofLists] = partition(resourceTags.map(readTag), ({ ids }) => ids.workspaceId !== undefined);
  const folders = groupBy(ofFolders, ({ id }) => id);
  const places = groupBy(ofLists, ({ ids }) => ids.listId!);
  if (Object.keys(folders).length + Object.keys(places).length > mostPlaces)
    throw new Refusal('BAD_REQUEST', `A request changes the tags of at most ${mostPlaces} folders and lists.`);
  // The ids have become text as keys of an object, hence `Number(id)`.
  for (const [id, written] of Object.entries(folders)) {
    const workspace = requireWorkspace(c, Number(id), 'updateWorkspace');
    updateWorkspace(c, workspace, { resourceTags: retag(c, [workspace], written)[0] });
  }
  for (const [id, written] of Object.entries(places)) retagList(c, Number(id), written, retag);
}

/**
 * Removing takes the same body as adding, so an app can send the same tags again to undo what it
 * added.
 */
export const resourceTagRoutes = [
  route('POST users/me/resource-tags', c => writeTags(c, withTags)),
  route('DELETE users/me/resource-tags', c => writeTags(c, withoutTags)),
];
