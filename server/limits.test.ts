import { Readable } from 'node:stream';
import { expect, test } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import type { RequestName } from '@/shared/requests/requests';
import { openList } from './entries/testing/openList';
import { useTestServer } from './testing/useTestServer';

const many = <Item>(length: number, item: Item) => Array<Item>(length).fill(item);
const letters = (length: number) => 'x'.repeat(length);

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const [due, notes] = [home.tagged('dueDate'), home.tagged('notes')];
  const task = await home.add('aaaa', { [valueKey(due, 'date')]: '2026-03-02T08:00:00.000Z' });
  await ann.call('PUT lists/:listAllId/publish', { params: home.params });

  const params = { ...home.at(task), elementAllId: due.id };
  const by =
    (caller: Pick<typeof ann, 'send'>, name: RequestName, bodyOf: (size: number) => unknown, ownParams = {}) =>
    (size: number) =>
      caller.send(name, { params: { ...params, ...ownParams }, body: bodyOf(size) });
  const filterOf = (size: number) => ({ OR: { TERMS: many(size, {}) } });
  const ask = 'POST lists/:listAllId/entries/filter';
  const write = 'PUT lists/:listAllId/entries/:entryAllId';
  const repeat = 'POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules';
  const monthly = { frequency: 'MONTHLY', interval: 1 };

  const requests = {
    "bytes in a guest's body": by(server.guest, ask, size => ({ padding: letters(size) })),
    'values in a body': by(ann, ask, size => ({ padding: many(size, 0) })),
    "terms in a guest's filter": by(server.guest, ask, size => ({ filter: filterOf(size) })),
    'terms in a saved filter': by(ann, 'POST users/me/lists/:listAllId/filters', size => ({
      filterTree: filterOf(size),
    })),
    'calendar sources for one list': by(ann, 'POST users/me/entries/calendar', size => ({
      dateFrom: '2026-03-01',
      dateTo: '2026-04-01',
      sources: many(size, { listId: home.list.id, dateElementId: due.id }),
    })),
    'daily series in a calendar of two years': async (size: number) => {
      const list = await openList(ann, 'Routines');
      const dateElementId = list.tagged('dueDate').id;
      for (let count = 0; count < size; count++) {
        const params = { ...list.at(await list.add('Water')), elementAllId: dateElementId };
        await ann.send(repeat, { params, body: { frequency: 'DAILY', interval: 1 } });
      }
      const [dateFrom, dateTo] = [new Date(), new Date(Date.now() + 730 * DAY)];
      const sources = [{ listId: list.list.id, dateElementId }];
      return ann.send('POST users/me/entries/calendar', { body: { dateFrom, dateTo, sources } });
    },
    'weekdays in a rule': by(ann, repeat, size => ({ ...monthly, byDay: many(size, { weekday: 'MO' }) })),
    'days of the month in a rule': by(ann, repeat, size => ({ ...monthly, byMonthDay: many(size, 1) })),
    'letters in a title': by(ann, write, size => ({ [home.titleKey]: letters(size) })),
    'letters in a note': by(ann, write, size => ({ [valueKey(notes, 'text')]: letters(size) })),
    'letters for each letter of a title': by(
      ann,
      'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction',
      size => ({ selectAll: true, value: 'a', replaceWith: letters(size) }),
      { elementAllId: home.tagged('title').id, bulkAction: 'replace' },
    ),
  };
  return { server, requests };
}

test.each<[keyof Awaited<ReturnType<typeof setUp>>['requests'], number, number]>([
  ["bytes in a guest's body", 500_000, 15_000_000],
  ['values in a body', 200_000, 7_000_000],
  ["terms in a guest's filter", 100, 100_000],
  ['terms in a saved filter', 100, 100_000],
  ['calendar sources for one list', 5, 200],
  ['daily series in a calendar of two years', 5, 60],
  ['weekdays in a rule', 35, 20_000],
  ['days of the month in a rule', 62, 20_000],
  ['letters in a title', 65_535, 65_536],
  ['letters in a note', 1_000_000, 15_000_000],
  ['letters for each letter of a title', 1000, 20_000],
])('%s: %i pass, %i are refused in words', { timeout: 30_000 }, async (what, honest, excessive) => {
  const send = (await setUp()).requests[what];
  const refused = await send(excessive);
  expect([400, 413]).toContain(refused.status);
  expect((await refused.json()).error.description).toMatch(/at most|too large/);
  expect((await send(honest)).status).toBe(200);
});

test.each(['auth/login', 'nowhere'])("a guest's body to %s is cut off although it names no length", async path => {
  const { server } = await setUp();
  const response = await fetch(`${await server.listen()}/api/v1/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: Readable.toWeb(Readable.from([Buffer.from(JSON.stringify({ padding: letters(1_100_000) }))])),
    duplex: 'half',
  } as RequestInit);
  expect(response.status).toBe(413);
});
