import { expect, test } from 'vitest';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';

const numbered = (save: string) => ({ 'voxnik-save': save });

test('a repeated save changes nothing and is answered with the record as it now stands, also after a restart', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const create = async (save: string) =>
    (await ann.send('POST workspaces', { body: { name: 'Work' }, headers: numbered(save) })).json();

  const [first, twin] = await Promise.all([create('phone 1'), create('phone 1')]);
  expect(twin).toEqual(first);
  await ann.call('PUT workspaces/:workspaceAllId', {
    params: { workspaceAllId: first.answer.id },
    body: { name: 'Job' },
  });
  await server.restart();

  expect(await create('phone 1')).toMatchObject({ answer: { id: first.answer.id, name: 'Job' }, changedEntries: [] });
  expect(await ann.call('GET users/me/workspacesWithLists')).toHaveLength(2);
  await create('laptop 1');
  expect(await ann.call('GET users/me/workspacesWithLists')).toHaveLength(3);
});

test('a late save undoes no later one, and a refused one stays refused', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const list = await ann.createList('Plans');
  const params = { listAllId: list.id };
  const rename = (name: string, save: string) =>
    bob.outcome('PUT lists/:listAllId', { params, body: { name }, headers: numbered(save) });

  await ann.share(list, bob, 'readOnlyListUser');
  expect(await rename('refused', 'phone 1')).toBe('A7');
  await ann.share(list, bob, 'listAdmin');
  expect(await rename('refused', 'phone 1')).toBe('A7');
  expect(await rename('new', 'phone 3')).toBe('ok');
  expect(await rename('late', 'phone 2')).toBe('C14');
  expect(await rename('new', 'phone 3')).toBe('ok');
  expect(await ann.call('GET lists/:listAllId', { params })).toMatchObject({ name: 'new' });
});

test('a repeated removal succeeds again, although its list no longer passes the check of rights', async () => {
  const ann = await (await useTestServer()).register('Ann');
  const input = { params: { listAllId: (await ann.createList('Plans')).id }, headers: numbered('phone 7') };
  const remove = () => ann.outcome('DELETE lists/:listAllId', input);
  expect([await remove(), await remove()]).toEqual(['ok', 'ok']);
});

test('a repeated save brings back no star or reminder of a list that its sender has lost since', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  const milk = await home.add('Milk');
  const { access } = await ann.share(home.list, bob);
  const [star] = (await bob.call('GET users/me/tags-and-assignments')).tags;

  const assign = async () => {
    const input = { params: { ...home.at(milk), tagAllId: star!.id }, headers: numbered('phone 1') };
    return (await bob.send('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', input)).json();
  };
  const remind = async () => {
    const reminder = { listId: home.list.id, entryId: milk.id, alarmDate: '2099-01-01T00:00:00.000Z' };
    const input = { body: { reminders: [reminder] }, headers: numbered('laptop 1') };
    return (await bob.send('POST users/me/reminders', input)).json();
  };
  expect(await assign()).toMatchObject({ answer: { tagIds: [star!.id] } });
  expect(await remind()).toMatchObject({ answer: [{ entryId: milk.id }] });

  const params = { listAllId: home.list.id, accessAllId: access.id };
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', { params });
  expect([await assign(), await remind()]).toMatchObject([{ answer: null }, { answer: [] }]);
});

test('a repeated save does not bring back what is gone', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  const task = await home.add('Milk');
  const [star] = (await ann.call('GET users/me/tags-and-assignments')).tags;
  const params = { ...home.at(task), tagAllId: star!.id };
  const reminder = { listId: home.list.id, entryId: task.id, elementId: null, alarmDate: '2100-01-01T00:00:00.000Z' };
  const answers = () =>
    Promise.all(
      [
        ann.send('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', {
          params,
          headers: numbered('a 1'),
        }),
        ann.send('POST users/me/reminders', { body: { reminders: [reminder] }, headers: numbered('b 1') }),
        ann.send('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
          params,
          body: { message: 'Hi' },
          headers: numbered('c 1'),
        }),
        ann.send('POST lists/:listAllId/accesses', {
          params,
          body: { userUuid: bob.user.uuid },
          headers: numbered('d 1'),
        }),
      ].map(async response => (await (await response).json()).answer),
    );

  const [tagged, reminders, comment, { access }] = await answers();
  expect([tagged, reminders, comment]).toMatchObject([
    { tagIds: [star!.id] },
    [{ entryId: task.id }],
    { message: 'Hi' },
  ]);
  await home.trash(task);
  await home.erase(task);
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.id } });
  expect(await answers()).toMatchObject([null, [], null, { access: null }]);
});
