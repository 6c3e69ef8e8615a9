import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { getTaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import type { TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';

const trip = { title: 'Trips', directoryPath: 'trips' };

const rome = {
  id: 2,
  title: 'Rome',
  directoryPath: 'trips/rome',
  folder: trip,
  tasks: [
    {
      title: 'Book a train',
      completed: false,
      dueDate: '2026-05-01T00:00:00.000Z',
      notes: [{ content: 'By the window' }],
      comments: [{ author: { name: 'Bo' }, text: 'Which one?' }],
      subtasks: [
        { title: 'Compare', completed: true },
        { title: 'Pay', completed: false },
      ],
      assignee: { name: 'Bo', email: 'bo@example.com' },
    },
    { title: 'Find a hotel', completed: true, assignee: { name: 'Eve', email: 'eve@example.com' } },
  ],
};
const inbox = { id: 1, title: 'inbox', directoryPath: 'inbox', tasks: [{ title: 'Call Ann', completed: false }] };

function tasksOf({ context }: TestServer, { id }: List) {
  const schema = schemaOf(context, id);
  const [title, , notes, dueDate, persons] = schema.elements;
  return entriesOf(context, id)
    .inOrder(null, schema)
    .map(entry => ({
      title: valueOf(entry, title!, 'text'),
      notes: valueOf(entry, notes!, 'text'),
      dueDate: valueOf(entry, dueDate!, 'date'),
      persons: valueOf(entry, persons!, 'persons'),
      isDone: isTaskDone(entry, schema.taskData!),
      steps: entry.checklists.flatMap(({ items }) => items),
    }));
}

test.each([apps.todos.type, apps.base.type])(
  'the lists of an export become task lists of the app "%s", with all that their tasks hold',
  async appType => {
    const server = await useTestServer();
    const [ann, bo] = [
      await server.register('Ann', { appType }),
      await server.register('Bo'),
      await server.register('Eve'),
    ];
    const params = { workspaceAllId: ann.folder.id };
    await ann.call('POST workspaces/:workspaceAllId/accesses', {
      params,
      body: { userId: bo.id, userUuid: bo.user.uuid },
    });
    const [list] = await ann.call('POST workspaces/:workspaceAllId/lists/import/wunderlist', {
      params,
      body: { wunderlistData: [rome] },
    });
    expect(list).toMatchObject({ name: 'Rome', isBuilding: false, workspaceId: ann.folder.id });
    expect(
      getTaskData({ list: list!, listElements: schemaOf(server.context, list!.id).elements, appType }),
    ).toBeTruthy();
    expect(tasksOf(server, list!)).toEqual([
      {
        title: 'Book a train',
        notes: 'By the window\n\nBo: Which one?',
        dueDate: '2026-04-30T22:00:00.000Z',
        persons: [bo.id],
        isDone: false,
        steps: [
          { text: 'Compare', checked: true },
          { text: 'Pay', checked: false },
        ],
      },
      // Eve is no member of the folder, and nobody is invited.
      expect.objectContaining({ title: 'Find a hotel', persons: [], isDone: true, steps: [] }),
    ]);
  },
);

test('without a folder to go to, lists keep theirs, and the others come into the default folder', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const made = await ann.call('POST workspaces/import/wunderlist', {
    body: { wunderlistData: [rome, inbox, { ...rome, title: 'Oslo', tasks: undefined }] },
  });
  expect(made.map(({ name }) => name)).toEqual(['Trips']);
  const folders = await ann.call('GET users/me/workspacesWithLists');
  expect(folders.map(({ name, lists }) => [name, lists.map(list => list.name)])).toEqual([
    ['My Lists', ['Inbox', 'Inbox (Wunderlist)']],
    ['Trips', ['Rome', 'Oslo']],
  ]);
  const [ownInbox, imported] = folders[0]!.lists.map(list => tasksOf(server, list).map(({ title }) => title));
  expect([ownInbox, imported]).toEqual([[], ['Call Ann']]);
});

test('after a failure, neither folders nor lists are left of an import', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const tooLong = { ...inbox, folder: trip, tasks: [{ title: 'x'.repeat(70_000), completed: false }] };
  for (const wunderlistData of [
    [rome, { tasks: [] }],
    [rome, tooLong],
  ])
    await expect(ann.call('POST workspaces/import/wunderlist', { body: { wunderlistData } })).rejects.toMatchObject({
      statusCode: 400,
    });
  const folders = await ann.call('GET users/me/workspacesWithLists');
  expect(folders.map(({ lists }) => lists.length)).toEqual([1]);
});
