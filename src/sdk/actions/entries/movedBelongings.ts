import { uniq } from 'es-toolkit';
import type { RecurrenceRule, Reminder } from '@/shared/records/schedule';
import type { UserTagAssignment } from '@/shared/records/userTag';
import type { SaveContext } from '../../core/engine/ActionHandler';
import type { Draft } from '../../core/resources/Data';
import { assignmentKey } from '../../core/resources/tables';
import { unlessGone } from '../outdatedSaves';
import { carryComments, type Succession } from './carryBelongings';

interface Belongings {
  tagAssignments: UserTagAssignment[];
  reminders: Reminder[];
  rules: RecurrenceRule[];
}

const keyOf = ({ from }: Succession) => assignmentKey({ listId: from.listId, listEntryId: from.id! });

/**
 * Fetches the tags, reminders and repetition rules that have gone along with moved entries. Their pushes come after the
 * move's answer, or not at all while the socket is down. They are not guessed, because the next synchronization asks
 * only for later changes and would not correct a wrong guess.
 */
export async function fetchBelongings({ rest, serverData }: SaveContext, moved: Succession[]): Promise<Belongings> {
  const [oldIds, newIds] = [new Set(moved.map(({ from }) => from.id)), new Set(moved.map(({ to }) => to.id))];
  const hadTags = moved.some(each => serverData.userTagAssignments.get(keyOf(each))?.tagIds.length);
  const hadReminders = serverData.reminders.all().some(reminder => oldIds.has(reminder.entryId));
  const rulesOf = (listAllId: number) =>
    unlessGone(rest('GET lists/:listAllId/recurrence/rules', { params: { listAllId } }));
  const [tags, reminders, rules] = await Promise.all([
    hadTags ? rest('GET users/me/tags-and-assignments') : { tagAssignments: [] },
    hadReminders ? (rest('GET users/me/reminders') as Promise<Reminder[]>) : [],
    Promise.all(uniq(moved.flatMap(({ to }) => (to.occurrence ? to.listId : []))).map(rulesOf)),
  ]);
  return {
    tagAssignments: tags.tagAssignments.filter(each => oldIds.has(each.listEntryId) || newIds.has(each.listEntryId)),
    reminders: reminders.filter(reminder => newIds.has(reminder.entryId)),
    rules: rules.flatMap(ofList => ofList ?? []).filter(rule => newIds.has(rule.entryId)),
  };
}

export function takeInBelongings(draft: Draft, moved: Succession[], { tagAssignments, reminders, rules }: Belongings) {
  for (const assignment of tagAssignments) draft.userTagAssignments.set(assignment);
  for (const reminder of reminders) draft.reminders.set(reminder);
  for (const rule of rules) draft.recurrenceRules(rule.listId).set(rule);
  for (const { from, to } of moved) {
    // A series that moves along gets a new rule in the other list, so the old one goes.
    const left = draft.recurrenceRules(from.listId);
    if (to.occurrence) for (const rule of left.all()) if (rule.entryId === from.id) left.delete(rule.id);
  }
  carryComments(draft, moved);
}
