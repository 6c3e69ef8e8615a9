/*
 * Handles writing, editing and removing comments on entries, lists and workspaces. Comments are
 * activity rows, and an entry's comment_count is counted from them, so rows must be written before
 * the recount. The list routes for editing and removal find a comment through namedComment, which
 * follows moved entries, and store it through changeComment, which also pushes, recounts and
 * emits. Two listeners at the end carry comments along with moved entries and answer repeated
 * requests.
 */
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import type { SavedEntry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import {
  activities,
  ofEntry,
  ofList,
  ofWorkspace,
  pushWorkspaceActivities,
  recordActivity,
} from '../activities/recordActivity';
import type { Change, UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { Refusal } from '../core/Refusal';
import { filledText, nullable, optional, time, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { editEntries, putDifferences } from '../entries/editEntries';
import { entriesMoved } from '../entries/entryEvents';
import { presentEntry } from '../entries/presentEntry';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists, workspaces } from '../lists/tables';
import { pushActivities } from '../live/pushes';
import { mayInList, requireList, requireWorkspace } from '../sharing/rights';

const { COMMENT } = activityTypes.TYPE;

/**
 * Applies to new and edited texts; a removal stores its empty message without passing this check.
 */
const message = filledText(textLimits.text);

/** A comment was edited or removed. */
export const commentChanged = event<Activity>();

/**
 * Counts the rows anew instead of adding or subtracting one, so a second run does no harm. Removed
 * comments drop out through their deprecated_at. The list given must be the one that holds the
 * entry now.
 */
function recount(c: Change, listId: number, entryUuid: string) {
  const work = (edit: Parameters<typeof putDifferences>[0]) => {
    const entry = edit.entries.get(entryUuid)!;
    const comment_count = activities(c).count({ listEntryId: entry.id, type: COMMENT, deprecated_at: null });
    putDifferences(edit, entry, { comment_count });
  };
  editEntries(c, listId, work, { isQuiet: true });
}

/** One that was written offline keeps the time of its writing, but none can lie in the future. */
export function addComment(c: UserChange, place: List | Workspace, given: unknown, entry?: SavedEntry): Activity {
  const { created_at, ...values } = checked(given, { message, uuid: optional(uuid), created_at: nullable(time) });
  // Clamps to the span from 1970 to the server's now: 2999 becomes now, 1960 becomes the epoch. A
  // missing or null time is passed on as it is.
  const origin_created_at = created_at && isoTime(Math.min(Math.max(Date.parse(created_at), 0), c.clock.now()));
  const comment = recordActivity(c, place, { ...values, type: COMMENT, entry, origin_created_at });
  if (entry) recount(c, entry.listId, entry.uuid);
  return comment;
}

/** Whether any move of this entry began in the list. Each step goes to an earlier move, see `presentEntry`. */
const hasComeFrom = (c: Context, listId: number, uuid: string | null): boolean =>
  c.db.column(
    `WITH RECURSIVE moves AS (
       SELECT id, fromUuid, fromListId FROM entryMoves WHERE toUuid = ?
       UNION ALL SELECT earlier.id, earlier.fromUuid, earlier.fromListId
       FROM moves JOIN entryMoves AS earlier ON earlier.toUuid = moves.fromUuid AND earlier.id < moves.id
     ) SELECT 1 FROM moves WHERE fromListId = ? LIMIT 1`,
    [uuid, listId],
  ).length > 0;

/** The comment of the path, also when it has left the path's list with its entry. */
function namedComment(c: UserChange & { list: List; params: { activityAllId: string } }) {
  const comment = activities(c).get(c.params.activityAllId, { type: COMMENT });
  if (comment.listId === c.list.id) return { comment, list: c.list };
  // Say move 1 took the entry from list A to B and move 2 from B to C. The search starts at move
  // 2, steps back to move 1 and finds A, so A's path still reaches the comment. Without an entry
  // there is no move to follow, and the comment is refused.
  if (!hasComeFrom(c, c.list.id, comment.listEntryUUID)) throw new Refusal('NOT_FOUND');
  // The right is asked in the list that holds the comment now, so sharing the old list alone is
  // not enough.
  return { comment, list: requireList(c, comment.listId!, 'updateListActivities') };
}

/**
 * Stores first, so that the push carries the new row and the recount sees a deprecated_at just
 * set.
 */
function changeComment(c: Change, list: List, id: number, changes: Partial<Activity>): Activity {
  const comment = activities(c).update(id, changes);
  pushActivities(c, list, comment.deprecated_at ? 'delete' : 'update', [comment]);
  if (comment.listEntryUUID) recount(c, list.id, comment.listEntryUUID);
  commentChanged.emit(c, comment);
  return comment;
}

export const commentRoutes = [
  route('POST users/me/lists/:listAllId/entries/:entryAllId/activities', c => {
    const { entry } = presentEntry(c, c.list.id, c.params.entryAllId, 'createListActivities');
    // The entry may have moved on, so its own list is used and not the path's.
    return addComment(c, lists(c).get(entry.listId), c.uncheckedBody, entry);
  }),
  route('POST users/me/lists/:listAllId/activities', c => addComment(c, c.list, c.uncheckedBody)),
  route('POST users/me/workspaces/:workspaceAllId/activities', c => addComment(c, c.workspace, c.uncheckedBody)),

  route('PUT lists/:listAllId/activities/:activityAllId', c => {
    const { comment, list } = namedComment(c);
    if (comment.userId !== c.user.id) throw new Refusal('MISSING_PERMISSIONS');
    // Refused and not ignored, so that the author learns of the deletion and keeps the new words.
    if (comment.deprecated_at) throw new Refusal('NOT_FOUND', 'REFUSALS.COMMENT_WAS_DELETED');
    return changeComment(c, list, comment.id, c.body({ message }));
  }),

  // The record stays, so that offline copies learn of the removal; its words do not.
  route('DELETE lists/:listAllId/activities/:activityAllId', c => {
    const { comment, list } = namedComment(c);
    // Others than the author need the right to change the list, whereas editing is left to the
    // author alone.
    if (comment.userId !== c.user.id) requireList(c, list.id, 'updateList');
    // A second removal returns the stored row without a new stamp, push or recount.
    return comment.deprecated_at
      ? comment
      : changeComment(c, list, comment.id, { message: '', deprecated_at: stamp(c) });
  }),

  route('DELETE workspaces/:workspaceAllId/activities/:activityAllId', c => {
    const { id: workspaceId } = c.workspace;
    // Comments in lists carry a workspaceId too; asking for a null listId keeps them out of this
    // route.
    const comment = activities(c).get(c.params.activityAllId, { type: COMMENT, workspaceId, listId: null });
    if (comment.userId !== c.user.id) requireWorkspace(c, workspaceId, 'updateWorkspace');
    if (comment.deprecated_at) return comment;
    pushWorkspaceActivities(c, workspaceId, 'delete', null);
    return activities(c).update(comment.id, { message: '', deprecated_at: stamp(c) });
  }),

  entriesMoved.on((c, { moves }) => {
    // All their texts together may be more than the memory holds.
    const comments = c.db.all<{ id: number; listEntryId: number }>(
      `SELECT id, listEntryId FROM activities
       WHERE listEntryId IN (SELECT value FROM json_each(?)) AND type = ${COMMENT} ORDER BY id`,
      [JSON.stringify(moves.map(({ from }) => from.id))],
    );
    if (!comments.length) return;
    const successors = new Map(moves.map(({ from, to }) => [from.id, to]));
    // The first target stands for all, so the moves of one event must lead to the same list.
    const list = lists(c).get(moves[0]!.to.listId);
    const place = { ...ofWorkspace(workspaces(c).get(list.workspaceId)), ...ofList(list) };
    // Removed comments are moved as well; it is the push further down that leaves them out.
    for (const { id, listEntryId } of comments) {
      const changes = { ...place, ...ofEntry(successors.get(listEntryId)!), updated_at: stamp(c) };
      const columns = Object.keys(changes).map(column => `${column} = ?`);
      c.db.run(`UPDATE activities SET ${columns.join()} WHERE id = ?`, [...Object.values(changes), id]);
    }
    const { rows, isWhole } = activities(c).page(
      'WHERE id IN (SELECT value FROM json_each(?)) AND deprecated_at IS NULL ORDER BY id',
      [JSON.stringify(comments.map(({ id }) => id))],
    );
    // If the rows do not fit one page, null goes out instead of a part, and devices have to read
    // the comments themselves.
    pushActivities(c, list, 'create', isWhole ? rows : null);
    const commented = new Set(comments.map(comment => comment.listEntryId));
    // Runs after the rows were rewritten: with 2 live comments, the old entry falls to 0 and the
    // new one gets 2.
    for (const { from, to } of moves)
      if (commented.has(from.id)) for (const entry of [from, to]) recount(c, entry.listId, entry.uuid);
  }),

  onRepeatedAnswer((c, record) => {
    const comment = activities(c).find(record.uuid);
    // It has gone with its entry.
    if (!comment && 'listEntryUUID' in record) return null;
    const list = comment?.listId && lists(c).get(comment.listId);
    // Gives the comment as it is stored now, but undefined if it has no list or the user may no
    // longer read that list.
    return list && mayInList(c, c.user.id, list, 'getListActivities') ? comment : undefined;
  }),
];
