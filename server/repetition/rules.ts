import { toWallClock } from '@/shared/dates/zonedTime';
import { createEntry } from '@/shared/entries/createEntry';
import { putEntry } from '@/shared/entries/WriteContext';
import type { Element } from '@/shared/records/element';
import type { EntryValues, SavedEntry } from '@/shared/records/entry';
import type { RecurrenceRule } from '@/shared/records/schedule';
import { rooms } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { stamp } from '../core/stamp';
import { table } from '../core/table';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { entryRepeated } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { isVisitor, type ReaderId } from '../fields/fieldsAsSeenBy';
import { requireField, schemaOf } from '../fields/schemaOf';
import { push } from '../live/pushes';
import { membersOfList } from '../sharing/rights';
import { type Slot, valuesOfOccurrence } from './series';

export interface RuleRow extends RecurrenceRule {
  template: SavedEntry;
  /** When a rule on schedule makes its next entry; null for a task rule and at the end. */
  dueAt: number | null;
  /** The last position whose time has come, in a rule on schedule. */
  passed: Slot | null;
  created_by: number | null;
}

export const rules = table<RuleRow>('recurrenceRules');
export const occurrences = table<{ id: number; ruleId: number; sequence: number; entryUuid: string }>('occurrences');

export const dateFieldOf = (c: Context, rule: RecurrenceRule): Element =>
  requireField(schemaOf(c, rule.listId), rule.elementId);

export function ruleAsSeenBy(c: Context, readerId: ReaderId, row: RuleRow): RecurrenceRule {
  const { dueAt, passed, created_by, template, ...rule } = row;
  // The template of an ended series no longer follows its entry, which may be gone or reworded by now.
  const isWithheld = rule.deprecated_at && isVisitor(c, readerId, schemaOf(c, rule.listId).list);
  const shown = isWithheld ? { ...template, deprecated_at: rule.deprecated_at } : template;
  return { ...rule, template: entriesAsSeenBy(c, readerId, [shown])[0]! };
}

export function announceRule(c: Change, action: 'create' | 'delete', rule: RuleRow): RuleRow {
  const { list } = schemaOf(c, rule.listId);
  listChanges.mark(c, list.id, 'recurrenceRules', rule.updated_at);
  push(c, membersOfList(c, list).map(rooms.user), readerId => ({
    modelName: 'recurrence-rule',
    action,
    data: ruleAsSeenBy(c, readerId, rule),
    listIdentifier: list.id,
  }));
  return rule;
}

export function updateRule(c: Change, { id }: RuleRow, changes: Partial<RuleRow>): RuleRow {
  const rule = rules(c).update(id, changes);
  listChanges.mark(c, rule.listId, 'recurrenceRules', rule.updated_at);
  return rule;
}

/** Changes what belongs to the series, not to anybody's work on the entries. */
export function writeQuietly(c: Change, listId: number, entries: SavedEntry[], values: EntryValues): void {
  const write = (edit: ListEdit) => entries.forEach(({ uuid }) => putEntry(edit, edit.entries.get(uuid)!, values));
  if (entries.length) editEntries(c, listId, write, { isQuiet: true });
}

/** The entries stay, and repeat no more. */
export function endRule(c: Change, rule: RuleRow): RuleRow {
  if (rule.deprecated_at) return rule;
  const ended = announceRule(c, 'delete', rules(c).update(rule.id, { deprecated_at: stamp(c), dueAt: null }));
  const members = entriesOf(c, rule.listId)
    .all()
    .filter(entry => entry.occurrence?.ruleId === rule.id);
  writeQuietly(c, rule.listId, members, { occurrence: null });
  return ended;
}

/** Makes the entry for a position, unless one was ever made for it. */
export function fillSlot(
  c: Change,
  rule: RuleRow,
  { sequence, start, wallClock }: Slot,
  from: SavedEntry,
): SavedEntry | undefined {
  const ruleId = rule.id;
  if (occurrences(c).count({ ruleId, sequence })) return undefined;
  const element = dateFieldOf(c, rule);
  const values = valuesOfOccurrence(schemaOf(c, rule.listId), rule, element, from, start);
  const { id } = occurrences(c).insert({ ruleId, sequence, entryUuid: values.uuid });
  const isSkipped = toWallClock(start, rule.timezone) !== wallClock;
  const occurrence = { id, ruleId, sequence, state: null, ...(isSkipped && { skippedTime: wallClock }) };
  editEntries(c, rule.listId, edit => createEntry(edit, { ...values, occurrence }));
  const read = () => entriesOf(c, rule.listId).get(values.uuid)!;
  entryRepeated.emit(c, { from, to: read(), element });
  return read();
}

/**
 * Goes on with a series: the entry of this position, made now or earlier, becomes the one that the next is made from.
 */
export function advance(c: Change, rule: RuleRow, slot: Slot, from: SavedEntry = rule.template): RuleRow {
  fillSlot(c, rule, slot, from);
  const { entryUuid } = occurrences(c).first({ ruleId: rule.id, sequence: slot.sequence })!;
  const entry = entriesOf(c, rule.listId).get(entryUuid);
  const isNewest = entry?.occurrence?.ruleId === rule.id && slot.sequence > (rule.template.occurrence?.sequence ?? 0);
  return isNewest ? updateRule(c, rule, { entryId: entry.id, template: entry }) : rule;
}
