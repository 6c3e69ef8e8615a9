import { expect, test } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { rooms } from '@/shared/requests/socketMessages';
import { useTestServer } from '../testing/useTestServer';
import { openList } from './testing/openList';

test('a visitor learns that a task has left a published list, and nothing of what it said', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const { params } = home;
  const date = home.tagged('dueDate');
  const [day, nextWeek] = ['2090-01-01T00:00:00.000Z', '2090-01-08T00:00:00.000Z'];
  async function addRepeating(title: string) {
    const entry = await home.add(title, { [valueKey(date, 'date')]: day });
    const rule = await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
      params: { ...home.at(entry), ...home.atField(date) },
      body: { frequency: 'DAILY', interval: 1, type: 'task', dateTimeStart: day, timezone: 'UTC' },
    });
    return { entry, rule };
  }
  const [moved, trashed] = [await addRepeating('Secret move'), await addRepeating('Secret trash')];
  await addRepeating('Tea');
  await ann.call('PUT lists/:listAllId/publish', { params });
  server.flushPushes();
  const listener = server.guest.listen(rooms.listEntries(home.list.id));
  await ann.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params: { ...params, targetListAllId: ann.inbox.id },
    body: { listEntryUuids: [moved.entry.uuid] },
  });
  await home.trash(trashed.entry);

  const { call } = server.guest;
  const sources = [{ listId: home.list.id, dateElementId: date.id }];
  const synced = await call('POST lists/:listAllId/entries/sync', { params, body: {} });
  const answers = [
    synced,
    await call('POST lists/:listAllId/entries/filter', { params, body: { allowDeprecated: true } }),
    await call('GET lists/:listAllId/recently-changed-resources', { params, query: { fromDate: '2000-01-01' } }),
    await call('GET lists/:listAllId/recurrence/rules', { params }),
    await call('POST users/me/entries/calendar', { body: { sources, dateFrom: day, dateTo: nextWeek } }),
  ];
  for (const answer of answers) expect(JSON.stringify(answer)).toContain('Tea');
  const byName = [moved, trashed].flatMap(({ entry, rule }) => [
    call('GET lists/:listAllId/entries/:entryAllId', { params: home.at(entry) }),
    call('GET lists/:listAllId/recurrence/rules/:ruleId', { params: { ...params, ruleId: rule.id } }),
  ]);
  const gone = listener
    .takePushes('entries')
    .flatMap(push => push.data ?? [])
    .filter(entry => entry.deprecated_at);
  expect(JSON.stringify([answers, await Promise.all(byName), gone])).not.toContain('Secret');
  for (const told of [gone, synced.listEntries.filter(entry => entry.deprecated_at)])
    expect(new Set(told.map(entry => entry.uuid))).toEqual(new Set([moved.entry.uuid, trashed.entry.uuid]));
});
