import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { tokenHandle } from '../connections/oauthPopup';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import type { TestPerson, TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { serviceStandIn } from './testing/serviceStandIn';

/** By the names of the fields, in words. */
function rowsOf({ context }: TestServer, { id }: List) {
  const schema = schemaOf(context, id);
  return entriesOf(context, id)
    .inOrder(null, schema)
    .map(entry => ({
      ...Object.fromEntries(
        schema.elements.flatMap(field => {
          const labels = valueOf(entry, field, 'categories') ?? [];
          const shown =
            valueOf(entry, field, 'text') ||
            valueOf(entry, field, 'date') ||
            valueOf(entry, field, 'persons')?.join() ||
            labels.map(label => field.elementData.predefinedCategories!.find(({ id }) => id === label)!.name).join();
          return shown ? [[field.name, shown]] : [];
        }),
      ),
      steps: entry.checklists.flatMap(({ items }) =>
        items.map(({ text, checked }) => `${checked ? '+' : '-'} ${text}`),
      ),
    }));
}

const into = ({ folder }: TestPerson) => ({ params: { workspaceAllId: folder.id } });
const microsoft = ({ context }: TestServer, { user }: TestPerson, token = 'access-token') =>
  tokenHandle({ ...context, user }, token);

test.each([apps.base.type, apps.todos.type])('a Trello board becomes a list of the app "%s"', async appType => {
  const server = await useTestServer(await serviceStandIn());
  const ann = await server.register('Ann', { appType });
  const uuid = newUuid();
  const board = (id: string) => ({ id, name: id, selected: false, uuid: newUuid() });
  const [trip, big] = await ann.call('POST workspaces/:workspaceAllId/lists/import/trello', {
    ...into(ann),
    body: { trelloToken: 'trello-token', trelloBoards: [{ ...board('trip'), uuid }, board('big')] },
  });
  expect(trip).toMatchObject({ name: 'trip', uuid, isBuilding: false });
  expect(rowsOf(server, trip!)).toEqual([
    {
      Title: 'Book a train',
      List: 'Ideas',
      Stage: 'To-Do',
      Notes: 'By the window\n\nMap: https://maps.example/rome',
      'Due Date': '2026-05-01T10:00:00.000Z',
      steps: ['+ Compare', '- Pay'],
    },
    { Title: 'Find a hotel', List: 'Doing', Stage: 'Done', Labels: 'red', steps: [] },
  ]);
  const labels = schemaOf(server.context, trip!.id).elements.at(-1)!.elementData.predefinedCategories!;
  expect(labels.map(({ name, colorHex }) => [name, colorHex])).toEqual([
    ['red', '#d92c3a'],
    ['Shore', '#4db2f0'],
    ['Plain', '#c6c9ce'],
  ]);
  expect(rowsOf(server, big!)).toHaveLength(1001);
});

test('an Asana project brings steps, dates, links and the people who are members anyway', async () => {
  const server = await useTestServer(await serviceStandIn());
  const [ann, bo] = [await server.register('Ann'), await server.register('Bo'), await server.register('Eve')];
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    ...into(ann),
    body: { userId: bo.id, userUuid: bo.user.uuid },
  });
  const importProject = (asanaToken: string, gid = 'p1') =>
    ann.call('POST workspaces/:workspaceAllId/lists/import/asana', {
      ...into(ann),
      body: { asanaToken, asanaProjects: [{ gid, uuid: newUuid() }] },
    });
  const [list] = await importProject('access-token');
  expect(list!.name).toBe('Move house');
  expect(rowsOf(server, list!)).toEqual([
    {
      Title: 'Pack',
      Stage: 'To-Do',
      Notes: 'Books last\n\nPlan: https://app.asana.example/plan',
      'Due Date': '2026-04-30T22:00:00.000Z',
      'Assigned To': String(bo.id),
      steps: ['+ Buy boxes', '- Kitchen', '- Cellar'],
    },
    { Title: 'Rent a van', Stage: 'Done', 'Due Date': '2026-05-02T08:00:00.000Z', steps: [] },
    { Title: 'Paint', Stage: 'To-Do', steps: [] },
  ]);
  await expect(importProject('ended')).rejects.toMatchObject({
    description: 'Asana did not allow this. Please connect again.',
  });
  await expect(importProject('access-token', '..')).rejects.toMatchObject({ statusCode: 400 });
});

test('Microsoft To Do lists come into a folder, or with one, and only for whoever signed in there', async () => {
  const server = await useTestServer(await serviceStandIn());
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const token = microsoft(server, ann);
  const [group] = await ann.call('GET imports/mstodo/data', { query: { token } });
  expect(group!.folders.map(({ name }) => name)).toEqual(['Groceries', 'Garden', 'Work']);
  expect(await bob.outcome('GET imports/mstodo/data', { query: { token } })).toBe('A5');

  const [groceries] = await ann.call('POST workspaces/:workspaceAllId/lists/import/mstodo', {
    ...into(ann),
    body: { token, includeCompletedTasks: false, folders: [{ ...group!.folders[0]!, uuid: newUuid() }] },
  });
  expect(rowsOf(server, groceries!)).toEqual([
    {
      Title: 'Bake a cake',
      Stage: 'To-Do',
      Notes: 'With cherries\n\nRecipe: https://cakes.example/1',
      'Due Date': '2026-04-30T22:00:00.000Z',
      steps: ['+ Weigh the flour'],
    },
    { Title: 'Buy salt', Stage: 'To-Do', steps: [] },
  ]);

  const groups = [{ ...group!, uuid: newUuid() }];
  await ann.call('POST workspaces/import/mstodo', { body: { token, includeCompletedTasks: true, groups } });
  const folders = await ann.call('GET users/me/workspacesWithLists');
  const made = folders.find(({ name }) => name === 'Microsoft To Do')!;
  expect(made.lists.map(list => [list.name, rowsOf(server, list).length])).toEqual([
    ['Groceries', 3],
    ['Garden', 1],
    ['Work', 0],
  ]);
});

test('a token goes to its own service only, even if an answer leads elsewhere', async () => {
  const server = await useTestServer(await serviceStandIn({ nextPagesAt: 'http://127.0.0.1:9' }));
  const ann = await server.register('Ann');
  await expect(ann.call('GET imports/mstodo/data', { query: { token: microsoft(server, ann) } })).rejects.toMatchObject(
    { description: 'Microsoft To Do gave an answer that leads elsewhere.' },
  );
});
