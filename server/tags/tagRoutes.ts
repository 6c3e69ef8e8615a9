/*
 * Answers the requests about a person's own tags and their places on entries, and keeps the
 * assignments in step when entries are moved, repeated or deleted. Saving the whole tag list runs
 * through `tagsToSave`, which may merge it with the stored tags, and then `saveTags`, which takes
 * deleted tags off the entries before `saveTag` deals with the items one by one. The event
 * handlers at the end use the same `changeTags` and `untag` as the routes, so their effects are
 * announced in the same way.
 */
import { mergeLabels } from '@/shared/edits/mergeLabels';
import type { SavedEntry } from '@/shared/records/entry';
import type { UserTag } from '@/shared/records/userTag';
import type { PushAction } from '@/shared/requests/socketMessages';
import type { Change, UserChange } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { Refusal } from '../core/Refusal';
import { color, filledText, integer, isRecord, listOf, nullable, optional, record, time, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { entriesDeleting, entriesMoved, entryRepeated } from '../entries/entryEvents';
import { tagLookup } from '../entries/lookups';
import { presentEntry } from '../entries/presentEntry';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists, userTags } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { reachChanged } from '../sharing/reach';
import { listsOf, mayInList } from '../sharing/rights';
import { changeTags, tagAssignments, untag } from './tagAssignments';

const newTagShape = { name: filledText(), colorHex: color, uuid: optional(uuid) };

/** Each of a person's devices reads all of them, and shows them all where one is chosen. */
const mostTags = 1000;

/**
 * `createTag` relies on this order: the last tag must be the one with the highest `sortOrder`. The
 * id settles ties.
 */
const liveTags = (c: UserChange) => userTags(c).all({ userId: c.user.id, deprecated_at: null }, 'sortOrder, id');

function announce(c: UserChange, action: PushAction, tag: UserTag): UserTag {
  userChanges.mark(c, c.user.id, 'userTags', tag.updated_at);
  pushToUsers(c, [c.user.id], { modelName: 'tags', action, data: tag });
  return tag;
}

/**
 * Without a given number the tag goes to the end: after 1, 2 and 5 it gets 6, and a person's first
 * tag gets 1.
 */
function createTag(c: UserChange, given: unknown, sortOrder = (liveTags(c).at(-1)?.sortOrder ?? 0) + 1) {
  return announce(c, 'create', userTags(c).insert({ ...checked(given, newTagShape), userId: c.user.id, sortOrder }));
}

/** A tag that the list leaves out stays as it is: the sender may not have heard of it yet. */
function saveTag(c: UserChange, given: unknown, place: number) {
  const { id, deprecated_at, ...values } = checked(given, {
    id: nullable(integer),
    deprecated_at: nullable(time),
    name: optional(filledText()),
    colorHex: optional(color),
    sortOrder: optional({ type: 'number', customCheck: Number.isFinite }),
  });
  // An item without an id is a new tag, unless it was deleted before it was ever saved; then there
  // is nothing to do. `createTag` checks the item again, since name and colour are optional here
  // but needed for a new tag.
  if (id == null) return deprecated_at ? undefined : createTag(c, given, values.sortOrder ?? place);
  const tag = userTags(c).get(id, { userId: c.user.id });
  // Deletion is final here: a device that still sends an edit of a deleted tag gets it back
  // unchanged.
  if (tag.deprecated_at) return tag;
  if (deprecated_at) {
    if (tag.isPrimary) throw new Refusal('BAD_REQUEST', 'REFUSALS.DEFAULT_TAG_STAYS');
    return announce(c, 'delete', userTags(c).update(id, { deprecated_at: stamp(c) }));
  }
  const changes = { ...values, sortOrder: values.sortOrder ?? place };
  // Without this comparison, saving a long list to rename one tag would write, mark and push all
  // the others as well.
  const isChanged = Object.entries(changes).some(([key, value]) => tag[key as keyof UserTag] !== value);
  return isChanged ? announce(c, 'update', userTags(c).update(id, changes)) : tag;
}

/** With a base, the tags' order is their order in the list, whatever their numbers. */
function tagsToSave(c: UserChange & { uncheckedBody: unknown }): unknown[] {
  const { tags, mergeBase } = checked(c.uncheckedBody, { tags: listOf(isRecord), mergeBase: nullable(record) });
  if (!mergeBase) return tags;
  const base = checked(mergeBase, { tags: listOf(isRecord) }).tags;
  const merged = mergeLabels<Partial<UserTag>>(liveTags(c), tags as Partial<UserTag>[], base as Partial<UserTag>[]);
  // Clearing the number makes `saveTag` fall back on the place, so the first merged tag gets 1,
  // the second 2.
  return merged.map(tag => ({ ...tag, sortOrder: undefined }));
}

/** Whoever has more from earlier times keeps them, and can change and delete them. */
function refuseTooManyTags(count: number, held: number) {
  // Someone who held 1200 may still have 1200 but not 1201; someone who held 10 may have up to
  // 1000. A `held` of 0 grants no exception.
  if (count > Math.max(mostTags, held)) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_TAGS', { count: mostTags });
}

function saveTags(c: UserChange, given: unknown[]): UserTag[] {
  // Counted before anything is saved, because the check at the end compares with it.
  const held = liveTags(c).length;
  // The list may also carry deleted tags, so this first bound is wider: with 10 held, 1010 items
  // pass.
  refuseTooManyTags(given.length, held + mostTags);
  const gone = given.flatMap(each => {
    const { id, deprecated_at } = each as Partial<UserTag>;
    return id && deprecated_at ? id : [];
  });
  // All deleted tags go in one pass, so a record that loses two of them is written and announced
  // once.
  if (gone.length) untag(c, tagAssignments(c).all({ userId: c.user.id }), new Set(gone));
  given.forEach((each, index) => saveTag(c, each, index + 1));
  const tags = liveTags(c);
  // Counts what is left, so someone with 1000 tags can delete one and create another in the same
  // request.
  refuseTooManyTags(tags.length, held);
  return tags;
}

/**
 * Copies the tags of each entry to its successor, for everyone who had tagged it, and returns the
 * old entries' records. Moving passes these on to `untag`; repeating leaves them as they are.
 */
function handOn(c: Change, successions: { from: SavedEntry; to: SavedEntry }[]) {
  const successors = new Map(successions.map(({ from, to }) => [from.id, to]));
  const held = tagAssignments(c).all({ listEntryId: [...successors.keys()] });
  // Emptied records are skipped, so the successor gets none for them. The edit ignores its
  // argument: tags the successor already had are replaced.
  for (const { userId, listEntryId, tagIds } of held)
    if (tagIds.length) changeTags(c, userId, successors.get(listEntryId)!, () => tagIds);
  return held;
}

export const tagRoutes = [
  route('GET users/me/tags-and-assignments', c => ({
    tags: liveTags(c),
    tagAssignments: tagAssignments(c).all({ userId: c.user.id, listId: listsOf(c, c.user.id).map(list => list.id) }),
  })),

  route('POST users/me/tags', c => {
    refuseTooManyTags(liveTags(c).length + 1, 0);
    return createTag(c, c.uncheckedBody);
  }),

  route('PUT users/me/tags', c => saveTags(c, tagsToSave(c))),

  route('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', c => {
    const { entry } = presentEntry(c, c.list.id, c.params.entryAllId, 'getListEntries');
    const tag = userTags(c).get(c.params.tagAllId, { userId: c.user.id });
    // A deleted tag is not put on, yet the request succeeds and answers with the entry's record.
    return changeTags(c, c.user.id, entry, ids => (tag.deprecated_at ? ids : [...ids, tag.id]));
  }),

  route('DELETE users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', c => {
    const { entry } = presentEntry(c, c.list.id, c.params.entryAllId, 'getListEntries');
    const tag = userTags(c).get(c.params.tagAllId, { userId: c.user.id });
    return changeTags(c, c.user.id, entry, ids => ids.filter(id => id !== tag.id));
  }),

  route('DELETE users/me/lists/:listAllId/tags/', c =>
    untag(c, tagAssignments(c).all({ userId: c.user.id, listId: c.list.id })),
  ),

  tagLookup.answeredBy((c, where) => tagAssignments(c).all(where)),
  entriesMoved.on((c, { moves }) => void untag(c, handOn(c, moves))),
  entryRepeated.on((c, succession) => void handOn(c, [succession])),
  entriesDeleting.on((c, { entries }) => void untag(c, tagAssignments(c).all({ listEntryId: entries.map(e => e.id) }))),
  reachChanged.on((c, { userId }) => userChanges.mark(c, userId, 'userTagAssignments')),

  onRepeatedAnswer((c, record) => {
    const own = { userId: c.user.id };
    // Only assignments have `tagIds`, so a record without them is looked up among the tags.
    if (!('tagIds' in record)) return userTags(c).find(record.uuid, own);
    const assignment = tagAssignments(c).find(record.uuid, own);
    // It has gone with its entry, or its list is lost: a device that has heard of that already would keep the tag.
    const isInSight = assignment && mayInList(c, c.user.id, lists(c).get(assignment.listId), 'getListEntries');
    return isInSight ? assignment : null;
  }),
];
