import { expect, test, vi } from 'vitest';
import { OpenList } from '@/collection/state/OpenList';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import type { RestClient } from '@/sdk/core/server/createRestClient';
import { HOUR } from '@/shared/dates/zonedTime';
import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import { ApiRestClient, CollectionService, NotificationService, ToastService } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { isoTime } from '../../../server/core/Clock';
import { openList } from '../../../server/entries/testing/openList';
import { TestClock } from '../../../server/testing/TestClock';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createNotifications } from './createNotifications';

/** Ann's page. Bob has shared two lists with her, which she has read of. Pushes wait until they are delivered. */
async function openPage(clock?: TestClock) {
  const server = await useTestServer({ clock });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [party, trip] = [await bob.createList('Party'), await bob.createList('Trip')];
  for (const list of [party, trip]) await bob.share(list, ann);
  await ann.call('PUT users/me/notifications', { body: { update: { isNew: false, isRead: true } } });

  const page = await provideTodosServices(server, ann);
  const line = { beforeAnswer: async () => {}, fails: false };
  const call = ann.call as (...args: unknown[]) => Promise<unknown>;
  async function rest(...args: unknown[]) {
    if (line.fails) throw new Error('The server is down.');
    const { beforeAnswer } = line;
    const answer = await call(...args);
    await beforeAnswer();
    return answer;
  }
  ApiRestClient.provide(() => rest as RestClient);
  CollectionService.provide(() => new OpenList());
  ToastService.provide(() => new Toasts());
  NotificationService.provide(() => createNotifications(page.scope));
  const notifications = NotificationService();
  await page.voxnik.syncAllUserResources();
  await notifications.reload();

  server.flushPushes();
  const socket = ann.listen();
  const deliver = (pushes = socket.takePushes('notifications')) => {
    for (const push of pushes) eventBus.emit('socket::push::notifications', push);
    return pushes;
  };
  async function mention(list: List, ...words: string[]) {
    for (const word of words)
      await bob.call('POST users/me/lists/:listAllId/activities', {
        params: { listAllId: list.id },
        body: { message: `@${ann.user.username} ${word}` },
      });
  }
  const listed = () => notifications.getNotifications().flatMap(each => each.activityMessage?.split(' ')[1] ?? []);
  const hasLoaded = () => expect.poll(notifications.getLoadingStatus).toBe(false);
  return { ...page, ann, party, trip, line, notifications, deliver, mention, listed, hasLoaded };
}

const toasts = () => ToastService().getAll();

test('an arrival is counted and toasted once, and its toast goes when another device reads it', async () => {
  const { ann, party, trip, notifications, deliver, mention, listed } = await openPage();
  await mention(party, 'cake');
  deliver(deliver());
  await expect
    .poll(() => toasts().map(toast => toast.content$.getValue().message))
    .toEqual([expect.stringMatching(/^Bob mentioned you.*cake/)]);
  expect(listed()).toEqual(['cake']);
  expect([party, trip].map(({ id }) => notifications.getNewNotificationsCount({ listId: id }))).toEqual([1, 0]);

  await ann.call('PUT users/me/notifications', { body: { update: { isNew: false, isRead: true } } });
  deliver();
  expect([toasts(), notifications.getNewNotificationsCount()]).toEqual([[], 0]);
});

test('five arrivals have toasts, one more counts the rest, and its button marks only these as read', async () => {
  const { party, notifications, deliver, mention, listed } = await openPage();
  const words = ['1', '2', '3', '4', '5', '6', '7', '8'];
  const shown = () => toasts().map(toast => toast.content$.getValue().message?.replace(/^.*@\w+ (.*)\.$/, '$1'));
  await mention(party, ...words);
  deliver();
  await expect.poll(shown).toEqual([...words.slice(0, 5), 'There are 3 more notifications']);

  toasts()[5]!.content$.getValue().onOkayButtonClicked!(new Event('click') as MouseEvent, toasts()[5]!);
  await expect.poll(shown).toEqual(words.slice(0, 5));
  await notifications.reload();
  expect([listed(), notifications.getNewNotificationsCount()]).toEqual([words.toReversed(), 5]);

  toasts()[0]!.dismiss();
  await mention(party, '9', '10');
  deliver();
  await expect.poll(shown).toEqual(['2', '3', '4', '5', '9', 'There is one more notification']);
});

test('a reminder that rings while the page is open is listed as well as counted', async () => {
  const clock = new TestClock();
  const { ann, notifications, deliver } = await openPage(clock);
  const { id: entryId, listId } = await (await openList(ann, 'Home')).add('Tea');
  const alarmDate = isoTime(clock.now() + HOUR);
  await ann.call('POST users/me/reminders', { body: { reminders: [{ listId, entryId, alarmDate }] } });
  clock.advance(HOUR);
  deliver();
  expect(notifications.getNewNotificationsCount()).toBe(1);
  expect(notifications.getNotifications()[0]).toMatchObject({ isNew: true, reminderTitle: 'Tea' });
});

test('what the settings or the list filter keep out of the list is counted all the same', async () => {
  const { ann, user$, party, trip, notifications, deliver, mention, listed, hasLoaded } = await openPage();
  notifications.setListFilter(party.id);
  await hasLoaded();
  await mention(trip, 'tickets');
  await mention(party, 'cake');
  deliver();
  user$.setValue({ ...ann.user, settings: { notificationSettings: { mentions: { notification: false } } } });
  await mention(party, 'music');
  deliver(deliver());
  expect([listed(), notifications.getNewNotificationsCount()]).toEqual([['cake'], 3]);

  await notifications.markAllAsRead();
  await notifications.reload();
  expect(notifications.getNewNotifications().map(each => each.listId)).toEqual([trip.id]);
});

test('a mark shows at once and is undone when it fails; an empty selection never means all', async () => {
  const { party, line, notifications, mention } = await openPage();
  await mention(party, 'cake');
  await notifications.reload();
  const state = () => [notifications.getNewNotificationsCount(), notifications.getNotifications()[0]!.isRead];
  const where = { notificationId: notifications.getNotifications()[0]!.id };

  line.fails = true;
  const marked = notifications.markAsRead(where);
  expect(state()).toEqual([0, true]);
  await expect(marked).rejects.toThrow('down');
  expect(state()).toEqual([1, false]);

  line.fails = false;
  await Promise.all([notifications.markAsRead(where), notifications.markAsUnread(where)]);
  expect(state()).toEqual([1, false]);
  expect(() => notifications.markAsRead({ listId: undefined })).toThrow('You have to specify');
});

test('further pages neither skip nor repeat after unread rows were read and others arrived', async () => {
  const { party, notifications, deliver, mention, listed, hasLoaded } = await openPage();
  const words = Array.from({ length: 20 }, (_, index) => `w${index}`);
  await mention(party, ...words);
  deliver();
  notifications.changeReadFilter(false);
  await hasLoaded();
  expect([listed().length, notifications.areThereMoreResults()]).toEqual([15, true]);

  for (const { id } of notifications.getNotifications().slice(0, 3))
    void notifications.markAsRead({ notificationId: id });
  await mention(party, 'unheard');
  await notifications.loadMore();
  expect([listed(), notifications.areThereMoreResults()]).toEqual([words.toReversed(), false]);
});

test('an answer that was under way does not drop what has arrived meanwhile', async () => {
  const { party, line, notifications, deliver, mention, listed } = await openPage();
  let release!: () => void;
  const released = new Promise<void>(resolve => (release = resolve));
  line.beforeAnswer = vi.fn(() => released);
  const reloaded = notifications.reload();
  await expect.poll(() => line.beforeAnswer).toHaveBeenCalledTimes(2);
  await mention(party, 'cake');
  deliver();
  release();
  await reloaded;
  expect([listed(), notifications.getNewNotificationsCount()]).toEqual([['cake'], 1]);
});

test('an empty list catches up with what was missed, also when the first try fails', async () => {
  const { voxnik, party, line, notifications, mention, listed, hasLoaded } = await openPage();
  notifications.changeReadFilter(false);
  await hasLoaded();
  await mention(party, 'cake');
  line.fails = true;
  await voxnik.syncAllUserResources();
  await expect.poll(notifications.getFailure).toBeTruthy();

  line.fails = false;
  await voxnik.syncAllUserResources();
  await expect.poll(() => [listed(), notifications.getNewNotificationsCount()]).toEqual([['cake'], 1]);
  expect(notifications.getFailure()).toBeNull();
});

test('many that arrive at once are all counted, and listed page by page', async () => {
  const { ann, party, notifications, deliver, mention, listed } = await openPage();
  const words = Array.from({ length: 20 }, (_, index) => String(index));
  await mention(party, ...words);
  const { notifications: all } = await ann.call('GET users/me/notifications', { query: { limit: 20 } });
  deliver([{ messagetype: 'push', modelName: 'notifications', action: 'create', data: all }]);
  await expect.poll(() => listed().length).toBe(15);
  expect([notifications.getNewNotificationsCount(), notifications.areThereMoreResults()]).toEqual([20, true]);
  await notifications.loadMore();
  expect(listed()).toEqual(words.toReversed());
});
