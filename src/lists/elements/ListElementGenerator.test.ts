import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { useTestServer } from '../../../server/testing/useTestServer';
import { ListElementGenerator as generator } from './ListElementGenerator';

test('a field that exists is found, a missing one is made once, and a reader makes none', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [list, party] = [await ann.createList('Trip'), await bob.createList('Party')];
  await bob.share(party, ann, 'readOnlyListUser');
  await provideTodosServices(server, ann);
  const fields = () => ann.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } });
  const before = await fields();

  const files = await generator.getOrCreateFileElementForList({ list });
  expect(before.map(({ id }) => id)).toContain(files.id);

  const [first, second] = await Promise.all([1, 2].map(() => generator.getOrCreateSubentriesElementForList({ list })));
  expect(second).toBe(first);
  expect((await generator.getOrCreateSubentriesElementForList({ list })).id).toBe(first!.id);
  expect((await fields()).slice(before.length)).toMatchObject([{ id: first!.id, name: 'Subitems' }]);

  await expect(generator.getOrCreateSubentriesElementForList({ list: party })).rejects.toMatchObject({
    code: VoxnikErrorCodes.MISSING_PERMISSIONS.code,
  });
});
