import { Readable } from 'node:stream';
import { expect, test, vi } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { resourceTypes } from '@/shared/constants/resources';
import { viewTypes } from '@/shared/constants/viewTypes';
import { DAY } from '@/shared/dates/zonedTime';
import { putEntry } from '@/shared/entries/WriteContext';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import type { RequestName } from '@/shared/requests/requests';
import { newUuid } from '@/shared/uuid';
import { change, type UserChange } from './core/change';
import { editEntries } from './entries/editEntries';
import { openList, type OpenList } from './entries/testing/openList';
import { forgetSchema } from './fields/schemaOf';
import { files as fileRecords } from './files/files';
import { newLabels } from './lists/newLabels';
import { elements, lists, userTags, views } from './lists/tables';
import { reminders } from './reminders/reminders';
import { TestClock } from './testing/TestClock';
import { useTestServer } from './testing/useTestServer';
import { users } from './accounts/users';

const many = <Item>(length: number, item: Item) => Array<Item>(length).fill(item);
const letters = (length: number) => 'x'.repeat(length);
const numbered = <Item>(length: number, itemAt: (index: number) => Item) =>
  Array.from({ length }, (_, index) => itemAt(index));
const valuesOf = (size: number) => Object.fromEntries(numbered(size, index => [`key ${index}`, index]));

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const [due, notes] = [home.tagged('dueDate'), home.tagged('notes')];
  const task = await home.add('aaaa', { [valueKey(due, 'date')]: '2026-03-02T08:00:00.000Z' });
  await ann.call('PUT lists/:listAllId/publish', { params: home.params });

  const params = { ...home.at(task), elementAllId: due.id };
  const by =
    (caller: Pick<typeof ann, 'send'>, name: RequestName, bodyOf: (size: number) => unknown, ownParams = {}) =>
    (size: number) =>
      caller.send(name, { params: { ...params, ...ownParams }, body: bodyOf(size) });
  const march = { dateFrom: '2026-03-01', dateTo: '2026-04-01' };
  const dueAtHome = { listId: home.list.id, dateElementId: due.id };
  const dueInInbox = { listId: ann.inbox.id, dateElementId: (await openList(ann)).tagged('dueDate').id };
  const filterOf = (size: number) => ({ OR: { TERMS: many(size, {}) } });
  const ask = 'POST lists/:listAllId/entries/filter';
  const write = 'PUT lists/:listAllId/entries/:entryAllId';
  const repeat = 'POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules';
  const tagOnList = { resourceType: resourceTypes.LIST, listId: home.list.id };
  const { Textfield: textField, Categories: labelField } = elementCategoryIds;
  const monthly = { frequency: 'MONTHLY', interval: 1 };

  /** Sends a third of the letters at a time, to a list of their own. */
  const inThree = (send: (list: OpenList, text: string) => Promise<Response>) => async (size: number) => {
    const list = await openList(ann, 'Board');
    await send(list, letters(size / 3));
    await send(list, letters(size / 3));
    return send(list, letters(size / 3));
  };

  const requests = {
    "bytes in a guest's body": by(server.guest, ask, size => ({ padding: letters(size) })),
    'values in a body': by(ann, ask, size => ({ padding: many(size, 0) })),
    "terms in a guest's filter": by(server.guest, ask, size => ({ filter: filterOf(size) })),
    'terms in a saved filter': by(ann, 'POST users/me/lists/:listAllId/filters', size => ({
      filterTree: filterOf(size),
    })),
    'letters in a saved filter': by(ann, 'POST users/me/lists/:listAllId/filters', size => ({
      filterTree: { AND: { TERMS: [{ text: letters(size) }] } },
    })),
    'letters in the settings of a new view': by(ann, 'POST users/me/lists/:listAllId/views', size => ({
      type: viewTypes.LIST,
      settings: { text: letters(size) },
    })),
    'letters in the settings of all views': inThree(({ params }, text) =>
      ann.send('POST users/me/lists/:listAllId/views', { params, body: { type: viewTypes.LIST, settings: { text } } }),
    ),
    'letters in all fields, also in deleted ones': inThree(async ({ params }, text) => {
      const uuid = newUuid();
      const body = [{ uuid, elementcategory: textField, elementData: { text } }];
      const response = await ann.send('POST lists/:listAllId/elements', { params, body });
      await ann.send('DELETE lists/:listAllId/elements/:elementAllId', { params: { ...params, elementAllId: uuid } });
      return response;
    }),
    'calendar sources for one list': by(ann, 'POST users/me/entries/calendar', size => ({
      ...march,
      sources: many(size, dueAtHome),
    })),
    'daily series in a calendar of two years': async (size: number) => {
      const list = await openList(ann, 'Routines');
      const dateElementId = list.tagged('dueDate').id;
      for (let count = 0; count < size; count++) {
        const params = { ...list.at(await list.add('Water')), elementAllId: dateElementId };
        await ann.send(repeat, { params, body: { frequency: 'DAILY', interval: 1 } });
      }
      const [dateFrom, dateTo] = [new Date(), new Date(Date.now() + 730 * DAY)];
      const sources = [{ listId: list.list.id, dateElementId }];
      return ann.send('POST users/me/entries/calendar', { body: { dateFrom, dateTo, sources } });
    },
    'weekdays in a rule': by(ann, repeat, size => ({ ...monthly, byDay: many(size, { weekday: 'MO' }) })),
    'days of the month in a rule': by(ann, repeat, size => ({ ...monthly, byMonthDay: many(size, 1) })),
    'days since a daily series began': by(ann, repeat, size => ({
      frequency: 'DAILY',
      interval: 1,
      dateTimeStart: new Date(Date.now() - size * DAY),
    })),
    'letters in a title': by(ann, write, size => ({ [home.titleKey]: letters(size) })),
    'letters in a note': by(ann, write, size => ({ [valueKey(notes, 'text')]: letters(size) })),
    'tags of a list': by(ann, 'POST users/me/resource-tags', size => ({
      resourceTags: numbered(size, index => ({ ...tagOnList, tag: `tag ${index}` })),
    })),
    "values in a list's settings": by(ann, 'PUT lists/:listAllId', size => ({ settings: valuesOf(size) })),
    "values in a person's settings": by(ann, 'PUT users/me/settings', valuesOf),
    'new fields': by(ann, 'POST lists/:listAllId/elements', size => many(size, { elementcategory: textField })),
    'labels of a new field': by(ann, 'POST lists/:listAllId/elements', size => [
      { elementcategory: labelField, elementData: { predefinedCategories: many(size, { name: 'Same' }) } },
    ]),
    'checklist items of a new task': by(ann, 'POST lists/:listAllId/entries', size => ({
      checklists: [{ items: many(size, { text: 'Tea' }) }],
    })),
    'reminders for a task': by(ann, 'POST users/me/reminders', size => ({
      reminders: many(size, { listId: home.list.id, entryId: task.id, alarmDate: '2090-01-01T00:00:00.000Z' }),
    })),
    "labels in a board's column": by(
      ann,
      'PUT lists/:listAllId/elements/:elementAllId/kanbanSort',
      size => ({ toSortId: numbered(size, index => index), beforeAnchorId: -1 }),
      { elementAllId: home.tagged('stage').id },
    ),
    'lists that are asked for news': by(ann, 'POST multiple-lists/updated-at', size => ({
      listIds: numbered(size, index => index),
    })),
    "a person's tags": by(ann, 'PUT users/me/tags', size => ({
      tags: many(size, { name: 'Same', colorHex: '#ff0000' }),
    })),
    'links to files': by(
      ann,
      'POST lists/:listAllId/elements/:elementAllId/fileLinks',
      size => ({ files: many(size, { fileUrl: 'https://example.com' }) }),
      { elementAllId: home.tagged('files').id },
    ),
    'files in two fields of a task': async (size: number) => {
      const body = [{ elementcategory: elementCategoryIds.Files }];
      const [more] = await ann.call('POST lists/:listAllId/elements', { params: home.params, body });
      const values: Record<string, number[]> = {};
      for (const field of [home.tagged('files'), more!]) {
        const links = await ann.call('POST lists/:listAllId/elements/:elementAllId/fileLinks', {
          params: home.atField(field),
          body: { files: many(size / 2, { fileUrl: 'https://example.com' }) },
        });
        values[valueKey(field, 'files')] = links.map(file => file.id);
      }
      return ann.send(write, { params, body: values });
    },
    "terms in all filters of a guest's calendar": by(server.guest, 'POST users/me/entries/calendar', size => ({
      ...march,
      sources: many(20, { ...dueAtHome, filter: filterOf(size / 20) }),
    })),
    'terms in all filters for each list of a calendar': by(ann, 'POST users/me/entries/calendar', size => ({
      ...march,
      sources: [dueAtHome, dueInInbox].flatMap(source => many(10, { ...source, filter: filterOf(size / 10) })),
    })),
    'letters for each letter of a title': by(
      ann,
      'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction',
      size => ({ selectAll: true, value: 'a', replaceWith: letters(size) }),
      { elementAllId: home.tagged('title').id, bulkAction: 'replace' },
    ),
  };
  return { server, requests };
}

test.each<[keyof Awaited<ReturnType<typeof setUp>>['requests'], number, number]>([
  ["bytes in a guest's body", 100_000, 900_000],
  ['values in a body', 200_000, 7_000_000],
  ["terms in a guest's filter", 100, 100_000],
  ['terms in a saved filter', 100, 100_000],
  ['letters in a saved filter', 900_000, 1_100_000],
  ['letters in the settings of a new view', 8_000_000, 9_000_000],
  ['letters in the settings of all views', 18_000_000, 21_000_000],
  ['letters in all fields, also in deleted ones', 6_000_000, 21_000_000],
  ['calendar sources for one list', 5, 200],
  ['daily series in a calendar of two years', 5, 60],
  ['weekdays in a rule', 35, 20_000],
  ['days of the month in a rule', 62, 20_000],
  ['days since a daily series began', 9990, 40_000],
  ['letters in a title', 65_535, 65_536],
  ['letters in a note', 1_000_000, 15_000_000],
  ['letters for each letter of a title', 1000, 20_000],
  ['tags of a list', 500, 4000],
  ["values in a list's settings", 9000, 300_000],
  ["values in a person's settings", 9000, 300_000],
  ['new fields', 200, 1000],
  ['labels of a new field', 4000, 50_000],
  ['checklist items of a new task', 9000, 300_000],
  ['reminders for a task', 1000, 50_000],
  ["labels in a board's column", 100, 1_000_000],
  ['lists that are asked for news', 2000, 1_000_000],
  ["a person's tags", 900, 10_000],
  ['links to files', 1000, 10_000],
  ['files in two fields of a task', 1000, 1800],
  ["terms in all filters of a guest's calendar", 100, 4800],
  ['terms in all filters for each list of a calendar', 200, 300],
])('%s: %i pass, %i are refused in words', async (what, honest, excessive) => {
  const send = (await setUp()).requests[what];
  const refused = await send(excessive);
  expect([400, 413]).toContain(refused.status);
  expect((await refused.json()).error.description).toMatch(/at most|too large|too much|more than/);
  expect((await send(honest)).ok).toBe(true);
});

test('a filter is refused only when it has really kept everybody waiting', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const notes = home.tagged('notes');
  await home.add('Tea', { [valueKey(notes, 'text')]: letters(1_000_000) });
  const filter = { OR: { TERMS: many(240, { elementId: notes.id, modus: 'contains', text: 'missing' }) } };
  const ask = () => ann.outcome('POST lists/:listAllId/entries/filter', { params: home.params, body: { filter } });
  expect(await ask()).toBe('ok');
  vi.spyOn(clock, 'now').mockImplementation(() => (clock.time += 100));
  expect(await ask()).toBe('C1');
});

test('what is above a limit since before there was one can be edited and made smaller, but not larger', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const [stage, attachments] = [home.tagged('stage'), home.tagged('files')];
  const listId = home.list.id;
  const task = await home.add('Tea');
  const items = (size: number) => [{ uuid: 'steps', name: '', items: many(size, { text: 'Boil', checked: false }) }];
  const tags = (size: number) => numbered(size, index => ({ appType: 'todos', tag: `tag ${index}` }));

  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  const fileIds = change(server.context, caller, (c: UserChange) => {
    const tag = { userId: ann.id, name: 'Same', colorHex: '#ff0000', sortOrder: 2 };
    const reminder = { userId: ann.id, listId, entryId: task.id, alarmDate: '2090-01-01T00:00:00.000Z' };
    const link = {
      listId,
      elementId: attachments.id,
      uploaderId: ann.id,
      fileUrl: 'https://example.com',
      fileName: 'Tea',
      size: 0,
    };
    const field = { listId, name: 'More', elementcategory: elementCategoryIds.Textfield, sortOrder: 9 };
    const labels = newLabels(c, stage, many(5000, { name: 'Same', colorHex: '#ff0000', sortOrder: 2 }));
    for (let count = 0; count < 1001; count++) userTags(c).insert(tag);
    for (let count = 0; count < 1001; count++) reminders(c).insert(reminder);
    for (let count = 0; count < 250; count++) elements(c).insert(field);
    views(c).insertAll(
      numbered(2001, sortOrder => ({ listId, userId: ann.id, type: viewTypes.LIST, name: '', sortOrder })),
    );
    lists(c).update(listId, { resourceTags: [...home.list.resourceTags, ...tags(1000)], settings: valuesOf(10_001) });
    users(c).update(ann.id, { appSettings: { todos: valuesOf(10_001) } });
    const predefinedCategories = [...stage.elementData.predefinedCategories!, ...labels];
    elements(c).update(stage.id, { elementData: { ...stage.elementData, predefinedCategories } });
    forgetSchema(c, listId);
    const ids = numbered(1001, () => fileRecords(c).insert(link).id);
    const values = { checklists: items(10_001), [valueKey(attachments, 'files')]: ids };
    editEntries(c, listId, edit => putEntry(edit, edit.entries.get(task.uuid)!, values));
    return ids;
  });

  const [, tag] = (await ann.call('GET users/me/tags-and-assignments')).tags;
  const [{ uuid }] = (await ann.call('GET users/me/reminders')) as [Reminder];
  const field = (await home.fields()).at(-1)!;
  const labels = elements(server.context).get(stage.id).elementData.predefinedCategories!;
  const gone = { deprecated_at: new Date().toISOString() };

  const saveTag = (changes: object) => ann.send('PUT users/me/tags', { body: { tags: [{ ...tag, ...changes }] } });
  const tagList = (name: 'POST users/me/resource-tags' | 'DELETE users/me/resource-tags') =>
    ann.send(name, { body: { resourceTags: [{ resourceType: resourceTypes.LIST, listId, tag: 'tag 7' }] } });
  const save = (of: Element, body?: object) =>
    ann.send(`${body ? 'PUT' : 'DELETE'} lists/:listAllId/elements/:elementAllId`, { params: home.atField(of), body });
  const saveLabels = (...predefinedCategories: object[]) => save(stage, { elementData: { predefinedCategories } });
  const saveSettings = (settings: object) => ann.send('PUT users/me/settings', { body: settings });
  const saveListSettings = (settings: object) =>
    ann.send('PUT lists/:listAllId', { params: home.params, body: { settings, mergeBase: { settings: {} } } });
  const saveTask = (body: object) =>
    ann.send('PUT lists/:listAllId/entries/:entryAllId', { params: home.at(task), body });
  const saveFiles = (ids: number[]) => saveTask({ [valueKey(attachments, 'files')]: ids });
  const view = (await ann.call('GET users/me/lists/:listAllId/views', { params: home.params })).at(-1)!;
  const saveView = (method: 'PUT' | 'DELETE', body?: object) =>
    ann.send(`${method} lists/:listAllId/views/:viewAllId`, { params: { ...home.params, viewAllId: view.id }, body });
  const remind = { listId, entryId: task.id, alarmDate: '2090-01-01T00:00:00.000Z' };

  const allowed = {
    'another name for a tag': () => saveTag({ name: 'New' }),
    'one tag less': () => saveTag(gone),
    'one tag of the list less': () => tagList('DELETE users/me/resource-tags'),
    'another name for a field': () => save(field, { name: 'New' }),
    'one field less': () => save(field),
    'another name for a view': () => saveView('PUT', { name: 'New' }),
    'one view less': () => saveView('DELETE'),
    'another name for a label': () => saveLabels({ ...labels.at(-1), name: 'New' }),
    'one label less': () => saveLabels({ ...labels.at(-1), ...gone }),
    'another value of a setting': () => saveSettings({ 'key 7': 'New' }),
    "another value of a list's setting": () => saveListSettings({ 'key 7': 'New' }),
    "one of a list's settings less": () => saveListSettings({ 'key 8': null }),
    'a ticked item': () => saveTask({ checklists: items(10_001) }),
    'one item less': () => saveTask({ checklists: items(10_000) }),
    'one file less': () => saveFiles(fileIds.slice(1)),
    'a later reminder': () =>
      ann.send('PUT reminders/:uuid', { params: { uuid }, body: { alarmDate: '2091-01-01T00:00:00.000Z' } }),
    'one reminder less': () => ann.send('DELETE reminders/:uuid', { params: { uuid } }),
  };
  const refused = {
    'a new tag': () => saveTag({ id: null, uuid: newUuid(), deprecated_at: null }),
    'a new tag of the list': () => tagList('POST users/me/resource-tags'),
    'a new field': () => ann.send('POST lists/:listAllId/elements', { params: home.params, body: field }),
    'a new view': () =>
      ann.send('POST users/me/lists/:listAllId/views', { params: home.params, body: { type: viewTypes.LIST } }),
    'a new label': () => saveLabels({ name: 'New' }),
    'a new setting': () => saveSettings({ more: 1 }),
    'new settings of a list': () => saveListSettings({ more: 1, further: 2 }),
    'a new item': () => saveTask({ checklists: items(10_002) }),
    'a new file': () => saveTask({ [valueKey(attachments, 'files')]: fileIds.slice(0, 1), updateAction: 'append' }),
    'a new reminder': () => ann.send('POST users/me/reminders', { body: { reminders: [remind] } }),
  };
  for (const [what, send] of Object.entries(allowed)) expect([what, (await send()).ok]).toEqual([what, true]);
  for (const [what, send] of Object.entries(refused)) {
    const response = await send();
    expect([what, response.status, (await response.json()).error.description]).toEqual([
      what,
      400,
      expect.stringMatching(/at most|too much/),
    ]);
  }
});

test.each(['auth/login', 'nowhere'])("a guest's body to %s is cut off although it names no length", async path => {
  const { server } = await setUp();
  const response = await fetch(`${await server.listen()}/api/v1/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: Readable.toWeb(Readable.from([Buffer.from(JSON.stringify({ padding: letters(1_100_000) }))])),
    duplex: 'half',
  } as RequestInit);
  expect(response.status).toBe(413);
});
