import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { valueKey } from '@/shared/records/entry';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createNames } from './createNames';

test('who was invited to a list alone reads the names of all people above the columns of its board', async () => {
  const server = await useTestServer();
  const [ann, bob, guest] = [await server.register('Ann'), await server.register('Bob'), await server.register('Cy')];
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: ann.folder.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  const work = await openList(ann, 'Work');
  await ann.share(work.list, guest, 'listUser');
  const field = work.tagged('assignments');
  const task = await work.add('Plan', { [valueKey(field, 'persons')]: [bob.id] });

  const { scope } = await provideTodosServices(server, guest);
  const names = createNames(scope, work.list, [field]);
  names.learnFrom([task]);
  await expect.poll(() => names.titleOf(field, [ann.id, bob.id])).toBe('Ann, Bob');
});
