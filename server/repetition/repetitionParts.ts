import { recurrence } from '@/shared/constants/recurrence';
import { startOf } from '@/shared/dates/zonedTime';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { FieldMap } from '@/shared/entries/pairFields';
import { type SavedEntry, valueKey } from '@/shared/records/entry';
import type { Change } from '../core/change';
import type { SqlValue } from '../database';
import { entriesChanged, entriesDeleting, type EntryChange, entriesMoved } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { fieldChanged } from '../fields/announceFields';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { listChanged } from '../lists/listChanges';
import { ruleRoutes } from './ruleRoutes';
import {
  advance,
  announceRule,
  dateFieldOf,
  endRule,
  occurrences,
  type RuleRow,
  rules,
  updateRule,
  writeQuietly,
} from './rules';
import { schedulerParts, setTimer } from './scheduler';
import { originOf, slotAt, slotBeginning } from './series';

/** Keeps a rule's template fresh, and lets a task that was completed, by whatever request, bring on the next. */
function followEntry(c: Change, { before, entry: { uuid, listId } }: EntryChange) {
  const entry = entriesOf(c, listId).get(uuid);
  const occurrence = entry?.occurrence;
  if (!occurrence) return;
  const rule = rules(c).get(occurrence.ruleId);
  if (rule.entryId === entry.id) updateRule(c, rule, { template: entry });

  const { taskData } = schemaOf(c, listId);
  const isDone = isTaskDone(entry, taskData);
  if (rule.type !== recurrence.types.task || !before || isDone === isTaskDone(before, taskData)) return;
  writeQuietly(c, listId, [entry], {
    occurrence: { ...occurrence, state: isDone ? recurrence.states.taskDone : null },
  });
  if (isDone) bringOnNext(c, rules(c).get(rule.id), entry, occurrence.sequence);
}

/** A task without a date counts as one for today, the day on which it was ticked. */
function bringOnNext(c: Change, rule: RuleRow, done: SavedEntry, sequence: number) {
  const element = dateFieldOf(c, rule);
  const ownOrigin = originOf(rule, element, done);
  const origin = ownOrigin ?? slotBeginning(rule, sequence, startOf(c.clock.now(), 'day', rule.timezone));
  const slot = slotAt(rule, origin, sequence + 1);
  if (slot) advance(c, rule, slot, ownOrigin ? done : { ...done, [valueKey(element, 'hasTime')]: false });
}

/**
 * A series goes along with its newest entry, as a new rule of the other list that knows which positions are filled. An
 * earlier entry leaves its series. The entry that stays behind in the trash never repeats.
 */
function followMove(c: Change, from: SavedEntry, to: SavedEntry, fieldMap: FieldMap) {
  const { occurrence } = from;
  if (!occurrence) return;
  const rule = rules(c).get(occurrence.ruleId);
  if (rule.entryId !== from.id) return writeQuietly(c, from.listId, [from], { occurrence: null });
  const element = schemaOf(c, to.listId).elementByUuid.get(fieldMap[dateFieldOf(c, rule).uuid] ?? '');
  endRule(c, rule);
  if (!element || !isOfType(element, 'Date')) return;

  const place = { listId: to.listId, elementId: element.id, entryId: to.id, template: to };
  const { id: ruleId } = rules(c).insert({ ...rule, ...place, id: undefined });
  c.db.run('UPDATE occurrences SET ruleId = ? WHERE ruleId = ?', [ruleId, rule.id]);
  occurrences(c).update(occurrence.id!, { entryUuid: to.uuid });
  writeQuietly(c, to.listId, [to], { occurrence: { ...occurrence, ruleId } });
  announceRule(c, 'create', rules(c).get(ruleId));
}

/** `clause` is SQL. Each rule holds a copy of a task, which may be long, so they are read one by one, and ended ones never. */
function endRules(c: Change, clause: string, values: SqlValue[]) {
  const sql = `SELECT id FROM recurrenceRules WHERE deprecated_at IS NULL AND ${clause}`;
  for (const id of c.db.column<number>(sql, values)) endRule(c, rules(c).get(id));
}

export const repetitionParts = [
  ...ruleRoutes,
  ...schedulerParts,

  entriesChanged.on((c, { changes }) => changes.forEach(change => followEntry(c, change))),
  entriesMoved.on((c, { moves, fieldMap }) => moves.forEach(({ from, to }) => followMove(c, from, to, fieldMap))),

  // A rule holds a copy of its newest entry, so it is deleted with that entry.
  entriesDeleting.on((c, { list, entries }) => {
    const entryIds = entries.map(entry => entry.id);
    endRules(c, 'listId = ? AND entryId IN (SELECT value FROM json_each(?))', [list.id, JSON.stringify(entryIds)]);
    rules(c).delete({ listId: list.id, entryId: entryIds });
  }),

  fieldChanged.on((c, { element }) => {
    if (isOfType(element, 'Date') && !element.deprecated_at) return;
    endRules(c, 'listId = ? AND elementId = ?', [element.listId, element.id]);
  }),

  listChanged.on((c, { list, before }) => {
    if (before?.deprecated_at && !list.deprecated_at) c.afterCommit(() => setTimer(c));
  }),
];
