import { defaultApp } from '@/shared/constants/apps';
import { recurrence } from '@/shared/constants/recurrence';
import { MINUTE } from '@/shared/dates/zonedTime';
import { users } from '../accounts/users';
import { type Change, change } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { isReadable } from '../entries/HeldEntries';
import { advance, dateFieldOf, type RuleRow, rules } from './rules';
import { originOf, slotAt, slotsUpTo } from './series';

/** The machine may sleep or its clock be set, which no timer notices. */
const longestWait = 10 * MINUTE;
const waitAfterFault = MINUTE;

const timer = perServer((): { callOff?: () => void } => ({}));

const scheduledRules = (c: Context, clause: string, values: number[] = []) =>
  rules(c).select(
    `JOIN lists ON lists.id = listId WHERE dueAt IS NOT NULL AND lists.deprecated_at IS NULL ${clause}`,
    values,
  );

/** Sets the timer for the rule that is due first. */
export function setTimer(c: Context, shortestWait = 0): void {
  timer(c).callOff?.();
  const [first] = scheduledRules(c, 'ORDER BY dueAt LIMIT 1');
  const wait = first && Math.min(Math.max(first.dueAt! - c.clock.now(), shortestWait), longestWait);
  const { db, settings, clock, instances } = c;
  timer(c).callOff =
    wait === undefined ? undefined : clock.after(wait, () => runDue({ db, settings, clock, instances }));
}

/**
 * Makes what has fallen due since `dueAt`, and notes when the next one will. What lay before a rule was made is never
 * due.
 */
export function catchUp(c: Change, given: RuleRow): RuleRow {
  if (given.type !== recurrence.types.auto) return given;
  const origin = originOf(given, dateFieldOf(c, given))!;
  const past = slotsUpTo(given, origin, c.clock.now());
  const due = past.filter(slot => slot.start >= (given.dueAt ?? Infinity));
  const { id } = due.reduce((rule, slot) => advance(c, rule, slot), given);
  const last = past.at(-1) ?? origin;
  const next = slotAt(given, last, last.sequence + 1);
  const values = [next?.start ?? null, JSON.stringify(last), id];
  c.db.run('UPDATE recurrenceRules SET dueAt = ?, passed = ? WHERE id = ?', values);
  return rules(c).get(id);
}

/** One rule after another, with a turn for others in between: thousands may fall due at once. */
function runDue(server: Context, after: Pick<RuleRow, 'dueAt' | 'id'> = { dueAt: 0, id: 0 }, hasFailed = false) {
  const [rule] = scheduledRules(
    server,
    'AND dueAt <= ? AND (dueAt, recurrenceRules.id) > (?, ?) ORDER BY dueAt, recurrenceRules.id LIMIT 1',
    [server.clock.now(), after.dueAt!, after.id],
  );
  if (!rule) return setTimer(server, hasFailed ? waitAfterFault : 0);
  try {
    const user = rule.created_by === null ? null : users(server).get(rule.created_by);
    if (isReadable(server, rule.listId)) change(server, { user, appType: defaultApp.type }, c => catchUp(c, rule));
    else hasFailed = true;
  } catch (error) {
    hasFailed = true;
    console.error(error);
  }
  timer(server).callOff = server.clock.after(0, () => runDue(server, rule, hasFailed));
}

export const schedulerParts = [onStart(server => runDue(server)), onStop(c => timer(c).callOff?.())];
