import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { ToastService } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createListDraft } from './createListDraft';

test('after a refused invitation, a second attempt makes no second list and repeats nobody who is in', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { voxnik } = await provideTodosServices(server, ann);
  ToastService.provide(() => new Toasts());
  const mailsBefore = server.mails().length;
  const draft = createListDraft();
  const drafted = () => draft.members$.getValue().map(({ user }) => user);

  draft.addMember({ user: bob.user });
  draft.addMember({ invite: { name: 'C', email: 'cy@example.com' } });
  draft.addMember({ invite: { name: 'Dee', email: 'no address' } });
  draft.addMember({ user: bob.user });
  draft.addMember({ invite: { name: 'Cy Young', email: 'Cy@example.com' } });
  expect(drafted().map(user => user.fullname)).toEqual(['Bob', 'Cy Young', 'Dee']);

  expect(await draft.create(ann.folder, 'Trip')).toBeUndefined();
  draft.removeMember(drafted()[2]!.id);
  draft.addMember({ invite: { name: 'Dee', email: 'dee@example.com' } });
  const list = (await draft.create(ann.folder, 'Trip'))!;
  await expect.poll(() => voxnik.isQueueEmpty()).toBe(true);

  const [folder] = await ann.call('GET users/me/workspacesWithLists');
  expect(folder!.lists.map(({ name }) => name)).toEqual(['Inbox', 'Trip']);
  const { users } = await ann.call('GET lists/:listAllId/accesses', { params: { listAllId: list.id } });
  expect(users.map(user => user.fullname).sort()).toEqual(['Ann', 'Bob', 'Cy Young', 'Dee']);
  const addressees = server
    .mails()
    .slice(mailsBefore)
    .map(({ to }) => to.toLowerCase());
  expect(addressees.filter(to => to !== bob.email)).toEqual(['cy@example.com', 'dee@example.com']);
});
