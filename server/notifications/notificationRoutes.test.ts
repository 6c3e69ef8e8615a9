import { expect, test, vi } from 'vitest';
import { getTranslationParamsForNotification } from '@/shared/activities/getTranslationParamsForNotification';
import { resourceTypes } from '@/shared/constants/resources';
import { DAY, HOUR } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import { getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { newUuid } from '@/shared/uuid';
import { openList } from '../entries/testing/openList';
import { testPassword } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

async function setUp(clock?: TestClock) {
  const server = await useTestServer({ clock });
  const [ann, bob] = [await server.register('Anna'), await server.register('Bobby')];
  const home = await openList(ann, 'Home');
  const { access } = await ann.share(home.list, bob);
  const task = await home.add('Milk');
  const listener = bob.listen();
  const news = () =>
    listener.takePushes('notifications').flatMap(push => push.data?.map(each => each.notificationType) ?? []);
  const say = (message: string) =>
    ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: home.at(task),
      body: { message },
    });
  return { server, ann, bob, home, access, task, listener, news, say };
}

test('only a member is mentioned, by their whole name at the start of a word', async () => {
  const { server, news, say } = await setUp();
  const stranger = await server.register('Carla');
  const cases = {
    '@bobby': 1,
    'Hi @Bobby, and @bobby again': 1,
    'Ask @bobby.': 1,
    'me@bobby': 0,
    '@bobbys @carla @anna': 0,
  };
  for (const [message, count] of Object.entries(cases)) {
    await say(message);
    expect(news(), message).toHaveLength(count);
  }
  expect((await stranger.call('GET users/me/notifications')).notifications).toEqual([]);
});

test('a mail leads to the app in which its receiver sees the list', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Anna', { appType: 'base' }), await server.register('Bobby')];
  const list = await ann.createList('Shop');
  const params = { listAllId: list.id };
  const linkedHost = () => /^http:\/\/([^:/]+)/m.exec(server.mails().at(-1)!.text)![1];
  await ann.share(list, bob);
  expect(linkedHost()).toMatch(/^base\./);

  await server.callerWith(ann.token, 'todos').call('POST users/me/resource-tags', {
    body: { resourceTags: [{ resourceType: resourceTypes.LIST, listId: list.id, tag: 'list' }] },
  });
  await ann.call('POST users/me/lists/:listAllId/activities', { params, body: { message: '@bobby' } });
  expect(linkedHost()).not.toMatch(/^base\./);
});

test.each([
  ['the to-do app', ['todos'], { todos: 1, base: 0 }, 'localhost'],
  ['both apps', ['base', 'todos'], { todos: 1, base: 0 }, 'localhost'],
  ['the general app alone', ['base'], { todos: 1, base: 1 }, 'base.localhost'],
])('news of a to-do list reach somebody who has %s', async (_, [first, second], news, host) => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Anna'), await server.register('Bobby', { appType: first })];
  if (second) await bob.call('POST users/me/app-instances', { body: { appType: second } });
  await ann.share(await ann.createList('Shop'), bob);
  const newIn = async (appType: string) =>
    (await server.callerWith(bob.token, appType).call('GET users/me/notifications')).notifications.length;
  expect({ todos: await newIn('todos'), base: await newIn('base') }).toEqual(news);
  expect(server.mails().at(-1)!.text).toContain(`http://${host}:`);
});

test('each piece of news comes once, and by mail as the settings say', async () => {
  const { server, ann, bob, home, access, task, news, say } = await setUp();
  await home.update(task, { [valueKey(home.tagged('assignments'), 'persons')]: [bob.id] });
  await say('Oat?');
  await bob.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  const mention = await say('@bobby?');
  await bob.call('PUT users/me/settings', { body: { notificationSettings: { activities: { email: true } } } });
  await home.update(task, home.done);
  await (await openList(bob, home.list)).update(task, home.open);
  expect(news()).toEqual(['personAdded', 'subscription', 'mention', 'subscription']);
  expect(
    server
      .mails()
      .flatMap(({ to, subject }) => (to === bob.email ? subject : []))
      .slice(1),
  ).toEqual([
    'Anna wants to share Home with you.',
    'Anna added you to Assigned To in Milk.',
    'Anna mentioned you in a comment in Milk: @bobby?.',
    'Anna marked Milk as done in Home.',
  ]);

  const unseen = () => bob.call('GET users/me/new-notifications-in-minimal-format');
  await ann.call('DELETE lists/:listAllId/activities/:activityAllId', {
    params: { ...home.params, activityAllId: mention.id },
  });
  await ann.call('PUT users/me/notifications', { body: { update: { isNew: false } } });
  const read = await bob.call('PUT users/me/notifications', {
    body: { update: { isNew: false, isRead: true }, where: { activityType: 0 } },
  });
  expect(read).toMatchObject([{ activityMessage: 'Oat?', isRead: true }]);
  expect(await unseen()).toHaveLength(3);

  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...home.params, accessAllId: access.id },
  });
  await say('Now that he is gone');
  expect(await unseen()).toEqual([]);
});

test('nobody fills the mailbox of another: an hour has twenty mails from one sender, and the app shows all news', async () => {
  const clock = new TestClock();
  const { server, ann, bob, home, task, news, say } = await setUp(clock);
  const cy = await server.register('Cyril');
  await ann.share(home.list, cy);
  const mails = () => server.mails().filter(({ to }) => to === bob.email).length;
  async function mention() {
    const { id: activityAllId } = await say('@bobby');
    // What is taken back was mailed all the same.
    await ann.call('DELETE lists/:listAllId/activities/:activityAllId', { params: { ...home.params, activityAllId } });
  }
  const before = mails();
  clock.advance(HOUR);
  news();
  for (let count = 0; count < 24; count++) await mention();
  await home.update(task, { [valueKey(home.tagged('assignments'), 'persons')]: [bob.id] });
  expect(news()).toHaveLength(25);
  await server.restart();
  await mention();
  expect(mails() - before).toBe(20);

  await cy.call('POST users/me/lists/:listAllId/activities', { params: home.params, body: { message: '@bobby' } });
  expect(mails() - before).toBe(21);
  clock.advance(HOUR);
  await mention();
  expect(mails() - before).toBe(22);
});

test('a subscription to a filter tells of what passes it, and of many changes as one', async () => {
  const { ann, bob, home, news } = await setUp();
  const filterTree = { AND: { TERMS: [{ elementId: home.tagged('title').id, modus: 'contains', text: 'tea' }] } };
  const { id } = await bob.call('POST users/me/lists/:listAllId/filters', {
    params: home.params,
    body: { filterTree },
  });
  await bob.call('POST users/me/subscriptions/lists/:listAllId/filter/:filterAllId', {
    params: { ...home.params, filterAllId: id },
  });
  await home.add('Coffee');
  for (let count = 0; count < 12; count++) await home.add('Green tea');
  expect(news()).toHaveLength(12);
  await ann.call('POST lists/:listAllId/entries/delete/filter', {
    params: home.params,
    body: { shouldDeleteAll: true },
  });
  expect(news()).toHaveLength(1);
});

test("a follower's filters that take too much work stop nobody's edit", async () => {
  const clock = new TestClock();
  const { bob, home, news } = await setUp(clock);
  const notes = home.tagged('notes');
  const filterTree = { OR: { TERMS: Array(248).fill({ elementId: notes.id, modus: 'contains', text: 'x' }) } };
  for (let count = 0; count < 5; count++) {
    const { id } = await bob.call('POST users/me/lists/:listAllId/filters', {
      params: home.params,
      body: { filterTree },
    });
    await bob.call('POST users/me/subscriptions/lists/:listAllId/filter/:filterAllId', {
      params: { ...home.params, filterAllId: id },
    });
  }
  vi.spyOn(clock, 'now').mockImplementation(() => (clock.time += 100));
  await home.add('Tea', { [valueKey(notes, 'text')]: 'a'.repeat(1_000_000) });
  expect(news()).toHaveLength(1);
});

test('news that were read go after a year, unread ones stay', async () => {
  const clock = new TestClock();
  const { bob, say } = await setUp(clock);
  const messages = async () =>
    (await bob.call('GET users/me/notifications')).notifications.map(each => each.activityMessage);
  const readAll = () => bob.call('PUT users/me/notifications', { body: { update: { isRead: true } } });
  await say('@bobby old');
  await readAll();
  await say('@bobby unread');
  // In steps, since a session ends when it is not used.
  for (let month = 0; month < 12; month++) {
    clock.advance(30 * DAY);
    expect(await messages()).toContain('@bobby old');
  }
  clock.advance(7 * DAY);
  expect(await messages()).toEqual(['@bobby unread']);
});

test('news can be asked for by their type and time, and from either end', async () => {
  const clock = new TestClock();
  const { bob, say } = await setUp(clock);
  clock.advance(DAY);
  const updatedOrCreatedSince = new Date(clock.now()).toISOString();
  for (const message of ['@bobby One', '@bobby Two']) await say(message);
  const ask = async (query: object) =>
    (await bob.call('GET users/me/notifications', { query })).notifications.map(
      each => each.activityMessage ?? each.notificationType,
    );
  const cases: [object, string[]][] = [
    [{}, ['@bobby Two', '@bobby One', 'listShare']],
    [{ direction: 'asc' }, ['listShare', '@bobby One', '@bobby Two']],
    [{ updatedOrCreatedSince }, ['@bobby Two', '@bobby One']],
    [{ notificationType: 'listShare' }, ['listShare']],
    [{ isSystemNotification: true }, []],
  ];
  for (const [query, expected] of cases) expect(await ask(query), JSON.stringify(query)).toEqual(expected);
});

test('news come from their sender as now, and after the account as last', async () => {
  const { ann, bob, home } = await setUp();
  const { params } = home;
  await bob.call('POST users/me/lists/:listAllId/activities', { params, body: { message: '@anna' } });
  const listener = ann.listen();
  const senders = async () => {
    const { notifications } = await ann.call('GET users/me/notifications');
    return notifications.map(each => `${each.senderId === bob.id} ${each.senderFullname} ${each.senderImageLink}`);
  };
  expect(await senders()).toEqual(['true Bobby null']);

  const { notifications: before } = await ann.call('GET users/me/resources-updated-at');
  await bob.call('PUT users/me/changeProfile', { body: { fullname: 'Robert', imageLink: 'portrait' } });
  expect(listener.takePushes('notifications')).toMatchObject([{ data: null }]);
  expect((await ann.call('GET users/me/resources-updated-at')).notifications).not.toBe(before);
  expect(await senders()).toEqual(['true Robert portrait']);

  await bob.call('PUT users/me/changeProfile', { body: { imageLink: null } });
  await bob.call('DELETE users/me', { body: { password: testPassword } });
  expect(await senders()).toEqual(['true Robert null']);
});

test('news of a long text hold as much of it as is shown', async () => {
  const { ann, bob, home, task } = await setUp();
  await bob.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  await home.update(task, { [valueKey(home.tagged('notes'), 'text')]: 'Buy oats. '.repeat(100_000) });
  const items = Array.from({ length: 1000 }, () => ({ text: 'Step '.repeat(100), checked: false }));
  await ann.call('PUT lists/:listAllId/entries/:entryAllId/checklists', {
    params: home.at(task),
    body: { checklists: [{ uuid: newUuid(), name: 'Steps', items }] },
  });
  const answer = await bob.call('GET users/me/notifications');
  expect(JSON.stringify(answer).length).toBeLessThan(30_000);
  const told = answer.notifications.map(notification =>
    getTranslationParamsForNotification({ notification, userSettings: getUserSettingsWithDefaults() }),
  );
  expect(told.slice(0, 2).map(each => each.translateValues)).toMatchObject([
    { added: 'Steps' },
    { to: `${'Buy oats. '.repeat(25).slice(0, 247)}...` },
  ]);
});

test('news that were stored with a long text come a few at a time, and are short once they are marked', async () => {
  const { server, bob, say } = await setUp();
  for (let count = 0; count < 4; count++) await say('@bobby');
  server.context.db.run("UPDATE notifications SET details = json_set(details, '$.activityMessage', ?)", [
    'x'.repeat(2_000_000),
  ]);
  const pages: number[][] = [];
  for (let isWhole = false; !isWhole;) {
    const query = { limit: 10, skip: pages.flat().length };
    const { notifications, thereAreMoreResults } = await bob.call('GET users/me/notifications', { query });
    pages.push(notifications.map(({ id }) => id));
    isWhole = !thereAreMoreResults;
  }
  expect(pages.map(page => page.length)).toEqual([2, 2, 1]);
  const all = pages.flat();
  const unseen = await bob.call('GET users/me/new-notifications-in-minimal-format');
  expect(unseen.map(({ id }) => id)).toEqual(all);

  const marked = await bob.call('PUT users/me/notifications', { body: { update: { isRead: true } } });
  expect(marked.map(({ id, isRead }) => isRead && id)).toEqual(all);
  expect(JSON.stringify(marked).length).toBeLessThan(50_000);
});

test('what one change brings a person of news comes together: of moved tasks, each with its new place', async () => {
  const { ann, bob, home, listener } = await setUp();
  const work = await openList(ann, 'Work');
  await ann.share(work.list, bob);
  for (const title of ['Bread', 'Rice', 'Tea']) {
    const params = home.at(await home.add(title));
    await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params,
      body: { message: '@bobby' },
    });
  }
  listener.takePushes('notifications');
  const moved = await ann.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params: { ...home.params, targetListAllId: work.list.id },
    body: { shouldMoveAll: true },
  });
  const told = listener.takePushes('notifications').map(push => push.data!.map(each => each.listEntryId));
  expect(told).toEqual([expect.any(Array)]);
  const titled = new Map(moved.map(({ id, displayString }) => [id, displayString]));
  expect(told[0]!.map(id => titled.get(id!))).toEqual(['Bread', 'Rice', 'Tea']);
});
