import { expect, test, vi } from 'vitest';
import { listAddons } from '@/shared/constants/addons';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { viewTypes } from '@/shared/constants/viewTypes';
import { MINUTE } from '@/shared/dates/zonedTime';
import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { seededRandom } from '@/shared/testing/seededRandom';
import { tokenHandle } from '../connections/oauthPopup';
import { openList } from '../entries/testing/openList';
import type { TestPerson } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { connections, SyncEnded } from './connections';
import type { CalendarEvent } from './googleCalendar';
import { syncCalendar } from './syncCalendar';
import { calendarStandIn } from './testing/calendarStandIn';

/**
 * The end date is the first day after the event, as Google Calendar has it: 2026-03-10 with
 * 2026-03-13 covers the 10th to the 12th.
 */
const day = (date: string, next: string) => ({ start: { date }, end: { date: next } });
const moment = (dateTime: string, end: string) => ({ start: { dateTime }, end: { dateTime: end } });

/**
 * Leaves the list unconnected, so that a test can fill either side before the first round.
 */
async function start() {
  const clock = new TestClock();
  const service = await calendarStandIn(() => clock.now());
  const googleCalendar = { clientId: 'us', secret: 'hush', url: service.url };
  const server = await useTestServer({ clock, googleCalendar });
  const ann = await server.register('Anna');
  const party = await openList(ann, 'Party');
  const [title, date, notes] = ['title', 'dueDate', 'notes'].map(tag => party.tagged(tag));
  const handleOf = ({ user }: TestPerson) => tokenHandle({ ...server.context, user }, 'lasting');
  const choice = () => ({ provider: 'google', calendarId: 'work', refreshToken: handleOf(ann), fromDate: null });
  const ids = { titleElementId: title!.id, dateElementId: date!.id, descriptionElementId: notes!.id };
  // Gives 'ok' or the code of the refusal instead of throwing. The changes are spread last, so
  // they can replace any part of the default choice.
  const connect = (changes: object = {}, person: TestPerson = ann) =>
    person.outcome('POST lists/:listAllId/connections/calendar', {
      params: party.params,
      body: { ...choice(), ...ids, ...changes },
    });
  // Runs one round past the scheduler and its error handling, so a failed round rejects here. The
  // connection is looked up at each call because a test may remove it and make another. One must
  // exist, or this throws.
  const sync = () => syncCalendar(server.context, connections(server.context).first({ listId: party.list.id })!.id);
  // Without hasTime the entry would count as a whole day, and the event would get a date instead
  // of a moment.
  const at = (instant: string) => ({ [valueKey(date!, 'date')]: instant, [valueKey(date!, 'hasTime')]: true });
  const shown = async () =>
    (await party.entries()).map(entry => {
      // Absent values become null here, and absent notes an empty text below, so that whole rows
      // can be compared exactly.
      const read = (name: 'date' | 'endDate') => valueOf(entry, date!, name) ?? null;
      return [entry.displayString, read('date'), read('endDate'), valueOf(entry, notes!, 'text') ?? ''];
    });
  const named = async (name: string) => (await party.entries()).find(entry => entry.displayString === name)!;
  // Empties the record as it reads it, so each expectation sees only the writes since the call
  // before.
  const writes = () => service.writes.splice(0);
  return {
    clock,
    service,
    server,
    ann,
    party,
    notes: notes!,
    handleOf,
    choice,
    connect,
    sync,
    at,
    shown,
    named,
    writes,
  };
}

test('list and calendar become the same, and stay so without an echo', async () => {
  const { clock, service, party, connect, sync, at, shown, named, writes } = await start();
  const cake = await party.add('Cake', at('2026-03-05T10:00:00.000Z'));
  // An entry without a date has an empty time and is not sent, which is why only Cake is posted
  // below.
  await party.add('Without a date');
  // The last day included is the 12th, so the entry's endDate becomes the midnight that begins the
  // 12th in Berlin, 2026-03-11T23:00Z. The markup in the description must arrive unchanged.
  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-13'), description: 'Bring <b>boots</b>' });
  service.put('call', { summary: 'Call', ...moment('2026-03-06T09:00:00+01:00', '2026-03-06T10:00:00+01:00') });
  // Lies too far ahead to be taken into the list, so it is missing from the rows expected below.
  service.put('far', { summary: 'Far away', ...day('2028-01-01', '2028-01-02') });
  expect(await connect()).toBe('ok');
  await sync();
  // Trip and Call have just come from the calendar and must not be written back to it.
  expect(writes()).toEqual(['POST Cake']);
  // Days are kept as the midnights of Berlin, where Anna is.
  expect(await shown()).toEqual([
    ['Cake', '2026-03-05T10:00:00.000Z', null, ''],
    ['Without a date', null, null, ''],
    ['Trip', '2026-03-09T23:00:00.000Z', '2026-03-11T23:00:00.000Z', 'Bring <b>boots</b>'],
    ['Call', '2026-03-06T08:00:00.000Z', '2026-03-06T09:00:00.000Z', ''],
  ]);

  clock.advance(MINUTE);
  // Only the given fields of an event that exists are replaced, so Trip keeps its title.
  service.put('trip', day('2026-03-11', '2026-03-14'));
  await party.update(cake, at('2026-03-07T10:00:00.000Z'));
  await party.trash(await named('Call'));
  await sync();
  expect(writes()).toEqual(['PATCH Cake', 'DELETE Call']);
  expect((await shown())[2]!.slice(0, 3)).toEqual(['Trip', '2026-03-10T23:00:00.000Z', '2026-03-12T23:00:00.000Z']);
  // The service chose the id of this event, so it is found by its title.
  const [sent] = [...service.events.values()].filter(event => event.summary === 'Cake');
  expect(sent!.start!.dateTime).toBe('2026-03-07T10:00:00.000Z');

  service.remove('trip');
  service.remove(sent!.id);
  await sync();
  // The first round trashes the entries whose events were removed. The second shows that this
  // trashing is not sent back as a deletion.
  await sync();
  expect(await party.titles()).toEqual(['Without a date']);
  expect(writes()).toEqual([]);
  // The event of this entry is gone, so it has to be made anew with a POST; there is nothing left
  // to patch.
  await party.restore(cake);
  await sync();
  expect(writes()).toEqual(['POST Cake']);
});

test('what two people change apart is kept, and of the same part the later change', async () => {
  const { clock, service, party, notes, connect, sync, named, shown, writes } = await start();
  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-11'), description: 'Boots' });
  await connect();
  await sync();
  const trip = await named('Trip');
  const notesOf = (text: string) => ({ [valueKey(notes, 'text')]: text });

  // The title is changed on both sides and the notes only here. A minute later the calendar
  // changes title and day, so its title wins, while the notes survive because parts are compared
  // one by one.
  await party.update(trip, { [party.titleKey]: 'Earlier', ...notesOf('Shoes') });
  clock.advance(MINUTE);
  service.put('trip', { summary: 'Later', ...day('2026-03-20', '2026-03-21') });
  await sync();
  expect(await shown()).toEqual([['Later', '2026-03-19T23:00:00.000Z', null, 'Shoes']]);
  expect(service.events.get('trip')).toMatchObject({ summary: 'Later', description: 'Shoes' });

  // Now the calendar is the earlier side, so the title from the list has to win.
  service.put('trip', { summary: 'Earlier' });
  clock.advance(MINUTE);
  await party.update(trip, { [party.titleKey]: 'Later still' });
  // Drops what the round before wrote, so that only the next round is judged.
  writes();
  await sync();
  expect(service.events.get('trip')!.summary).toBe('Later still');
  expect(writes()).toEqual(['PATCH Later still']);
});

test('a lost answer, a forgotten place and refusals leave nothing out and nothing twice', async () => {
  const { service, party, connect, sync, at, writes } = await start();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await connect();
  await sync();
  await party.add('Cake', at('2026-03-05T10:00:00.000Z'));
  service.refuse = method => (method === 'POST' ? { status: 503, isDone: true } : undefined);
  await expect(sync()).rejects.toThrow('503');
  service.refuse = () => undefined;
  // The event already exists although the round before failed. A plain repetition of the POST
  // would leave two Cakes.
  await sync();
  expect([...service.events.values()].map(event => event.summary)).toEqual(['Cake']);

  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-11') });
  // The stored sync token is no longer accepted, so the round has to read the calendar from the
  // beginning. Cake must be recognised and Trip still be found.
  service.forgetTokens();
  await sync();
  expect(await party.titles()).toEqual(['Cake', 'Trip']);

  writes();
  await party.add('Private', at('2026-03-05T10:00:00.000Z'));
  await party.add('Music', at('2026-03-05T10:00:00.000Z'));
  // Counts POSTs across both rounds. The first is refused for its rate, which ends the round with
  // the count at 1. In the next round the first POST finds 1 and is forbidden, the second finds 2
  // and passes. So a rate limit stops the whole round, while a forbidden event is skipped and
  // Music still goes out.
  let refused = 0;
  service.refuse = method =>
    method === 'POST' && !refused++ ? { status: 403, reason: 'rateLimitExceeded' } : undefined;
  await expect(sync()).rejects.toThrow('rateLimitExceeded');
  service.refuse = method => (method === 'POST' && refused++ === 1 ? { status: 403, reason: 'forbidden' } : undefined);
  await sync();
  expect(writes()).toEqual(['POST Music']);
});

test('changes leave at once, and those of others are fetched every five minutes, also after a restart', async () => {
  const { clock, service, server, party, connect, at } = await start();
  const until = (look: () => unknown, expected: unknown[]) =>
    expect
      .poll(() => {
        // Lets timers that are due run without moving the time. What arrives this way cannot have
        // waited for the five-minute round.
        clock.advance(0);
        return look();
      })
      .toEqual(expected);
  const summaries = () => [...service.events.values()].map(event => event.summary);

  await connect();
  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-11') });
  await until(party.titles, ['Trip']);
  await party.add('Cake', at('2026-03-05T10:00:00.000Z'));
  await until(summaries, ['Trip', 'Cake']);
  // The first connection is scheduled with no wait when the server starts, so Call arrives without
  // the clock moving on.
  await server.restart(() => service.put('call', { summary: 'Call', ...day('2026-03-10', '2026-03-11') }));
  await until(party.titles, ['Trip', 'Cake', 'Call']);
  service.put('walk', { summary: 'Walk', ...day('2026-03-10', '2026-03-11') });
  const laterTitles = () => {
    // Nothing tells the server of Walk, so only the regular round can bring it. The clock moves at
    // each poll because the next round is scheduled only after the running one has ended.
    clock.advance(5 * MINUTE);
    return party.titles();
  };
  await expect.poll(laterTitles).toContain('Walk');
});

test('a connection shows in the list, ends with the rights of whoever made it, and can be removed', async () => {
  const { service, server, ann, party, connect, handleOf, sync } = await start();
  const bert = await server.register('Bert');
  const { access } = await ann.share(party.list, bert, 'listAdmin');
  expect(await connect({ refreshToken: handleOf(bert) }, bert)).toBe('ok');
  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-11') });
  // The connection acts with Bert's rights. Once his access is gone, the round ends before Trip
  // can be entered.
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...party.params, accessAllId: access.id },
  });
  await expect(sync()).rejects.toThrow(SyncEnded);
  expect(await party.titles()).toEqual([]);

  const params = party.params;
  const settings = async () => (await ann.call('GET lists/:listAllId', { params })).settings;
  // A round that ends for lack of rights leaves the connection in place. The list still shows it,
  // and a new one is refused until it is removed.
  expect((await settings())[listAddons.CALENDAR_SYNC.key]).toMatchObject({
    provider: 'google',
    profileName: 'cleo@example.com',
    calendarName: 'Work',
    titleElementId: party.tagged('title').id,
  });
  expect(await connect()).toBe(VoxnikErrorCodes.BAD_REQUEST.code);
  await ann.call('DELETE lists/:listAllId/connections/calendar', { params });
  expect(await settings()).not.toHaveProperty(listAddons.CALENDAR_SYNC.key);
  expect(await ann.outcome('DELETE lists/:listAllId/connections/calendar', { params })).toBe(
    VoxnikErrorCodes.NO_CALENDAR_SYNC.code,
  );
});

test('the list says when its calendar is no longer reached, and when it is again', async () => {
  const { clock, service, ann, party, connect } = await start();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const shown = async () =>
    (await ann.call('GET lists/:listAllId', { params: party.params })).settings[listAddons.CALENDAR_SYNC.key];
  const becomes = (expected: boolean) =>
    expect
      .poll(() => {
        // An interruption is shown once rounds have failed for five minutes: a first failure at
        // minute 0 shows nothing, the next at minute 5 does. The wait then grows with the time of
        // failing, so a recovery can take several of these steps to be noticed.
        clock.advance(5 * MINUTE);
        return shown();
      })
      .toMatchObject({ calendarName: 'Work', isInterrupted: expected });

  await connect();
  service.isRevoked = true;
  await becomes(true);
  service.isRevoked = false;
  await becomes(false);
});

test('a connection that is made anew doubles nothing', async () => {
  const { service, ann, party, connect, sync, at } = await start();
  await party.add('Cake', at('2026-03-05T10:00:00.000Z'));
  service.put('trip', { summary: 'Trip', ...day('2026-03-10', '2026-03-11') });
  await connect();
  await sync();
  // List and calendar keep what they hold, so the new connection meets Cake and Trip on both
  // sides. It has to pair them, since copying them across would leave four on each.
  await ann.call('DELETE lists/:listAllId/connections/calendar', { params: party.params });
  await connect();
  await sync();
  expect(await party.titles()).toEqual(['Cake', 'Trip']);
  expect(service.events.size).toBe(2);
});

test('a list is made from a calendar, by nobody but whom the service has let in', async () => {
  const { server, ann, choice, connect, handleOf } = await start();
  const bob = await server.register('Bert');
  const ask = (person: TestPerson, refreshToken: string) =>
    person.call('GET connections/:provider/calendars', { params: { provider: 'google' }, query: { refreshToken } });
  // A handle works only for the person it was made for.
  await expect(ask(bob, handleOf(ann))).rejects.toThrow('connect again');

  const general = server.callerWith(ann.token, 'base');
  const listPrototype = { name: 'Work days', defaultViewModus: viewTypes.CALENDAR };
  // No field ids are given here, since the list is only now made, together with its three fields.
  const list = await general.call('POST workspaces/:workspaceAllId/connections/calendar', {
    params: { workspaceAllId: ann.folder.id },
    body: { ...choice(), listPrototype },
  });
  const fields = await ann.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } });
  expect(fields.map(field => field.name)).toEqual(['Title', 'Date', 'Notes']);
  expect(await ask(ann, handleOf(ann))).toMatchObject({
    profile: { name: 'cleo@example.com' },
    calendars: [
      { id: 'cleo@example.com', connectedListUUID: null },
      { id: 'work', name: 'Work', connectedListUUID: list.uuid },
    ],
  });
  // The list of the party is free, but the calendar already belongs to the new list.
  expect(await connect()).toBe(VoxnikErrorCodes.BAD_REQUEST.code);
  // A list in the trash no longer holds its calendar, and connect ends the old connection before
  // it makes the new one.
  await ann.call('DELETE lists/:listAllId', { params: { listAllId: list.id } });
  expect(await connect()).toBe('ok');
});

test.each([1, 2, 3, 4, 5, 6])('after random changes and broken rounds both sides are the same (%i)', async seed => {
  const { clock, service, party, connect, sync, at } = await start();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { below, pick } = seededRandom(seed);
  const when = () => `2026-03-${10 + below(15)}T10:00:00.000Z`;
  const liveEvents = () => [...service.events.values()].filter(event => event.status !== 'cancelled');
  // Both sides count with the same number, so no two names are alike and a mixed-up pair would
  // show in the comparison at the end.
  let steps = 0;
  function changeTheirs() {
    const name = `Theirs ${++steps}`;
    const event: CalendarEvent | undefined = pick(liveEvents());
    // Later than any start that when can give, the 24th of March being the last, so no event ends
    // before it begins.
    const end = '2026-04-01T10:00:00.000Z';
    // A third of the turns make a new event, as does an empty calendar. Of the others a quarter
    // remove one, and the rest rename or move one.
    if (!event || !below(3)) service.put(`event${steps}`, { summary: name, ...moment(when(), end) });
    else if (!below(4)) service.remove(event.id);
    else service.put(event.id, below(2) ? { summary: name } : moment(when(), end));
  }
  async function changeOurs() {
    const name = `Ours ${++steps}`;
    const entry: SavedEntry | undefined = pick(await party.entries());
    if (!entry || !below(3)) await party.add(name, at(when()));
    else if (!below(4)) await party.trash(entry);
    else await party.update(entry, below(2) ? { [party.titleKey]: name } : at(when()));
  }
  await connect();

  for (let round = 0; round < 25; round++) {
    for (let count = below(4); count > 0; count--) {
      // Adds at least one millisecond, so no two changes of this loop share an instant and one of
      // them is clearly the later.
      clock.time += 1 + below(2) * MINUTE;
      await pick([changeOurs, changeTheirs])();
    }
    let calls = below(8);
    // Runs at each request, so the calendar can also change in the middle of a round. With calls
    // at 2, two requests pass and the third gets a 503, half of the time after it was carried out.
    // The count is then below zero and lets later requests pass, so a round meets one refusal at
    // most.
    service.refuse = () => {
      if (!below(4)) changeTheirs();
      return calls-- ? undefined : { status: 503, isDone: below(2) === 0 };
    };
    // A round may succeed or fail with the 503 made above; any other error fails the test.
    await sync().catch(error => expect(String(error)).toContain('503'));
  }
  service.refuse = () => undefined;
  // Two undisturbed rounds may still carry over what the broken ones left. The third must find
  // nothing to write, or the two sides would keep answering each other.
  await sync();
  await sync();
  service.writes.length = 0;
  await sync();
  expect(service.writes).toEqual([]);
  const ours = (await party.entries()).map(entry => [
    entry.displayString,
    valueOf(entry, party.tagged('dueDate'), 'date'),
  ]);
  const theirs = liveEvents().map(({ summary, start }) => [summary, start!.dateTime]);
  // The order of entries and events may differ, so both are sorted. Every entry made here has a
  // date, so none may be missing from the calendar.
  expect(ours.toSorted()).toEqual(theirs.toSorted());
});
