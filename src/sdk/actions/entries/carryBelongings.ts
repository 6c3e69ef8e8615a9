import { entryIdOf } from '@/shared/entries/entryIdOf';
import { pairFields, type FieldMap } from '@/shared/entries/pairFields';
import type { Entry } from '@/shared/records/entry';
import type { Draft } from '../../core/resources/Data';
import { assignmentKey } from '../../core/resources/tables';

/** A moved entry, and the one that has taken over. */
export interface Succession {
  from: Entry;
  to: Entry;
}

/**
 * Hands personal tags, reminders, repetition rules and comments over to moved entries, all of them from one list to
 * one other. The records keep their times, so that the server's own versions win whenever they arrive.
 */
export function carryBelongings(draft: Draft, successions: Succession[], fieldMap: FieldMap = {}): void {
  const [first] = successions;
  if (!first) return;
  const [sourceListId, listId] = [first.from.listId, first.to.listId];
  const byOldId = new Map(successions.map(({ from, to }) => [entryIdOf(from), to]));
  const successors = new Map(successions.map(({ from, to }) => [from.uuid, to]));
  const [sources, targets] = [draft.elements(sourceListId), draft.elements(listId)];
  const pairs = Object.keys(fieldMap).length ? fieldMap : pairFields(sources.all(), targets.all());
  const fieldFor = (elementId: number) => targets.get(pairs[sources.find('id', elementId)?.uuid ?? ''] ?? '')?.id;

  for (const [oldId, to] of byOldId) {
    const key = assignmentKey({ listId: sourceListId, listEntryId: oldId });
    const assignment = draft.userTagAssignments.get(key);
    if (!assignment) continue;
    draft.userTagAssignments.delete(key);
    draft.userTagAssignments.set({ ...assignment, listId, listEntryId: entryIdOf(to) });
  }

  for (const reminder of draft.reminders.all()) {
    const to = byOldId.get(reminder.entryId);
    if (!to) continue;
    const elementId = reminder.elementId === null ? null : (fieldFor(reminder.elementId) ?? null);
    const offset = elementId === null ? null : reminder.offset;
    draft.reminders.set({ ...reminder, listId, entryId: entryIdOf(to), elementId, offset });
  }

  for (const rule of draft.recurrenceRules(sourceListId).all()) {
    const [to, elementId] = [byOldId.get(rule.entryId), fieldFor(rule.elementId)];
    if (!to) continue;
    draft.recurrenceRules(sourceListId).delete(rule.id);
    if (elementId === undefined) continue;
    // Once the move is saved, the rule has a new id.
    const id = to.occurrence?.ruleId ?? rule.id;
    draft.recurrenceRules(listId).set({ ...rule, id, listId, elementId, entryId: entryIdOf(to) });
  }

  const list = draft.lists.get(listId);
  for (const comment of draft.activities(sourceListId).all()) {
    const to = successors.get(comment.listEntryUUID ?? '');
    if (!to) continue;
    draft.activities(sourceListId).delete(comment.uuid);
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
