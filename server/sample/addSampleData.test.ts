import { expect, test } from 'vitest';
import { userViewModi } from '@/shared/constants/viewTypes';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';
import { addSampleData } from './addSampleData';

test('the sample people sign in with the passwords shown and find working lists, once', async () => {
  const server = await useTestServer();
  const [anna, bert] = await addSampleData(server.context);
  expect(anna!.password).not.toBe(bert!.password);
  expect(await addSampleData(server.context)).toEqual([]);

  const { token } = await server.guest.call('POST auth/login', {
    body: { emailOrUsername: anna!.address, password: anna!.password },
  });
  const caller = server.callerWith(token);
  const lists = (await caller.call('GET users/me/workspacesWithLists')).flatMap(folder => folder.lists);
  const { notifications } = await caller.call('GET users/me/notifications');
  expect(notifications.map(each => each.notificationType)).toContain('mention');

  const household = await openList(
    caller as never,
    lists.find(list => list.name === 'Household'),
  );
  const [bins] = await household.entries();
  await household.update(bins!, household.done);
  expect((await household.titles()).filter(title => title === bins!.displayString)).toHaveLength(2);

  for (const { address, password } of [anna!, bert!]) {
    const person = await server.signIn(address, password, 'base');
    expect(person.user.appInstances).toHaveLength(2);
    expect((await person.call('GET users/me/workspacesWithLists')).filter(folder => !folder.lists.length)).toEqual([]);
    const views = await person.call('GET users/me/views');
    const calendar = views.find(({ type }) => type === userViewModi.USER_CALENDAR);
    expect(calendar!.settings.sources).toHaveLength(3);
  }
});
