import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { useTestServer } from '../../../server/testing/useTestServer';
import { loadMapping } from './loadMapping';

test('between to-do lists nothing is asked, until the source has a field of its own', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  await provideTodosServices(server, ann);
  expect(await loadMapping(trip, ann.inbox)).toBe('perfect');

  await ListElementGenerator.getOrCreateSubentriesElementForList({ list: trip });
  expect(await loadMapping(trip, ann.inbox)).toMatchObject({ isVisible: true });
  expect(await loadMapping(ann.inbox, trip)).toBe('perfect');
});
