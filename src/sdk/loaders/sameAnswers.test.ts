import { expect, test } from 'vitest';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getTaskData } from '@/shared/entries/getTaskData';
import type { ElementCategoryName } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { randomValues } from '@/shared/testing/randomEntries';
import { testNow } from '@/shared/testing/records';
import { sampleFilters, sampleOrders } from '@/shared/testing/sampleQueries';
import { openList } from '../../../server/entries/testing/openList';
import { TestClock } from '../../../server/testing/TestClock';
import { useTestServer } from '../../../server/testing/useTestServer';
import type { Voxnik } from '../core/facade/createVoxnik';
import { ManualClock } from '../testing/ManualClock';
import { deviceOf, startHost } from '../testing/startHost';

async function fillServer() {
  const clock = new TestClock(Date.parse(testNow) - 10 * 86_400_000);
  const server = await useTestServer({ clock });
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const [list, inbox] = [await openList(ada, 'Mixed'), await openList(ada)];
  await ada.share(list.list, bob);
  const asBob = await openList(bob, list.list);
  const fieldOfType = async (type: ElementCategoryName) =>
    (await list.fields()).find(field => elementCategoryOf(field)?.name === type) ?? list.addField(type, type);
  const predefinedCategories = ['Home', 'Work', 'Urgent'].map(name => ({ name, colorHex: '#336699' }));
  const fields = {
    title: list.tagged('title'),
    stage: list.tagged('stage'),
    notes: list.tagged('notes'),
    dueDate: list.tagged('dueDate'),
    assignments: list.tagged('assignments'),
    labels: await list.addField('Categories', 'Labels', { elementData: { predefinedCategories, multiple: true } }),
    number: await fieldOfType('Number'),
    link: await fieldOfType('Link'),
    checkbox: await fieldOfType('Checkbox'),
    createdAt: await fieldOfType('Created_at'),
    createdBy: await fieldOfType('Created_by'),
  };

  const tagId = (await ada.call('GET users/me/tags-and-assignments')).tags[0]!.id;
  const nextValues = randomValues(Object.values(fields), { userIds: [ada.id, bob.id] });
  const toTrash: Entry[] = [];
  for (let index = 0; index < 200; index++) {
    if (index === 120) clock.time = Date.parse(testNow);
    const entry = await (index % 3 ? list : asBob).add('', nextValues());
    const params = { ...list.at(entry), tagAllId: tagId };
    if (index % 7 === 0)
      await ada.call('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', { params });
    if (index % 19 === 0) toTrash.push(entry);
  }
  const inboxValues = randomValues(await inbox.fields(), { seed: 2, userIds: [ada.id] });
  for (let index = 0; index < 20; index++) await inbox.add('', inboxValues());
  const filters = sampleFilters(fields, { userId: ada.id, tagId });
  return {
    server,
    ada,
    list: list.list,
    fields,
    filters,
    trashSome: () => Promise.all(toTrash.map(each => list.trash(each))),
  };
}

test('the copy and the server give the same pages, counts, boards, sums and search results', async () => {
  const { server, ada, list, fields, filters, trashSome } = await fillServer();
  const [listId, inboxId] = [list.id, ada.inbox.id];
  const start = () => startHost(deviceOf(server, { clock: new ManualClock(Date.parse(testNow)) }), ada);
  const [online, offline] = [await start(), await start()];
  await offline.voxnik.syncAllUserResources();
  await offline.voxnik.ensureListSynchronizations({ listIds: [listId, inboxId] });
  await expect.poll(() => [listId, inboxId].every(offline.context.isListAvailableOffline)).toBe(true);
  // A copy holds only what was trashed after it was made.
  await trashSome();
  await offline.voxnik.triggerListSynchronization({ listId });
  offline.device.setOnline(false);
  await offline.voxnik.checkConnection();

  async function same<Answer>(name: string, ask: (voxnik: Voxnik) => Promise<Answer>): Promise<Answer> {
    const [fromServer, fromCopy] = [await ask(online.voxnik), await ask(offline.voxnik)];
    // Comparing texts first spares the slow comparison where nothing differs.
    if (JSON.stringify(fromCopy) !== JSON.stringify(fromServer)) expect(fromCopy, name).toEqual(fromServer);
    return fromCopy;
  }

  const orders = Object.entries(sampleOrders(fields));
  const taskData = getTaskData({ list, listElements: Object.values(fields) })!;
  const aggregateParams = { elementId: fields.number.id, aggregateModus: 'sum' };
  for (const [index, [name, filter]] of Object.entries(filters).entries()) {
    const { total, filteredTotal } = await same(name, v => v.entries({ listId }).count({ filter }));
    expect([total, filteredTotal > 0, filteredTotal < total], name).toEqual([189, true, true]);
    await same(name, v => v.entries({ listId }).count({ filter, allowDeprecated: true }));

    for (const [orderName, orderBy] of orders) {
      const sources = [
        { listId, filter, orderBy },
        { listId: inboxId, orderBy },
      ];
      const page = { filter, orderBy, skip: index % 4, limit: 12 };
      await same(`${name} by ${orderName}`, v => v.entries({ listId }).load(page));
      await same(`${name} by ${orderName}, two lists`, v => v.globalEntries().load({ sources, skip: 0, limit: 25 }));
    }

    const orderBy = orders[index % orders.length]![1];
    await same(`${name}, list`, v => v.entries({ listId }).loadForListView({ filter, taskData, skip: 3, limit: 200 }));
    await same(`${name}, sorted list`, v => v.entries({ listId }).loadForListView({ filter, sort: orderBy, limit: 9 }));
    for (const [{ id: elementIdX }, lanes] of [[fields.labels], [fields.assignments, fields.labels]] as const) {
      const board = { filter, elementIdX, elementIdY: lanes?.id, aggregateParams };
      const cards = { ...board, orderBy, skipPerCategory: 1, limitPerCategory: 3 };
      await same(`${name}, board`, v => v.entries({ listId }).loadForKanbanView(cards));
      await same(`${name}, board's sums`, v => v.entries({ listId }).loadAggregationsForKanbanView(board));
    }
    const aggregate = { [fields.number.uuid]: ['sum', 'avg', 'min', 'max'][index % 4]!, [fields.notes.uuid]: 'empty' };
    for (const { id: elementId } of [fields.dueDate, fields.labels]) {
      const graphParameters = {
        xAxisElementParams: [{ elementId, aggregateInterval: 'weeks' }],
        yAxisElementParams: [{ ...aggregateParams, identifier: 'y' }],
      };
      await same(`${name}, chart`, v => v.entries({ listId }).loadForGraphView({ filter, graphParameters }));
    }
    await same(`${name}, table`, v => v.entries({ listId }).loadAggregationsForTableView({ filter, aggregate }));
  }

  for (const query of ['', 'äpfel', 'urgent', 'Bob']) {
    const found = await same(query, v => v.entries({ listId }).search({ query, elementId: fields.title.id }));
    expect(found).toHaveLength(5);
    for (const more of [{ skip: 12 }, { preferedListId: listId }, { searchInArchive: true }]) {
      await same(`${query} everywhere`, v => v.globalEntries().search({ query, limit: 12, ...more }));
    }
  }
}, 120_000);
