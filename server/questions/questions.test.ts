/*
 * Tests the questions that reach across lists, and the charts and groups within one: what they
 * count, whom they refuse and how they share memory. Most tests go through the server's routes as
 * a registered person or a guest; a few call `calendarOf` or `acrossLists` directly, to decide
 * what happens in the midst of a question. Memory limits are tested by setting `settings.memory`
 * and restarting, after which `entriesOf` brings a list back into memory where a test needs it
 * there.
 */
import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { users } from '../accounts/users';
import { inLine } from '../core/inLine';
import { entriesOf, isHeld } from '../entries/HeldEntries';
import { type OpenList, openList } from '../entries/testing/openList';
import { lists } from '../lists/tables';
import type { TestPerson, TestServer } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { calendarOf } from './calendarOf';
import { acrossLists } from './findInList';

/** The clock stands on 2 March; Ann lives in Berlin. */
async function start() {
  const server = await useTestServer({ clock: new TestClock() });
  const ann = await server.register('Ann', { timezone: 'Europe/Berlin' });
  const list = await openList(ann);
  const dueDate = list.tagged('dueDate');
  const due = (date: string, duration: string | null = null) => ({
    [valueKey(dueDate, 'date')]: date,
    [valueKey(dueDate, 'hasTime')]: true,
    [valueKey(dueDate, 'duration')]: duration,
  });
  const source = { listId: list.list.id, dateElementId: dueDate.id };
  // Berlin is an hour ahead of UTC in early March, so this runs from Monday, 2 March, 00:00 to the
  // last millisecond of Sunday, 8 March.
  const week = { dateFrom: '2026-03-01T23:00:00.000Z', dateTo: '2026-03-08T22:59:59.999Z' };
  return { server, ann, list, dueDate, due, source, week };
}

const titles = (entries: { displayString: string }[]) => entries.map(entry => entry.displayString);

test("the calendar counts by the reader's days, pages within each, and shows what a series will bring", async () => {
  const { ann, list, dueDate, due, source, week } = await start();
  // Four days from 27 February end on 3 March, so this one touches the week, but it is counted on
  // 27 February. The next one begins at the same time without a duration and stays out.
  await list.add('Reaches in', due('2026-02-27T10:00:00.000Z', '4 day'));
  await list.add('Over', due('2026-02-27T10:00:00.000Z'));
  // In Berlin this is 00:30 on 3 March, so it counts for the 3rd and comes first on that day.
  await list.add('After midnight', due('2026-03-02T23:30:00.000Z'));
  await list.add('Noon', due('2026-03-03T11:00:00.000Z'));
  // Done tasks count in the total of their day but not in the filtered one, which makes 3 and 2
  // for 3 March. The trashed one counts in neither.
  await list.add('Done', { ...due('2026-03-03T08:00:00.000Z'), ...list.done });
  await list.trash(await list.add('Trashed', due('2026-03-03T08:00:00.000Z')));
  const water = await list.add('Water', due('2026-03-04T07:00:00.000Z'));
  const rule = await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...list.at(water), elementAllId: dueDate.id },
    body: { interval: 1, frequency: 'DAILY', type: 'auto', count: 4 } as never,
  });
  // The series has the days from 4 to 7 March as sequences 1 to 4. Storing the third makes it an
  // ordinary entry on 6 March, so only 2 and 4 are left to be shown as coming.
  await ann.call('POST lists/:listAllId/recurrence/rules/:ruleId/occurrences', {
    params: { ...list.params, ruleId: rule.id },
    body: { sequence: 3 },
  });

  const open = { elementId: list.tagged('stage').id, filterCategories: Object.values(list.open)[0] };
  const sources = [{ ...source, filter: { AND: { TERMS: [open] } } }];
  const calendar = await ann.call('POST users/me/entries/calendar', { body: { ...week, sources, limitPerDay: 1 } });
  // With one entry per day, "Noon" gives way to "After midnight" on 3 March. The second "Water" is
  // the stored third occurrence.
  expect(titles(calendar.listEntries)).toEqual(['Reaches in', 'After midnight', 'Water', 'Water']);
  const days = { '2026-02-27': 1, '2026-03-04': 1, '2026-03-06': 1 };
  expect(await ann.call('POST users/me/entries/calendar-aggregations', { body: { ...week, sources } })).toEqual({
    listEntriesTotalPerDay: { ...days, '2026-03-03': 3 },
    listEntriesFilteredTotalPerDay: { ...days, '2026-03-03': 2 },
  });
  expect(
    calendar.virtualOccurrences.map(entry => [entry.id, entry.occurrence, entry[valueKey(dueDate, 'date')]]),
  ).toEqual([
    [undefined, { ruleId: rule.id, sequence: 2 }, '2026-03-05T07:00:00.000Z'],
    [undefined, { ruleId: rule.id, sequence: 4 }, '2026-03-07T07:00:00.000Z'],
  ]);
});

test('on a device far from home, the calendar reads and counts by the days of that device', async () => {
  const { ann, list, dueDate, due, source } = await start();
  // A day without a time: this instant is midnight of 2 March in Berlin but still 1 March in Los
  // Angeles. It must count as 2 March for both.
  await list.add('Monday', { ...due('2026-03-01T23:00:00.000Z'), [valueKey(dueDate, 'hasTime')]: false });
  // In Los Angeles this is 20:00 on 2 March, though the date in UTC is already the 3rd.
  await list.add('Monday evening', due('2026-03-03T04:00:00.000Z'));
  const calendar = await ann.call('POST users/me/entries/calendar', {
    body: {
      dateFrom: '2026-03-02T08:00:00.000Z',
      dateTo: '2026-03-09T06:59:59.999Z',
      timezone: 'America/Los_Angeles',
      sources: [source],
    },
  });
  expect(titles(calendar.listEntries)).toEqual(['Monday', 'Monday evening']);
  expect(calendar.listEntriesTotalPerDay).toEqual({ '2026-03-02': 2 });
});

test('a chart sums by period or by group, and a list can be cut into groups', async () => {
  const { ann, list, dueDate, due } = await start();
  const [hours, stage] = [await list.addField('Number', 'Hours'), list.tagged('stage')];
  const takes = (number: number) => ({ [valueKey(hours, 'number')]: number });
  // Half past midnight on 1 March in Berlin, so its hour belongs to March: 1 + 2 from "B" make 3.
  // By UTC it would fall into February.
  await list.add('A', { ...due('2026-02-28T23:30:00.000Z'), ...takes(1) });
  await list.add('B', { ...due('2026-03-20T10:00:00.000Z'), ...takes(2), ...list.done });
  await list.add('C', { ...due('2026-01-20T10:00:00.000Z'), ...takes(4) });
  // Without a date it is missing from the chart by month, but it counts in the chart by stage: 1 +
  // 4 + 8 = 13 for the open tasks.
  await list.add('D', takes(8));
  const chart = (elementId: number) =>
    ann.call('POST lists/:listAllId/entries/filter/graph', {
      params: list.params,
      body: {
        graphParameters: {
          xAxisElementParams: [{ elementId, aggregateInterval: 'months' }],
          yAxisElementParams: [{ elementId: hours.id, aggregateModus: 'sum', identifier: 'y' }],
        },
      },
    });
  // The months begin at midnight in Berlin, so January starts at 23:00 UTC on 31 December and
  // March at 23:00 UTC on 28 February.
  const [minimum, maximum] = ['2025-12-31T23:00:00.000Z', '2026-02-28T23:00:00.000Z'];
  expect(await chart(dueDate.id)).toMatchObject({
    graphData: [
      { date: minimum, y: 4 },
      { date: maximum, y: 3 },
    ],
    minAndMaxValues: { minimum, maximum },
  });
  const [todo, done] = stage.elementData.predefinedCategories!;
  expect((await chart(stage.id)).graphData).toEqual([
    { groupName: todo!.name, y: 13 },
    { groupName: done!.name, y: 2 },
  ]);

  const page = (body: object) => ann.call('POST lists/:listAllId/entries/filter/list', { params: list.params, body });
  // "B" was added second but is done, so the task style puts it last.
  expect(titles((await page({ taskStyle: true })).listEntries)).toEqual(['A', 'C', 'D', 'B']);
  // Excluding a group takes its entries off the page, while its count is still given.
  const grouped = await page({ groupByElementId: stage.id, exclude: [[todo!.id]] });
  expect(titles(grouped.listEntries)).toEqual(['B']);
  expect(grouped.countDataPerGroup).toMatchObject([
    { ...list.open, total: 3 },
    { ...list.done, total: 1 },
  ]);
});

test("no question across lists reaches somebody else's list, or the hidden fields of a published one", async () => {
  const { server, ann, list, dueDate, due, source, week } = await start();
  const eve = await server.register('Eve');
  const shared = await openList(ann, 'Published');
  await list.add('Secret', due('2026-03-03T11:00:00.000Z'));
  await shared.add('Public', { [valueKey(shared.tagged('notes'), 'text')]: 'Secret' });
  await ann.call('PUT lists/:listAllId/publish', { params: shared.params, body: {} });
  // The text "Secret" stands in the notes of the published list, so hiding that field is what must
  // keep it from visitors.
  for (const tag of ['notes', 'dueDate']) {
    const params = shared.atField(shared.tagged(tag));
    await ann.call('PUT lists/:listAllId/elements/:elementAllId', { params, body: { visibleInPublicList: false } });
  }

  // Counts per day would give away the dates of a hidden field even if no entry were shown, so
  // asking by that field must be refused too.
  const hiddenDates = { listId: shared.list.id, dateElementId: shared.tagged('dueDate').id };
  const outcomes = await Promise.all([
    eve.outcome('POST users/me/entries', { body: { sources: [source] } }),
    eve.outcome('POST users/me/entries/calendar', { body: { ...week, sources: [source] } }),
    eve.outcome('POST users/me/entries/calendar-aggregations', { body: { ...week, sources: [hiddenDates] } }),
    server.guest.outcome('POST users/me/entries', { body: { sources: [source] } }),
    server.guest.outcome('POST users/me/entries/calendar', { body: { ...week, sources: [source] } }),
    ann.outcome('POST users/me/entries/calendar', { body: { ...week, dateTo: '9999-01-01', sources: [source] } }),
    ann.outcome('POST lists/:listAllId/entries/filter/kanban', {
      params: list.params,
      body: { elementIdX: dueDate.id },
    }),
  ]);
  // Eve and the guest are refused for what they may not read. The last two outcomes are Ann's, for
  // questions about her own list.
  expect(outcomes).toEqual(['C2', 'C2', 'C2', 'S2', 'S2', 'C1', 'C1']);
  // The search does not refuse a list that is closed to the asker; it just finds nothing there.
  const found = await eve.call('GET entries/search', { query: { query: 'Secret', listIds: [source.listId] } });
  expect(found.listEntries).toEqual([]);
  for (const visitor of [eve, server.guest]) {
    const published = await visitor.call('POST users/me/entries', { body: { sources: [{ listId: shared.list.id }] } });
    expect(titles(published.listEntries)).toEqual(['Public']);
    // Looks through the whole answer as text, so the hidden notes would be noticed under whatever
    // key they came.
    expect(JSON.stringify(published)).not.toContain('Secret');
  }
});

test('a page across lists holds as many tasks as were asked for, unless they do not fit into memory', async () => {
  const { server, ann, list, source } = await start();
  await list.add('Tea');
  // Each round copies all tasks and so doubles them: ten rounds turn 1 into 1,024.
  for (let tasks = 1; tasks < 1024; tasks *= 2)
    await ann.call('POST lists/:listAllId/entries/copy/filter', { params: list.params, body: { shouldCopyAll: true } });
  const ask = (paging: object) => ann.call('POST users/me/entries', { body: { sources: [source], ...paging } });
  expect((await ask({ limit: 1_000_000 })).listEntries).toHaveLength(1024);
  // A page may take a sixteenth of the memory, here a quarter of the list's size, so all 1,024
  // tasks are refused as one page. While searching, a third of the memory may be used, which
  // leaves room for the whole list.
  server.settings.memory = entriesOf(server.context, list.list.id).size * 4;
  await server.restart();
  await expect(ask({ limit: 1_000_000 })).rejects.toThrow('too much to look through');
  // `skip` 1014 with `limit` 10 asks for the very last tasks, so all 1,024 must be kept in order
  // to find them.
  for (const skip of [90, 1014])
    expect(await ask({ skip, limit: 10 })).toMatchObject({ filteredTotal: 1024, listEntries: { length: 10 } });
});

test('what comes before a late page has no room beside lists that fill the memory, so some are let go', async () => {
  const { server, ann } = await start();
  const [asked, other] = [await openList(ann, 'Asked'), await openList(ann, 'Other')];
  for (const list of [asked, other])
    for (let count = 0; count < 12; count++)
      await list.add('Tea', { [valueKey(list.tagged('notes'), 'text')]: 'x'.repeat(100_000) });
  // At about a byte per letter, one entry takes 100,000 bytes, well below a sixteenth of this,
  // 275,000. Twelve take 1.2 million, which is above that but below a third, about 1.47 million,
  // so the question is still answered.
  server.settings.memory = 4_400_000;
  await server.restart();
  const isOtherHeldAfter = async (skip: number) => {
    // Brings the other list into memory before each question, so that the result shows what this
    // one question has done.
    entriesOf(server.context, other.list.id);
    await ann.call('POST users/me/entries', { body: { sources: [{ listId: asked.list.id }], skip, limit: 1 } });
    return isHeld(server.context, other.list.id);
  };
  expect([await isOtherHeldAfter(0), await isOtherHeldAfter(11)]).toEqual([true, false]);
});

test("starred and assigned entries come from every list that the asker may read, the stars being the asker's own", async () => {
  const { server, ann, list } = await start();
  const [eve, hidden] = [await server.register('Eve'), await openList(ann, 'Hidden')];
  // Eve gets only the first list. The list "Hidden" remains Ann's alone, so its entry must be
  // missing from Eve's answer though it is assigned to the same person.
  await ann.share(list.list, eve);
  const assigned = (to: typeof list) => ({ [valueKey(to.tagged('assignments'), 'persons')]: [ann.id] });
  const starred = await list.add('Starred');
  await list.add('Assigned', assigned(list));
  await hidden.add('Hidden', assigned(hidden));
  const { tags } = await ann.call('GET users/me/tags-and-assignments');
  await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', {
    params: { ...list.at(starred), tagAllId: tags[0]!.id },
  });

  const answers = async (asker: typeof ann) => {
    const byTag = await asker.call('POST users/me/entries/tags', { body: {} });
    const byPerson = await asker.call('POST users/me/entries/assigned-to/:assignedToUserAllId', {
      params: { assignedToUserAllId: ann.id },
      body: {},
    });
    // Sorted, so the test does not depend on the order in which entries of different lists arrive.
    return [titles(byTag.listEntries), titles(byPerson.listEntries).sort()];
  };
  expect(await answers(ann)).toEqual([['Starred'], ['Assigned', 'Hidden']]);
  // Eve may read the starred entry, but the star is Ann's, so her own answer has none.
  expect(await answers(eve)).toEqual([[], ['Assigned']]);
});

/**
 * The reader that the questions expect, put together without a request, for tests that call them
 * directly.
 */
const readerOn = ({ context }: TestServer, { id }: TestPerson) => ({
  ...context,
  user: users(context).get(id),
  appType: 'todos',
});

/** Long enough for whatever waits for nobody else. */
async function someTurns() {
  // Each turn lets the event loop go round once. A question that has not begun after these is
  // taken to be waiting.
  for (let turn = 0; turn < 100; turn++) await setImmediate();
}

test('a question waits for others only where much must be read, for itself or for all at once', async () => {
  const { server } = await start();
  const asked: Record<string, { person: TestPerson; list: OpenList }> = {};
  for (const [name, letters] of Object.entries({
    long: 80_000,
    longer: 80_000,
    short: 20_000,
    small: 20_000,
    held: 9,
  })) {
    // Each list has its own person, since questions of the same person would wait for each other
    // anyway.
    const person = await server.register(name);
    const list = await openList(person, name);
    await list.add('Tea', { [valueKey(list.tagged('notes'), 'text')]: 'x'.repeat(letters) });
    asked[name] = { person, list };
  }
  // Of the short ones, there is room for one beside the line.
  server.settings.memory = 16 * 60_000;
  await server.restart();
  // A list in memory adds nothing to the bytes to be read, so its question begins at once, however
  // full the line is.
  entriesOf(server.context, asked.held!.list.list.id);

  const begun: string[] = [];
  const ends: Record<string, () => void> = {};
  const answers = Object.entries(asked).map(([name, { person, list }]) => {
    // `acrossLists` looks at the socket once a question's turn has come. An empty one has no
    // `destroyed`, so the sender counts as still there.
    const c = { ...readerOn(server, person), http: { request: { raw: { socket: {} } } } as never };
    return acrossLists(c, [list.list.id], () => {
      begun.push(name);
      // The question stays open until its end is called, which lets the test choose the order in
      // which they finish.
      return new Promise<void>(end => (ends[name] = end));
    });
  });
  await someTurns();
  // `splice(0)` also empties the record, so the next check sees only those that have begun since.
  expect(begun.splice(0).sort()).toEqual(['held', 'long', 'short']);
  for (const [ended, next] of [
    ['long', 'longer'],
    ['longer', 'small'],
  ] as const) {
    // "short" stays open all this time and keeps its room beside the line, so "small" has to go
    // through the line, behind "longer".
    ends[ended]!();
    await someTurns();
    expect(begun.splice(0)).toEqual([next]);
  }
  // Ending a question a second time does nothing, as its promise is already settled.
  for (const end of Object.values(ends)) end();
  await Promise.all(answers);
});

/** The list of a task that is due each day. */
async function dailyList(person: TestPerson, name: string) {
  const list = await openList(person, name);
  const dueDate = list.tagged('dueDate');
  // Due on 2 March in Berlin and repeated once, so within the week the list has one stored entry
  // and one coming occurrence, both with the same title.
  const task = await list.add(name, { [valueKey(dueDate, 'date')]: '2026-03-01T23:00:00.000Z' });
  await person.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...list.at(task), elementAllId: dueDate.id },
    body: { interval: 1, frequency: 'DAILY', type: 'auto', count: 2 } as never,
  });
  return { ...list, source: { listId: list.list.id, dateElementId: dueDate.id } };
}

test('a question that had to wait passes over the lists that were deleted or closed to the asker meanwhile', async () => {
  const { server, ann, week } = await start();
  const bob = await server.register('Bob');
  const [closed, deleted, own] = [
    await dailyList(ann, 'Closed'),
    await dailyList(ann, 'Deleted'),
    await dailyList(bob, 'Own'),
  ];
  const { access } = await ann.share(closed.list, bob);
  await ann.share(deleted.list, bob);

  let goOn = () => {};
  // Takes the same line that `acrossLists` uses for Bob, so both of his questions wait behind it
  // until `goOn` is called.
  void inLine(server.context, `questions of ${bob.id}`, () => new Promise<void>(end => (goOn = end)));
  const sources = [closed, deleted, own].map(({ source }) => source);
  const calendar = bob.call('POST users/me/entries/calendar', { body: { ...week, sources } });
  const page = bob.call('POST users/me/entries', { body: { sources: sources.map(({ listId }) => ({ listId })) } });
  // Lets both questions get as far as the line before the lists are taken from Bob.
  await someTurns();
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...closed.params, accessAllId: access.id },
  });
  await ann.call('DELETE lists/:listAllId', { params: deleted.params });
  // The list goes into the trash first and is deleted from there, so it can no longer be found at
  // all when the questions go on.
  await ann.call('DELETE deprecated-lists/:listAllId', { params: deleted.params });
  goOn();
  const { listEntries, virtualOccurrences } = await calendar;
  for (const entries of [listEntries, virtualOccurrences, (await page).listEntries])
    expect(titles(entries)).toEqual(['Own']);
});

test('a calendar shows nothing that is to come in a list that is put into the trash while it is read', async () => {
  const { server, ann, week } = await start();
  const { source } = await dailyList(ann, 'Daily');
  // Not awaited yet: the call runs up to its first wait, by which time the list has passed the
  // first check of rights. Paging is needed here, since without it no coming occurrences would be
  // made at all.
  const calendar = calendarOf(readerOn(server, ann), { ...week, sources: [source] }, { skip: 0, limit: 20 });
  // Falls between that first check and the end of the reading, so only the check after
  // `findInList` can keep the series out of the answer.
  lists(server.context).update(source.listId, { deprecated_at: '2026-03-02T12:00:00.000Z' });
  expect(await calendar).toMatchObject({ listEntries: [], virtualOccurrences: [] });
});
