/*
 * Runs `loadMapping` against a test server to check when the person has to be asked about fields,
 * and which fields are listed then.
 */
import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { loadMapping } from './loadMapping';

test('between to-do lists nothing is asked, until the source has a field of its own', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  await provideTodosServices(server, ann);
  expect(await loadMapping({ list: trip, listEntryUuids: [] }, ann.inbox)).toMatchObject({ isPerfect: true });

  await ListElementGenerator.getOrCreateSubentriesElementForList({ list: trip });
  expect(await loadMapping({ list: trip, listEntryUuids: [] }, ann.inbox)).toMatchObject({ isVisible: true });
  // The other way round the additional field is on the target's side. Only source fields need a
  // counterpart, so the pairing stays perfect.
  expect(await loadMapping({ list: ann.inbox, listEntryUuids: [] }, trip)).toMatchObject({ isPerfect: true });
});

test('fields without values of their own, such as "Created", are not asked about', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const trip = await openList(ann, 'Trip');
  await provideTodosServices(server, ann);
  const hours = await trip.addField('Number', 'Hours');
  await trip.addField('Created_at', 'Created');
  const mapping = await loadMapping({ list: trip.list, listEntryUuids: [] }, ann.inbox);
  const names = mapping.sourceListElements.map(({ name }) => name);
  expect(names).toContain('Hours');
  expect(names).not.toContain('Created');
  // Null rather than undefined shows that the suggestions were used: they get an entry for each
  // listed source field, while a perfect pairing leaves the map empty.
  expect(mapping.suggestionsMap[hours.uuid]).toBeNull();
});
