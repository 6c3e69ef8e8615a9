/*
 * Moves what hangs on entries from their old list to the new one, within the draft. Pairs of old
 * and new entries are turned into lookup maps, and each kind of record is then rewritten to point
 * at the new list, entry and element. Comments are handled by a function of their own, which can
 * also be called alone.
 */
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { FieldMap } from '@/shared/entries/pairFields';
import type { Entry } from '@/shared/records/entry';
import type { Draft } from '../../core/resources/Data';
import { assignmentKey } from '../../core/resources/tables';

/** A moved entry, and the one that has taken over. */
export interface Succession {
  from: Entry;
  to: Entry;
}

/** Shows personal tags, reminders, repetition rules and comments at moved entries, all from one list to one other. */
export function carryBelongings(draft: Draft, successions: Succession[], fieldMap: FieldMap): void {
  // Both list ids are read from the first pair and used for the rest, which is why the pairs must
  // share one source and one target.
  const [first] = successions;
  if (!first) return;
  const [sourceListId, listId] = [first.from.listId, first.to.listId];
  const byOldId = new Map(successions.map(({ from, to }) => [entryIdOf(from), to]));
  const [sources, targets] = [draft.elements(sourceListId), draft.elements(listId)];
  // Goes from the old element's id to its uuid, through the field map to the new uuid, and from
  // there to the new id. The result is undefined if the target list holds no such element.
  const fieldFor = (elementId: number) => targets.get(fieldMap[sources.find('id', elementId)?.uuid ?? ''] ?? '')?.id;

  for (const [oldId, to] of byOldId) {
    const key = assignmentKey({ listId: sourceListId, listEntryId: oldId });
    const assignment = draft.userTagAssignments.get(key);
    if (!assignment) continue;
    // The key is built from list and entry, so the assignment has to be removed under the old key
    // and stored anew.
    draft.userTagAssignments.delete(key);
    draft.userTagAssignments.set({ ...assignment, listId, listEntryId: entryIdOf(to) });
  }

  for (const reminder of draft.reminders.all()) {
    const to = byOldId.get(reminder.entryId);
    if (!to) continue;
    // A reminder outlives the loss of its element: it stays on the entry with elementId null, and
    // the offset is cleared along with it.
    const elementId = reminder.elementId === null ? null : (fieldFor(reminder.elementId) ?? null);
    const offset = elementId === null ? null : reminder.offset;
    draft.reminders.set({ ...reminder, listId, entryId: entryIdOf(to), elementId, offset });
  }

  for (const rule of draft.recurrenceRules(sourceListId).all()) {
    const [to, elementId] = [byOldId.get(rule.entryId), fieldFor(rule.elementId)];
    if (!to) continue;
    draft.recurrenceRules(sourceListId).delete(rule.id);
    // Unlike a reminder, a rule can't do without its element. It leaves the old list in any case
    // and is dropped if the new one has no counterpart.
    if (elementId !== undefined)
      draft.recurrenceRules(listId).set({ ...rule, listId, elementId, entryId: entryIdOf(to) });
  }

  carryComments(draft, successions);
}

/** The comments keep their times, so that the server's versions replace them whenever those arrive. */
export function carryComments(draft: Draft, successions: Succession[]): void {
  const sourceListId = successions[0]?.from.listId;
  if (sourceListId === undefined) return;
  // Comments refer to their entry by uuid, so this map is keyed differently from the one in
  // carryBelongings.
  const successors = new Map(successions.map(({ from, to }) => [from.uuid, to]));
  for (const comment of draft.activities(sourceListId).all()) {
    const to = successors.get(comment.listEntryUUID ?? '');
    if (!to) continue;
    const { listId } = to;
    const list = draft.lists.get(listId);
    draft.activities(sourceListId).delete(comment.uuid);
    // If the new list isn't held, the comment keeps the old list's names and workspace but still
    // gets the new listId.
    draft.activities(listId).set({
      ...comment,
      ...(list && { workspaceId: list.workspaceId, listShortId: list.shortId, listName: list.name }),
      listId,
      listEntryUUID: to.uuid,
      listEntryId: to.id ?? null,
      listEntryShortId: to.shortId ?? null,
    });
  }
}
