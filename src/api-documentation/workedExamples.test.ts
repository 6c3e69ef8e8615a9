import { pick } from 'es-toolkit';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import { formWith } from '../../server/files/testing/upload';
import { findType } from './data/apiDocumentationData';
import type { TypeTitle } from './data/types/typeTitles';
import { invalidList, tooManyRequests } from './pages/errorSamples';
import {
  attachedPicture,
  fieldUuids,
  labelKey,
  nameKey,
  newEntry,
  pictureKey,
  updatedAfterNoon,
} from './pages/examples/addressBook';
import { startAddressBook } from './testing/startAddressBook';

type Sent = Record<string, unknown>;

/** Only the keys that the documentation names for the type, in its order, and `more`. */
function documented(title: TypeTitle, record: Sent, more: string[] = []): Sent {
  const type = findType(title)!;
  return pick(record, [...(type.type === 'object' ? type.content.map(({ key }) => key) : []), ...more]);
}

/** Writes answers with made-up identifiers and full seconds in place of those that differ each time. */
function steadyWriter() {
  const known = new Map([...Object.values(fieldUuids), 'n8KsD4jWf'].map(fixed => [fixed, fixed]));
  function standInFor(id: string) {
    const number = String(known.size).padStart(12, '0');
    const standIn = id.includes('-') ? `00000000-0000-4000-8000-${number}` : `sample${number.slice(-4)}`;
    known.set(id, standIn);
    return standIn;
  }
  const steady = (key: string, value: unknown) => {
    if (key === 'resourceTags') return undefined;
    if (typeof value !== 'string') return value;
    if (key === 'shortId' || key === 'uuid') return known.get(value) ?? standInFor(value);
    return value.replace(/(T\d\d:\d\d:\d\d)\.\d{3}Z$/, '$1.000Z');
  };
  return (answer: unknown) => `${JSON.stringify(answer, steady, 2)}\n`;
}

const HOUR = 3_600_000;

test('the worked examples run with an API key, and their pages show what the server answers', async () => {
  const { server, clock, apiKey, send, add } = await startAddressBook();
  onTestFinished(server.stop);
  const asText = steadyWriter();
  const shown = (name: string, answer: unknown) =>
    expect(asText(answer)).toMatchFileSnapshot(`./pages/examples/${name}.json`);
  const entry = (sent: Sent) =>
    documented('Entry', sent, [nameKey, labelKey, `${labelKey}_sort`, pictureKey, `${pictureKey}Data`]);

  const workspaces = await send('GET', '/api/v1/users/me/workspacesWithLists');
  await shown(
    'workspaces',
    workspaces.body.map((workspace: Sent & { lists: Sent[] }) => ({
      ...documented('Workspace', workspace),
      lists: workspace.lists.map(list => documented('List', list, ['iconClassNames', 'created_by'])),
    })),
  );
  const fields = await send('GET', '/api/v1/lists/26/elements');
  await shown(
    'fields',
    fields.body.map((field: Sent) => documented('Element', field, ['description'])),
  );
  clock.time = Date.parse('2018-09-16T08:15:00.000Z');
  const created = await send('POST', '/api/v1/lists/26/entries', newEntry);
  await shown('newEntry', entry(created.body));

  const picture = sharp({ create: { width: 640, height: 480, channels: 3, background: 'teal' } }).jpeg();
  const body = formWith(await picture.toBuffer(), 'max.jpg', 'image/jpeg');
  const headers = { 'Voxnik-API-Key': apiKey };
  const upload = await server.fetch('/api/v1/lists/26/elements/236/files', { method: 'POST', headers, body });
  const [file] = await upload.json();
  await shown('files', [documented('File', file)]);
  const updated = await send('PUT', '/api/v1/lists/26/entries/1', attachedPicture);
  expect(updated.body[`${pictureKey}Data`]).toMatchObject([{ id: 1, fileName: 'max.jpg' }]);

  for (const [name, label] of [
    ['Eva Sample', 1],
    ['Tom Sample', 2],
    ['Mia Sample', 3],
  ] as const) {
    clock.time += 1.5 * HOUR;
    await add(name, label);
  }
  const all = await send('POST', '/api/v1/lists/26/entries/filter', {});
  await shown(
    'entries',
    all.body.map((each: Sent) => pick(each, ['id', 'updated_at', nameKey, labelKey])),
  );
  const found = await send('POST', '/api/v1/lists/26/entries/filter/list', updatedAfterNoon);
  await shown('foundEntries', {
    ...pick(found.body, ['countData', 'countDataPerGroup']),
    listEntries: found.body.listEntries.map(entry),
  });

  const missing = await send('GET', '/api/v1/lists/this-is-an-invalid-list');
  expect([missing.status, missing.body]).toMatchObject([400, invalidList]);
  let last = missing;
  for (let sent = 0; sent < 200 && last.body?.error?.code !== 'D2'; sent++)
    last = await send('GET', '/api/v1/users/me');
  expect([last.status, last.body]).toMatchObject([400, tooManyRequests]);
  const limits = ['x-ratelimit-limit', 'x-ratelimit-remaining', 'x-ratelimit-reset'];
  expect(limits.map(name => Number(last.headers.get(name)))).toEqual([200, 0, expect.any(Number)]);
  expect(last.headers.get('access-control-expose-headers')).toContain(limits.join(', '));
});
