/*
 * Drives the comment routes through a test server, with several people acting on the same lists or
 * workspace. The first test follows an entry's comments through ordering, rights, removal and a
 * move to a list Bob does not share. The second makes the texts huge before such a move, to see
 * that the push goes out without them and a paged read still delivers them. The third covers
 * removal in a workspace.
 */
import { expect, test } from 'vitest';
import type { Watermark } from '@/shared/requests/entryAnswers';
import { openList } from '../entries/testing/openList';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';

test('comments are counted, ordered by their writing, changed by their author, and move with their task', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [home, secret] = [await openList(ann, 'Home'), await openList(ann, 'Secret')];
  await ann.share(home.list, bob, 'commentOnlyListUser');
  const task = await home.add('Milk');
  const say = (person: TestPerson, message: string, created_at?: string) =>
    person.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: home.at(task),
      body: { message, created_at },
    });
  const feedOf = async (person: TestPerson) =>
    (await person.call('GET users/me/activities', { query: { filter: 2 } })).activities.map(each => each.message);
  // Addresses comments through Home even after the move, so the later calls show whether the old
  // path still finds them.
  const at = ({ uuid }: { uuid: string }) => ({
    params: { ...home.params, activityAllId: uuid },
    body: { message: 'Edited' },
  });

  // The first time is cut back to the server's now, the second is kept. Hence the order below,
  // newest first: Rude, Future, then Offline from 2020.
  const [future, offline] = [
    await say(ann, 'Future', '2999-01-01T00:00:00Z'),
    await say(bob, 'Offline', '2020-01-01T00:00:00Z'),
  ];
  const rude = await say(bob, 'Rude');
  expect(await feedOf(bob)).toEqual(['Rude', 'Future', 'Offline']);
  expect(await ann.outcome('PUT lists/:listAllId/activities/:activityAllId', at(offline))).toBe('A7');
  expect(await bob.outcome('DELETE lists/:listAllId/activities/:activityAllId', at(future))).toBe('A7');
  expect(await ann.outcome('DELETE lists/:listAllId/activities/:activityAllId', at(rude))).toBe('ok');
  expect(await bob.outcome('PUT lists/:listAllId/activities/:activityAllId', at(rude))).toBe('C2');
  // Three were written and Rude was removed, which leaves 2.
  expect((await home.get(task)).comment_count).toBe(2);

  const moved = await home.move(task, secret);
  // Still posted to the task's address in Home, yet it lands on the moved entry and brings the
  // count in Secret to 3.
  await say(ann, 'Late');
  expect(await ann.outcome('PUT lists/:listAllId/activities/:activityAllId', at(future))).toBe('ok');
  expect(await bob.outcome('PUT lists/:listAllId/activities/:activityAllId', at(offline))).toBe('C2');
  expect(await feedOf(bob)).toEqual([]);
  expect(await feedOf(ann)).toEqual(['Late', 'Edited', 'Offline']);
  expect((await secret.get(moved)).comment_count).toBe(3);
});

test('comments too long to be pushed move with their task all the same, and devices are asked to read them', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [home, other] = [await openList(ann, 'Home'), await openList(ann, 'Other')];
  const task = await home.add('Milk');
  for (const message of ['First', 'Second', 'Third'])
    await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: home.at(task),
      body: { message },
    });
  // Pads each text with 6,000,000 spaces directly in the database, as the route's length check
  // stands in the way; together they reach about 18 million characters.
  server.context.db.run("UPDATE activities SET message = message || printf('%6000000s', '') WHERE type = 0");
  server.flushPushes();
  const listener = ann.listen();
  await home.move(task, other);
  // Keeps pushes without data and those holding nothing but type 0, so other activities pushed by
  // the move do not disturb the comparison.
  const pushes = listener.takePushes('activities').filter(({ data }) => !data?.some(({ type }) => type !== 0));
  expect(pushes).toMatchObject([{ action: 'create', listIdentifier: other.list.id, data: null }]);

  const read: unknown[] = [];
  // Undefined asks for the first page and null marks the end, so the loop body runs at least once.
  for (let watermark: Watermark | null | undefined; watermark !== null;) {
    const page = await ann.call('POST lists/:listAllId/activities/sync', {
      params: other.params,
      body: { filter: 2, watermark },
    });
    read.push(
      ...page.activities.map(({ message, listEntryDisplayString }) => [message?.trim(), listEntryDisplayString]),
    );
    watermark = page.nextWatermark;
  }
  expect(read).toEqual([
    ['First', 'Milk'],
    ['Second', 'Milk'],
    ['Third', 'Milk'],
  ]);
});

test("a workspace's comment is removed by its author, or by whoever may change the workspace", async () => {
  const server = await useTestServer();
  const [ann, bob, eve] = [await server.register('Ann'), await server.register('Bob'), await server.register('Eve')];
  const params = { workspaceAllId: ann.folder.id };
  for (const { id, user } of [bob, eve]) {
    const body = { userId: id, userUuid: user.uuid, roleId: 'workspaceUser' as const };
    await ann.call('POST workspaces/:workspaceAllId/accesses', { params, body });
  }
  const say = (person: TestPerson, message: string) =>
    person.call('POST users/me/workspaces/:workspaceAllId/activities', { params, body: { message } });
  const remove = (person: TestPerson, { id }: { id: number }) =>
    person.outcome('DELETE workspaces/:workspaceAllId/activities/:activityAllId', {
      params: { ...params, activityAllId: id },
    });
  const [first, second] = [await say(bob, 'First'), await say(bob, 'Second')];
  const listener = eve.listen();

  // The calls run in this order: Eve is neither the author nor allowed to change the workspace,
  // Bob removes his own, and Ann removes Bob's. The refused call adds no push, so two are
  // expected.
  expect([await remove(eve, first), await remove(bob, first), await remove(ann, second)]).toEqual(['A7', 'ok', 'ok']);
  expect(listener.takePushes('activities')).toMatchObject([{ action: 'delete', data: null }, { action: 'delete' }]);
  const { activities } = await eve.call('GET workspaces/:workspaceAllId/activities', { params, query: { filter: 2 } });
  expect(activities).toEqual([]);
});
