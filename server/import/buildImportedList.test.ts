import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { getTaskData } from '@/shared/entries/getTaskData';
import { valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { users } from '../accounts/users';
import { entriesOf } from '../entries/HeldEntries';
import { schemaOf } from '../fields/schemaOf';
import { lists } from '../lists/tables';
import type { TestPerson, TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { buildImportedList, type ImportedEntry } from './buildImportedList';
import { importedTaskFields, importMapping } from './importedTaskFields';

function importAs({ context }: TestServer, { id, folder }: TestPerson, entries: AsyncIterable<ImportedEntry>) {
  const { type: appType } = apps.todos;
  const uuid = newUuid();
  const fields = importedTaskFields(importMapping(appType, 'wunderlist'));
  const caller = { ...context, user: users(context).get(id), appType };
  const list = buildImportedList(caller, { name: 'Moved in', uuid, workspaceId: folder.id, fields, entries });
  return { uuid, list };
}

async function* tasks(count: number, between?: (index: number) => unknown) {
  for (let index = 0; index < count; index++) {
    await between?.(index);
    yield { values: { title: { text: `Task ${index}` }, stage: { labels: [index % 2 ? 'done' : 'todo'] } } };
  }
}

test('an import builds a to-do list in order while others are served, and tells its owner when it is whole', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const device = ann.listen();
  let answered = 0;
  const { uuid, list } = importAs(
    server,
    ann,
    tasks(120, async index => {
      if (index % 40) return;
      await ann.createList(`Meanwhile ${index}`);
      answered++;
    }),
  );
  const made = await list;
  expect(made).toMatchObject({ uuid, isBuilding: false });
  expect(answered).toBe(3);

  const schema = schemaOf(server.context, made.id);
  const entries = entriesOf(server.context, made.id).inOrder(null, schema);
  const title = schema.elements.find(element => element.isPrimary)!;
  expect(entries.map(entry => valueOf(entry, title, 'text'))).toEqual(
    Array.from({ length: 120 }, (_, index) => `Task ${index}`),
  );
  const { listElementKey, done } = getTaskData({ list: made, listElements: schema.elements, appType: 'todos' })!;
  expect(entries.filter(entry => (entry[listElementKey] as number[])[0] === done!.id)).toHaveLength(60);

  const heard = device.takePushes('lists').filter(({ data }) => (data as { uuid: string }).uuid === uuid);
  expect(heard.map(({ data }) => (data as { isBuilding: boolean }).isBuilding)).toEqual([true, false]);
});

test.each([
  [
    'its source fails',
    () => {
      throw new Error('Gone');
    },
  ],
  [
    'its owner deletes the half-made list',
    async (server: TestServer, ann: TestPerson, uuid: string) => {
      await ann.call('DELETE lists/:listAllId', { params: { listAllId: uuid } });
    },
  ],
  ['the server restarts', (server: TestServer) => server.restart()],
])('nothing is left of an import when %s', async (_, disturb) => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { uuid, list } = importAs(
    server,
    ann,
    tasks(120, async index => {
      if (index === 70) await disturb(server, ann, uuid);
    }),
  );
  await expect(list).rejects.toThrow();
  expect(lists(server.context).find(uuid)).toBeUndefined();
});
