import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { startTestServer } from '../../../server/testing/startTestServer';
import { TestClock } from '../../../server/testing/TestClock';

const { Created_at, Updated_at, Created_by, Updated_by, Categories, Files } = elementCategoryIds;

export const fieldUuids = {
  name: '6c1f3a52-8d0b-4e57-9a34-2f0be1c7d845',
  label: '2e8b07c4-f5d9-4a61-b3e7-90d14c6a5f28',
  picture: 'd10c94e6-7ba2-4f35-8c1d-63e5f7082ab9',
};

/**
 * The real server with the address book that the documentation speaks of, under the same ids: user 7 has list 26 in
 * workspace 7, with the fields 233 (name), 235 (label), 236 (picture) and those that the server fills.
 */
export async function startAddressBook(settings?: Parameters<typeof startTestServer>[0]) {
  const clock = new TestClock(Date.parse('2018-09-15T08:00:00.000Z'));
  const server = await startTestServer({ ...settings, clock });
  const { db } = server.context;

  /** The next row of a table gets this id. */
  function continueAt(table: string, id: number) {
    db.run('DELETE FROM sqlite_sequence WHERE name = ?', [table]);
    db.run('INSERT INTO sqlite_sequence (name, seq) VALUES (?, ?)', [table, id - 1]);
  }

  for (const table of ['users', 'workspaces']) continueAt(table, 7);
  const ada = await server.register('Ada Example', { appType: 'base' });
  const { api_key: apiKey } = await ada.call('PUT users/me/apikey');

  continueAt('lists', 26);
  const list = await ada.createList('Address book');
  const params = { listAllId: list.id };
  continueAt('elements', 229);
  const filled = [Created_at, Updated_at, Created_by, Updated_by].map(elementcategory => ({ elementcategory }));
  await ada.call('POST lists/:listAllId/elements', { params, body: filled });
  await server.restart(() => {
    db.run('UPDATE elements SET id = 233, uuid = ? WHERE isPrimary', [fieldUuids.name]);
    db.run("UPDATE lists SET shortId = 'n8KsD4jWf' WHERE id = 26");
  });
  continueAt('elements', 235);
  const predefinedCategories = ['Family', 'Friends', 'Work'].map(name => ({ name }));
  await ada.call('POST lists/:listAllId/elements', {
    params,
    body: [
      {
        uuid: fieldUuids.label,
        name: 'Label',
        elementcategory: Categories,
        elementData: { predefinedCategories, multiple: false },
      },
      { uuid: fieldUuids.picture, name: 'Picture', elementcategory: Files },
    ],
  });

  const callAs =
    (headers: Record<string, string>) =>
    async (method: string, address: string, body?: unknown, more?: Record<string, string>) => {
      const type = { 'content-type': 'application/json', ...more };
      const response = await server.fetch(address, {
        method,
        headers: { ...headers, ...(body !== undefined && type) },
        body: typeof body === 'string' ? body : JSON.stringify(body),
      });
      const text = await response.text();
      const isJson = response.headers.get('content-type')?.includes('json');
      return { status: response.status, headers: response.headers, body: isJson ? JSON.parse(text) : text };
    };
  return {
    server,
    clock,
    ada,
    continueAt,
    callAs,
    /** Adds an entry with a name and a label. */
    add: (name: string, label: number) =>
      ada.call('POST lists/:listAllId/entries', {
        params,
        body: { [`${fieldUuids.name}_text`]: name, [`${fieldUuids.label}_categories`]: [label] },
      }),
    /** Sends a request as a program with Ada's API key would. */
    send: callAs({ 'Voxnik-API-Key': apiKey! }),
  };
}
