/*
 * Tests the routes of a person's own account against a real test server: settings, profile,
 * deletion and the uninstalling of an app. Outcomes are compared as short codes, with 'ok' for
 * success. The last two tests rename a person who appears in very many tasks, and look at the work
 * while it is under way and after the server was killed in the middle of it.
 */
import { countBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { entriesOf } from '../entries/HeldEntries';
import { namesOfValue } from '../entries/namesOfValue';
import { kill, largeList, taskCount, until } from '../entries/testing/largeList';
import { openList } from '../entries/testing/openList';
import { testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';

test('formats hold in every app, other settings in their own, and a background keeps what was not sent', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  // The key future stands for one that this server does not know; it has to be kept and returned
  // all the same.
  await ann.call('PUT users/me/settings', { body: { dateFormat: 'DD.MM.YYYY', soundEnabled: false, future: [1] } });
  await ann.call('PUT users/me/background', { body: { deviceType: 'mobile', backgroundId: 3, dark: true } });
  const { settings } = await ann.call('PUT users/me/background', {
    body: { deviceType: 'mobile', backgroundId: null },
  });

  expect(settings).toMatchObject({
    soundEnabled: false,
    future: [1],
    mobileBackground: { backgroundId: null, dark: true },
  });
  // The same session, asked for another app: the date format came along, while the sound is back
  // at its default.
  const inBase = await server.callerWith(ann.token, 'base').call('GET users/me');
  expect(inBase.settings).toMatchObject({ dateFormat: 'DD.MM.YYYY', soundEnabled: true });
});

test('a profile takes only its own keys, and a new name reaches the other members', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await ann.share(await ann.createList('Plans'), bob);
  const listener = bob.listen();
  const save = (body: object) => ann.outcome('PUT users/me/changeProfile', { body });

  // Capitals make no new user name, so Bob's still counts as taken.
  expect(await save({ username: bob.user.username.toUpperCase() })).toBe('C14');
  // The user name is refused by checkUsername and the time zone by the shape of the body, yet both
  // give the same code.
  expect([await save({ username: 'a@b.de' }), await save({ timezone: 'Mars/Base' })]).toEqual(['C1', 'C1']);
  // A key outside the shape is dropped without a refusal, so the request succeeds and the next
  // line shows that the flag had no effect.
  expect(await save({ fullname: 'Anna', isSuperAdmin: true })).toBe('ok');
  expect(await ann.call('GET users/me')).toMatchObject({ displayname: 'Anna', isSuperAdmin: false });
  expect(listener.takePushes('list-accesses')).toMatchObject([{ data: { users: [{ fullname: 'Anna' }] } }]);
});

test("a deleted account takes its own lists along, but not other people's", async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { id } = await ann.call('POST workspaces', { body: { name: 'Work' } });
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  await ann.createList('Hers', id);
  await bob.createList('His', id);
  await bob.share(await bob.createList('Shared'), ann);
  const listener = bob.listen();

  // An account with a password is not deleted on an empty one.
  expect(await ann.outcome('DELETE users/me', { body: { password: '' } })).toBe('A3');
  const headers = { 'voxnik-save': 'phone 1' };
  expect(await ann.outcome('DELETE users/me', { body: { password: testPassword }, headers })).toBe('ok');

  expect(await ann.outcome('GET users/me')).toBe('A1');
  const left = await bob.call('GET users/me/workspacesWithLists');
  // Bob's list from the deleted folder has moved into his own one, while Ann's list there is gone.
  // One inner array means that he has one folder left.
  expect(left.map(folder => folder.lists.map(list => list.name))).toEqual([['Inbox', 'Shared', 'His']]);
  expect(listener.takePushes('workspace')).toMatchObject([{ action: 'delete', data: { id } }]);
  // Registering the same person again succeeds only if the deletion has freed the address.
  await server.register('Ann');
});

test("uninstalling spares the lists in other people's folders, for which no hand-over is offered", async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { id } = await bob.call('POST workspaces', { body: { name: 'Work' } });
  await bob.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: id },
    body: { userId: ann.id, userUuid: ann.user.uuid },
  });
  await ann.createList('In his folder', id);
  await ann.share(await ann.createList('In hers'), bob);

  await ann.call('DELETE users/me/app-instances', { body: { appType: 'todos', password: testPassword } });
  const left = await bob.call('GET users/me/workspacesWithLists');
  // Ann made both lists. The one in Bob's folder stays, and the one in her own goes, although it
  // was shared with him.
  expect(left.flatMap(folder => folder.lists.map(list => list.name))).toEqual(['Inbox', 'In his folder']);
});

test("uninstalling deletes only that app's lists, and installing again makes one new Inbox", async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  // Made through the other app in the same folder, so that only the app tells this list from those
  // to be deleted.
  await server.callerWith(ann.token, 'base').call('POST workspaces/:workspaceAllId/lists', {
    params: { workspaceAllId: ann.folder.id },
    body: { name: 'Books' },
  });
  const names = async () =>
    (await ann.call('GET users/me/workspacesWithLists')).flatMap(w => w.lists.map(list => list.name));

  const user = await ann.call('DELETE users/me/app-instances', { body: { appType: 'todos', password: testPassword } });
  expect([user.appInstances, await names()]).toEqual([[], ['Books']]);
  // Installs twice, because the second time must not add a second Inbox.
  for (const _ of [1, 2]) await ann.call('POST users/me/app-instances', { body: { appType: 'todos' } });
  expect(await names()).toEqual(['Books', 'Inbox']);
});

test('others are served while a large list takes on a new name, which stores no secret on the way', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { list, add } = await largeList(server, ann);
  const save = (body: object) => ann.call('PUT users/me/changeProfile', { body });
  // The token is stored by a request of its own, so the renaming below brings none and can leave
  // its follow-ups for later.
  await save({ trello_token: 'T0ken' });
  const names = () => countBy(entriesOf(server.context, list.id).all(), entry => entry.created_by_displayname!);

  const saving = save({ fullname: 'Anna' });
  // From here on some tasks bear the new name and others still the old one, so the next request
  // arrives in the middle of the work.
  await until(() => names().Anna! > 0);
  await add('Meanwhile');
  // A task with the old name after the addition was answered proves that the addition did not wait
  // for the renaming to end.
  expect(names()).toHaveProperty('Ann');
  const stored = server.context.db.all('SELECT request, outcome FROM longChanges, portions');
  // JSON text has no raw line breaks, so the lookahead covers all of it. Asking for Anna too keeps
  // an empty result from passing.
  expect(JSON.stringify(stored)).toMatch(/^(?!.*T0ken).*Anna/);
  // The caller still gets the token, although the stored outcome lacks it.
  expect((await saving).user).toMatchObject({ fullname: 'Anna', trello_token: 'T0ken' });
  // One more than the large list held, for the task added meanwhile, which must end up with the
  // new name as well.
  expect(names()).toEqual({ Anna: taskCount + 1 });
});

test('after a kill, a new name still reaches all tasks of the person, in lists that they have left too', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  // Assigns a task to Ann in a new list of Bob's and then has her leave that list. Returns a
  // function, so that the names can be read later, after the restart.
  async function assignAndLeave() {
    const home = await openList(bob, 'Home');
    const people = home.tagged('assignments');
    const { access } = await bob.share(home.list, ann);
    const task = await home.add('Cook', { [valueKey(people, 'persons')]: [ann.id] });
    await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
      params: { ...home.params, accessAllId: access.id },
    });
    return async () => namesOfValue(await home.get(task), people);
  }
  const first = await assignAndLeave();
  // The large list stands between the two small ones, so that work in either order has much to do
  // before it reaches the last of them.
  await largeList(server, bob);
  const last = await assignAndLeave();

  const saving = ann.outcome('PUT users/me/changeProfile', { body: { fullname: 'Anna' } });
  const { db } = server.context;
  // The kill must come after the new name is stored with the user, or there would be nothing to
  // carry on.
  await until(() => db.column('SELECT 1 FROM users WHERE fullname = ?', ['Anna']).length > 0);
  await kill(server);
  expect(await saving).not.toBe('ok');
  // Nobody sends the request again: the stored change has to finish by itself. The context is read
  // anew from the server on each try, not taken from before the kill.
  await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
  expect([await first(), await last()]).toEqual([['Anna'], ['Anna']]);
});
