import { expect, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import { useTestServer } from '../testing/useTestServer';
import { entriesOf } from './HeldEntries';
import { largeList, taskCount, until } from './testing/largeList';
import { openList } from './testing/openList';

test('a large move that was refused midway can be tried again, and takes the rest along', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [home, work] = [await largeList(server, ann), await openList(ann, 'Work')];
  await ann.share(home.list, bob, 'listAdmin');
  const { access } = await ann.share(work.list, bob, 'listAdmin');
  const held = () => entriesOf(server.context, work.list.id).all();
  const uuids = entriesOf(server.context, home.list.id)
    .all()
    .map(entry => entry.uuid);
  const body = { listEntryUuids: uuids, listEntryUuidMap: Object.fromEntries(uuids.map(uuid => [uuid, newUuid()])) };
  const params = { ...home.params, targetListAllId: work.list.id };
  const move = () => bob.outcome('PUT lists/:listAllId/moveToList/:targetListAllId', { params, body });
  const allow = (roleId: 'listAdmin' | 'readOnlyListUser') =>
    ann.call('PUT lists/:listAllId/accesses/:accessAllId', {
      params: { ...work.params, accessAllId: access.id },
      body: { roleId },
    });

  const refused = move();
  await until(() => held().length > 0);
  await allow('readOnlyListUser');
  expect(await refused).toBe('A7');
  expect(held().length).toBeLessThan(taskCount);
  await allow('listAdmin');
  expect(await move()).toBe('ok');
  expect(new Set(held().map(entry => entry.displayString)).size).toBe(taskCount);
  expect(held()).toHaveLength(taskCount);
});
