import { omitBy, sortBy } from 'es-toolkit';
import { expect } from 'vitest';
import { getTaskData } from '@/shared/entries/getTaskData';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { loadReminders } from '../../loaders/loadReminders';
import { deviceOf, startHost, type TestHost } from '../../testing/startHost';

export type Account = Awaited<ReturnType<typeof openAccount>>;

/** What only the server can know, or sets by its own clock. */
const SERVER_KEYS = /^(id|shortId|created_at|updated_at|origin_.*|.*_displayname|listEntry(Id|ShortId))$/;

const comparable = (record: object): unknown =>
  JSON.parse(JSON.stringify(record), (key, value: unknown) => {
    if (key === 'deprecated_at') return Boolean(value);
    if (key === 'sortOrder') return Number(value);
    return SERVER_KEYS.test(key) || value === null ? undefined : value;
  });

/** All that the actions write, in a form that is the same before and after they are saved. */
export function pictureOf({ context: { data } }: Pick<TestHost, 'context'>) {
  const entryOf = (listId: number, id: number) =>
    data.entries(listId).find(id < 0 ? 'provisionalId' : 'id', id)?.uuid ?? `unknown ${id}`;
  const byUuid = <Item extends { uuid: string }>(items: Item[]) => sortBy(items, ['uuid']);
  const { settings, fullname, emails } = data.currentUser.get()!;
  return comparable({
    user: { settings, fullname, emails: emails.map(({ email }) => email) },
    workspaces: data.workspaces.all(),
    userViews: data.userViews.all(),
    stars: data.userTagAssignments
      .all()
      .flatMap(({ listId, listEntryId, tagIds }) => tagIds.map(id => `${entryOf(listId, listEntryId)} ${id}`))
      .sort(),
    reminders: byUuid(data.reminders.all()).map(({ uuid, listId, entryId, elementId, offset, alarmDate }) => ({
      uuid,
      entry: entryOf(listId, entryId),
      timing: [elementId, offset, alarmDate],
    })),
    lists: sortBy(data.lists.all(), ['id']).map(list => ({
      ...list,
      elements: data.elements(list.id).all(),
      views: data.views(list.id).all(),
      filters: data.filters(list.id).all(),
      members: data
        .listAccesses(list.id)
        .all()
        .map(({ userId, roleId }) => `${userId} ${roleId}`)
        .sort(),
      entries: byUuid(data.entries(list.id).all()).map(({ occurrence, ...entry }) => ({
        ...omitBy(entry, (value, key) => value === '' || /_(sort|count|parents)$/.test(String(key))),
        repeats: occurrence && (data.recurrenceRules(list.id).get(occurrence.ruleId)?.frequency ?? 'unknown'),
      })),
      comments: byUuid(data.activities(list.id).all())
        .filter(comment => !comment.deprecated_at)
        .map(({ uuid, message, listEntryUUID, userId }) => ({ uuid, message, listEntryUUID, userId })),
    })),
  });
}

/** Ada's device, with her Inbox and a second list available offline. Bob exists but shares nothing. */
export async function openAccount() {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  await ada.createList('Work');

  async function synchronize({ context }: TestHost) {
    await context.userResources.syncAll();
    await context.synchronization.keepOffline(context.data.lists.all().map(list => list.id));
    await context.synchronization.synchronizeAll();
    await loadReminders(context);
  }
  async function openDevice() {
    const host = await startHost(deviceOf(server), { token: ada.token, user: await ada.call('GET users/me') });
    await synchronize(host);
    return host;
  }

  const host = await openDevice();
  const { voxnik, context, device } = host;
  const { data } = context;

  function todoList(list: List) {
    const listId = list.id;
    const listElements = data.elements(listId).all();
    const field = (tag: string) => listElements.find(element => element.resourceTags.some(held => held.tag === tag))!;
    const { listElementKey, listElement, done } = getTaskData({ list, listElements })!;
    const titled = (title: string) => ({ [`${field('title').uuid}_text`]: title });
    return {
      listId,
      field,
      titled,
      ticked: { [listElementKey]: [done!.id] },
      doneColumn: { elementIdX: listElement.id, valuesX: [done!.id] },
      due: (date: string) => ({ [`${field('dueDate').uuid}_date`]: date, [`${field('dueDate').uuid}_hasTime`]: true }),
      add: (title: string, values?: EntryValues) =>
        voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create({ ...titled(title), ...values })),
    };
  }

  return {
    ...host,
    server,
    ada,
    bob,
    data,
    inbox: todoList(ada.inbox),
    work: todoList(data.lists.all().find(list => list.name === 'Work')!),
    star: data.userTags.all().find(tag => tag.isPrimary)!,
    questions: () => host.events.filter(event => event.name === 'actionFailed'),
    synchronize: () => synchronize(host),
    openDevice,
    shown: (entry: Entry) => data.entries(entry.listId).get(entry.uuid)!,

    async move(entry: Entry, { listId: targetListId }: { listId: number }, deprecateSourceEntries = true) {
      const selection = { listEntryUuids: [entry.uuid], listEntryUuidMap: { [entry.uuid]: newUuid() } };
      const move = voxnik.entries(entry).moveListEntriesToList({ ...selection, targetListId, deprecateSourceEntries });
      return (await voxnik.dispatch(move))[0]!;
    },

    async goOffline() {
      await context.flush();
      device.setOnline(false);
      await voxnik.checkConnection();
    },
    async goOnline() {
      device.setOnline(true);
      await voxnik.checkConnection();
      await context.flush();
    },
  };
}

/** What was shown without a connection is what the server makes of it, on this device and on a new one. */
export async function expectSameOnceSaved(account: Account, act: () => Promise<unknown>): Promise<void> {
  await account.goOffline();
  const before = pictureOf(account);
  await act();
  const shownOffline = pictureOf(account);
  expect(shownOffline).not.toEqual(before);

  await account.goOnline();
  expect(account.questions()).toEqual([]);
  expect(account.context.getQueue()).toEqual([]);
  expect(pictureOf(account)).toEqual(shownOffline);
  expect(pictureOf(await account.openDevice())).toEqual(shownOffline);
}
