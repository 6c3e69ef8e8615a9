import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { fieldUuids, labelKey, nameKey } from '../pages/examples/addressBook';
import { startTestServer } from '../../../server/testing/startTestServer';
import { TestClock } from '../../../server/testing/TestClock';

const { Created_at, Updated_at, Created_by, Updated_by, Categories, Files } = elementCategoryIds;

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
    db.run("UPDATE elements SET id = 233, name = 'Name', uuid = ? WHERE isPrimary", [fieldUuids.name]);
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
      const response = await server.fetch(address, {
        method,
        headers: { ...headers, ...(body !== undefined && { 'content-type': 'application/json' }), ...more },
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
    apiKey: apiKey!,
    /** Adds an entry with a name and a label. */
    add: (name: string, label: number) =>
      ada.call('POST lists/:listAllId/entries', {
        params,
        body: { [nameKey]: name, [labelKey]: [label] },
      }),
    /** Sends a request as a program with Ada's API key would. */
    send: callAs({ 'Voxnik-API-Key': apiKey! }),
  };
}
