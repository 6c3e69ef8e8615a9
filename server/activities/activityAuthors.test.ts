import { expect, test } from 'vitest';
import { openList } from '../entries/testing/openList';
import { found } from '../organizations/testing/found';
import { testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';

test('what people have done is told under their present name, and after their account under the last one', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  await ann.share(home.list, bob, 'listAdmin');
  const { params } = home;
  await bob.call('POST users/me/lists/:listAllId/activities', { params, body: { message: 'Hello' } });
  await (await openList(bob, home.list)).add('Milk');
  const firm = { params: found(server, ann) };
  const listener = ann.listen();
  const authors = async () => {
    const { activities } = await ann.call('GET lists/:listAllId/activities', { params });
    return activities.map(each => `${each.userFullname} ${each.userInitials} ${each.userImagelink}`);
  };

  await ann.call('PUT users/me/changeProfile', { body: { fullname: 'Anna' } });
  await bob.call('PUT users/me/changeProfile', { body: { fullname: 'Robert', initials: 'R', imageLink: 'portrait' } });
  expect(listener.takePushes('activities')).toMatchObject([{ data: null }, { data: null }]);
  const present = ['Robert R portrait', 'Robert R portrait', 'Anna A null'];
  expect(await authors()).toEqual(present);
  const log = await ann.call('GET organizations/:organizationId/activities', firm);
  expect(log.activities.map(each => each.userFullname)).toEqual(['Ann']);

  await bob.call('DELETE users/me', { body: { password: testPassword } });
  expect(await authors()).toEqual(present);
});
