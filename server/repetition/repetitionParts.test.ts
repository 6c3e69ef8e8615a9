/*
 * Runs repeating tasks end to end through requests to a test server whose clock the tests move by
 * hand. `setUp` makes a list with one task and a rule on it, then the tests tick, move or erase
 * tasks, or let time pass, and compare what the list holds afterwards. A rule of type `task` goes
 * on when its newest task is ticked, one of type `auto` when the clock passes a planned time.
 * Dates are written in UTC while the rules count in Berlin time, so a midnight there reads as
 * 23:00 of the day before in winter and 22:00 in summer.
 */
import { expect, test } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import { type SavedEntry, valueKey } from '@/shared/records/entry';
import type { RecurrencePattern } from '@/shared/records/schedule';
import { type OpenList, openList } from '../entries/testing/openList';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { rules } from './rules';

const dateKey = (list: OpenList) => valueKey(list.tagged('dueDate'), 'date');
const datesIn = async (list: OpenList) => (await list.entries({ orderBy: [] })).map(entry => entry[dateKey(list)]);
/**
 * Takes the last entry of an unsorted reading as the newest, so the tests depend on entries coming
 * back in the order they were made.
 */
const newestIn = async (list: OpenList) => (await list.entries({ orderBy: [] })).at(-1)!;

/** It is Monday, 2 March 2026, 10:00 in Berlin. */
async function setUp(date: string | null, pattern: Partial<RecurrencePattern>, hasTime = false) {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const due = home.tagged('dueDate');
  // The item starts out ticked so that a test can see the next task come with it unticked.
  const checklists = [{ uuid: 'steps', name: 'Steps', items: [{ text: 'Fill the can', checked: true }] }];
  const first = await home.add('Water', { [dateKey(home)]: date, [valueKey(due, 'hasTime')]: hasTime, checklists });
  // An undated task still sends a start, the present moment, which the route takes back to
  // midnight in Berlin: 2 March, 10:00 becomes 2026-03-01T23:00Z.
  const dateTimeStart = date ?? new Date(clock.time).toISOString();
  const rule = await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...home.at(first), elementAllId: due.id },
    body: { interval: 1, frequency: 'DAILY', type: 'task', timezone: 'Europe/Berlin', dateTimeStart, ...pattern },
  });
  return { clock, server, ann, home, first, rule, ruleParams: { ...home.params, ruleId: rule.id } };
}

// The first row crosses the night of 29 March, so its third midnight falls at 22:00 UTC instead of
// 23:00. In the last row the task lies on Wednesday, 4 March; it still counts as the first of
// three, and the Mondays 9 and 16 March follow.
test.each<[string, string | null, Partial<RecurrencePattern>, string[]]>([
  ['over the change of the clocks', '2026-03-27T23:00:00.000Z', { count: 3 }, ['03-27T23', '03-28T23', '03-29T22']],
  ['up to its last day', '2026-03-01T23:00:00.000Z', { until: '2026-03-03' }, ['03-01T23', '03-02T23']],
  ['from today without a date', null, { count: 2 }, ['03-01T23', '03-02T23']],
  [
    'from a day outside its pattern',
    '2026-03-03T23:00:00.000Z',
    { frequency: 'weekly', byDay: [{ weekday: 'MO' }], count: 3 },
    ['03-03T23', '03-08T23', '03-15T23'],
  ],
])('a task repeats %s', async (_, date, pattern, expected) => {
  const { home } = await setUp(date, pattern);
  // Four rounds are more than the longest row needs. Once a series has ended, its newest task is
  // already done, and setting it to done again is no change that `followEntry` acts on.
  for (let round = 0; round < 4; round++) await home.update(await newestIn(home), home.done);
  expect(await datesIn(home)).toEqual(expected.map(hour => `2026-${hour}:00:00.000Z`));
});

test('each task brings on one next, ever, whatever request completes it', async () => {
  const { ann, home, first, ruleParams } = await setUp('2026-03-01T23:00:00.000Z', {});
  // Completes the task through the bulk route, not by an update of the single entry, since the
  // next task must come from the change itself and not from one particular request.
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    params: { ...home.atField(home.tagged('stage')), bulkAction: 'set' },
    body: { selectAll: true, value: Object.values(home.done)[0] },
  });
  const second = await newestIn(home);
  expect(second).toMatchObject({
    ...home.open,
    occurrence: { sequence: 2 },
    checklists: [{ items: [{ checked: false }] }],
  });
  expect((await home.get(first)).occurrence).toMatchObject({ sequence: 1, state: 'taskDone' });
  // The rule's template has moved on from the first task to the second.
  expect(await ann.call('GET lists/:listAllId/recurrence/rules/:ruleId', { params: ruleParams })).toMatchObject({
    template: second,
  });

  // Erasing the newest task deletes the rule with it, so reopening and ticking the first one again
  // finds no series to continue.
  await home.trash(second);
  await home.erase(second);
  await home.update(first, home.open);
  await home.update(first, home.done);
  expect(await home.titles()).toEqual(['Water']);
});

test('a series moves with its task, and a tick that was made before the move still counts', async () => {
  const { ann, home, first } = await setUp('2026-03-01T23:00:00.000Z', {});
  const work = await openList(ann, 'Work');
  await home.move(first, work);
  // The tick still goes to the task under its old place in Home, yet the next task has to appear
  // in Work.
  await home.update(first, home.done);
  expect(await datesIn(work)).toEqual(['2026-03-01T23:00:00.000Z', '2026-03-02T23:00:00.000Z']);
  expect(await home.titles()).toEqual([]);
  const rulesOf = ({ params }: OpenList) => ann.call('GET lists/:listAllId/recurrence/rules', { params });
  // `followMove` ends the rule in Home and inserts a new one in Work, and the moved series must
  // point to that new rule.
  expect(await rulesOf(home)).toEqual([]);
  expect(await rulesOf(work)).toMatchObject([{ id: (await newestIn(work)).occurrence?.ruleId }]);
});

test('a rule on schedule skips the past, makes up once for a stop, and ends with its deletion', async () => {
  const { clock, server, ann, home, ruleParams } = await setUp('2026-02-20T12:00:00.000Z', { type: 'auto' }, true);
  const days = async () => (await datesIn(home)).map(date => String(date).slice(5, 10)).sort();
  const store = (sequence: number): Promise<SavedEntry> =>
    ann.call('POST lists/:listAllId/recurrence/rules/:ruleId/occurrences', { params: ruleParams, body: { sequence } });
  // The ten planned times from 20 February to 1 March were over when the rule was made, so they
  // bring no entries. The eleventh, on 2 March at 12:00 UTC, is the first that the clock reaches.
  expect(await days()).toEqual(['02-20']);
  clock.advance(DAY);
  expect(await days()).toEqual(['02-20', '03-02']);

  // Counted from 20 February as 1, position 13 is 4 March. Asking for it twice gives the same
  // entry, and the catching up below must not make it again.
  expect((await store(13)).uuid).toBe((await store(13)).uuid);
  // The server stands still from 3 to 6 March, so the first start adds 3 and 5 March around the
  // stored 4 March. The second start finds nothing left to make up.
  await server.restart(() => (clock.time += 3 * DAY));
  await server.restart();
  expect(await days()).toEqual(['02-20', '03-02', '03-03', '03-04', '03-05']);

  await ann.call('DELETE lists/:listAllId/recurrence/rules/:ruleId', { params: ruleParams });
  clock.advance(2 * DAY);
  // The five entries stay but are cut loose from the series, and two more days add no sixth.
  expect((await home.entries()).map(entry => entry.occurrence)).toEqual([null, null, null, null, null]);
});

test('a time that the clocks skip is late on that day alone, and a time that somebody chose stays', async () => {
  const { home } = await setUp('2026-03-28T01:30:00.000Z', {}, true);
  const tick = async (values = {}) => home.update(await newestIn(home), { ...values, ...home.done });
  await tick();
  await tick();
  // The series runs at 02:30 in Berlin. On 29 March that time does not exist, so the task falls at
  // 03:30, which is 01:30 UTC; on 30 March it is back at 02:30, now 00:30 UTC.
  expect(await datesIn(home)).toEqual(['03-28T01', '03-29T01', '03-30T00'].map(hour => `2026-${hour}:30:00.000Z`));

  // Both ticks write a date in the same request, and the next task counts from that date. The
  // first leads to 28 March 2027, when 02:30 is skipped again; the second puts that task at 08:00
  // in Berlin, and this chosen time carries over to 29 March.
  await tick({ [dateKey(home)]: '2027-03-27T01:30:00.000Z' });
  await tick({ [dateKey(home)]: '2027-03-28T06:00:00.000Z' });
  expect((await datesIn(home)).at(-1)).toBe('2027-03-29T06:00:00.000Z');
});

test('a series on schedule that began decades ago is only walked from where it stands, by its planned time', async () => {
  const { clock, server, home } = await setUp('2000-01-01T01:30:00.000Z', { type: 'auto' }, true);
  const days = async () => (await datesIn(home)).slice(1);
  // This stops on 29 March just after the slot that the clocks made late. The restart must go on
  // from the planned 02:30, not from the shifted 03:30.
  clock.advance(27 * DAY);
  await server.restart();
  clock.advance(2 * DAY);
  expect((await days()).slice(-4)).toEqual(
    ['28T01', '29T01', '30T00', '31T00'].map(hour => `2026-03-${hour}:30:00.000Z`),
  );
  const { passed } = rules(server.context).first({})!;
  // With 1 January 2000 as position 1, 31 March 2026 is 9586 days later and so position 9587.
  expect(passed).toMatchObject({ sequence: (Date.UTC(2026, 2, 31) - Date.UTC(2000, 0, 1)) / DAY + 1 });
});

test('after a stop, others are served before the second of many series goes on', async () => {
  const { clock, server, ann, home } = await setUp('2026-03-01T12:00:00.000Z', { type: 'auto' }, true);
  const dateTimeStart = '2026-03-01T12:00:00.000Z';
  const second = await home.add('Feed the cat', { [dateKey(home)]: dateTimeStart });
  await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...home.at(second), elementAllId: home.tagged('dueDate').id },
    body: { interval: 1, frequency: 'DAILY', type: 'auto', timezone: 'Europe/Berlin', dateTimeStart },
  });
  // Both series have missed 2 March at 12:00 UTC, but right after the start just the first has
  // been served.
  await server.restart(() => (clock.time += DAY));
  expect((await home.titles()).sort()).toEqual(['Feed the cat', 'Water', 'Water']);
  // No time passes here; it gives the waiting work its turn, and the second series catches up.
  clock.advance(0);
  expect((await home.titles()).sort()).toEqual(['Feed the cat', 'Feed the cat', 'Water', 'Water']);
});

test('a task whose date was cleared repeats from the day of ticking', async () => {
  const { home, first } = await setUp('2026-01-07T08:00:00.000Z', { frequency: 'weekly' }, true);
  await home.update(first, { [dateKey(home)]: null });
  await home.update(first, home.done);
  // The old date was a Wednesday, but the tick on Monday, 2 March sets the new origin. A week
  // later is 9 March, whose midnight in Berlin is 23:00 UTC on the 8th, and the task is a day
  // without a time.
  expect(await newestIn(home)).toMatchObject({
    [dateKey(home)]: '2026-03-08T23:00:00.000Z',
    [valueKey(home.tagged('dueDate'), 'hasTime')]: false,
    occurrence: { sequence: 2 },
  });
});

test('a series outlives an earlier task, but nothing is left of it once its newest is deleted for good', async () => {
  const { clock, ann, home, first, ruleParams } = await setUp('2026-03-01T12:00:00.000Z', { type: 'auto' }, true);
  const remove = (entry: SavedEntry) => home.trash(entry).then(() => home.erase(entry));
  clock.advance(DAY);
  // The rule's newest entry is by now the task of 2 March, so erasing the first leaves the rule
  // alive and 3 March still comes.
  await remove(first);
  clock.advance(DAY);
  expect(await datesIn(home)).toHaveLength(2);

  // This erases the entry that the rule holds as its template, and the rule goes with it. The task
  // of 2 March stays, without a series.
  await remove(await newestIn(home));
  clock.advance(2 * DAY);
  expect(await home.entries()).toMatchObject([{ [dateKey(home)]: '2026-03-02T12:00:00.000Z', occurrence: null }]);
  expect(await ann.outcome('GET lists/:listAllId/recurrence/rules/:ruleId', { params: ruleParams })).toBe('C2');
});

test.each(['task', 'field'])(
  'the deletion of its %s ends a series without reading its ended forerunners',
  async what => {
    const { server, ann, home, first, rule } = await setUp('2026-03-01T23:00:00.000Z', {});
    const field = { ...home.params, elementAllId: rule.elementId };
    // Posting the rule a second time ends the one before, which leaves an ended and a live rule on
    // the same task and field.
    await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
      params: { ...field, ...home.at(first) },
      body: rule,
    });
    // There may be thousands, each with a copy of a long task: more than the memory takes.
    server.context.db.run("UPDATE recurrenceRules SET template = 'unreadable' WHERE id = ?", [rule.id]);
    if (what === 'task') await home.trash(first).then(() => home.erase(first));
    else await ann.call('DELETE lists/:listAllId/elements/:elementAllId', { params: field });
    expect(rules(server.context).count({ deprecated_at: null })).toBe(0);
  },
);
