/*
 * Checks which answers leave the server compressed, and that they unfold to the same text as the
 * plain ones. The first test covers the start page and whole answers, with the limits of length
 * and kind, the second sets answers with and without a secret side by side, and the third takes an
 * answer that is sent in pieces. The order of requests within a test counts, since later ones read
 * what earlier ones have changed.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { brotliDecompressSync, gunzipSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { listAddons } from '@/shared/constants/addons';
import { saveHeader } from '@/shared/requests/savedAnswer';
import { newUuid } from '@/shared/uuid';
import { largeList, taskCount } from '../entries/testing/largeList';
import { openList } from '../entries/testing/openList';
import { addWithFile, formWith } from '../files/testing/upload';
import { useTestServer } from '../testing/useTestServer';

/**
 * 5 × 1000 = 5000 characters, which is past the 4096 where compressAnswer begins.
 */
const long = 'word '.repeat(1000);
const accepting = (encoding: string) => ({ headers: { 'accept-encoding': encoding } });
const bytesOf = async (response: Response) => Buffer.from(await response.arrayBuffer());

test('the start page and large answers are compressed as the caller wishes, files and small answers are not', async () => {
  const server = await useTestServer();
  const pageDir = (server.settings.pageDir = path.join(server.settings.dataDir, 'page'));
  mkdirSync(pageDir);
  for (const name of ['index.html', 'service-worker.js']) writeFileSync(path.join(pageDir, name), long);
  const ann = await server.register('Ann');
  const list = await openList(ann, 'Home');
  // As long as the other texts, so if it comes back plain, its length is not the reason.
  const { file } = await addWithFile(ann, list, formWith(JSON.stringify(long), 'a.json', 'application/json'));
  await list.add(long);

  const send = (address: string, encoding: string, method = 'GET') =>
    server.fetch(address, { method, headers: { authorization: `Bearer ${ann.token}`, 'accept-encoding': encoding } });
  const api = '/api/v1';
  for (const address of ['/', '/service-worker.js', `${api}/lists/${list.list.id}/entries/search?query=word`]) {
    const plain = await send(address, 'identity');
    // Here br stands last in the header and still wins, since encodingFor goes by its own order,
    // not the caller's.
    const [brotli, gzipped, head] = await Promise.all([
      send(address, 'gzip, deflate, br'),
      send(address, 'gzip'),
      send(address, 'gzip', 'HEAD'),
    ]);
    expect([plain, brotli, gzipped].map(each => each.headers.get('content-encoding'))).toEqual([null, 'br', 'gzip']);
    // The plain answer must carry the header too, or a cache could hand it to callers with other
    // wishes. So compressAnswer sets it before it looks for an encoding.
    expect(new Set([plain, brotli].map(each => each.headers.get('vary')))).toEqual(new Set(['accept-encoding']));
    const text = await plain.text();
    expect(text).toContain(long.trim());
    expect(brotliDecompressSync(await bytesOf(brotli)).toString()).toBe(text);
    const bytes = await bytesOf(gzipped);
    expect(gunzipSync(bytes).toString()).toBe(text);
    // HEAD must state the length of the compressed body, not that of the text.
    expect(head.headers.get('content-length')).toBe(String(bytes.length));
  }
  // Three of these answers are short. The file is long enough, but compressAnswer passes on
  // whatever is not a string.
  for (const address of ['/alive', `${api}/users/me`, `${api}/files/${file.id}`, `${api}/lists/x`])
    expect((await send(address, 'gzip, br')).headers.has('content-encoding'), address).toBe(false);
});

test('no answer that holds a secret is compressed, however long it is', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const params = { listAllId: ann.inbox.id };
  await ann.call('PUT users/me/changeProfile', { body: { description: long } });
  await ann.call('PUT lists/:listAllId', { params, body: { description: long } });
  const encoding = async (name: Parameters<typeof ann.send>[0], body?: object) =>
    (await ann.send(name, { params, body, ...accepting('br') })).headers.get('content-encoding');

  // The same request comes again after the key is made. As it was compressed before, a later null
  // cannot come from a short answer.
  expect(await encoding('GET users/me')).toBe('br');
  expect(await encoding('PUT users/me/apikey')).toBe(null);
  expect(await encoding('GET users/me')).toBe(null);
  expect(await encoding('PUT users/me/changeProfile', { initials: 'AN' })).toBe(null);

  expect(await encoding('GET users/me/workspacesWithLists')).toBe('br');
  // In JSON the hash follows its key as a string, which is one of the forms that secretKey finds.
  const settings = { [listAddons.ICAL_LINK.key]: { hash: newUuid() } };
  expect(await encoding('PUT lists/:listAllId', { settings })).toBe(null);
  expect(await encoding('GET users/me/workspacesWithLists')).toBe(null);

  // Three addresses of over 2000 characters make more than 6000, so only the url key can keep this
  // answer plain.
  const webhook = { triggerType: 1, url: `https://1.1.1.1/${'x'.repeat(2000)}`, listId: ann.inbox.id };
  for (let count = 0; count < 3; count++) await ann.call('POST webhooks', { body: webhook });
  expect(await encoding('GET webhooks/list/:listAllId')).toBe(null);
});

test('the answer to a bulk change is compressed while it is made, as far as the caller can read that', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { params } = await largeList(server, ann);
  const archive = async (encoding: string) => {
    // The save header is the same in each call, so the later ones get the saved outcome of the
    // first and delete nothing anew. Otherwise their answers could not be compared.
    const headers = { ...accepting(encoding).headers, [saveHeader]: 'phone 1' };
    const body = { shouldDeleteAll: true };
    const response = await ann.send('POST lists/:listAllId/entries/delete/filter', { params, body, headers });
    return { encoding: response.headers.get('content-encoding'), bytes: await bytesOf(response) };
  };
  // Both spellings of zero count as a refusal, so no encoding is left.
  const plain = await archive('br;q=0, gzip;q=0.0');
  expect(plain.encoding).toBe(null);
  expect(JSON.parse(plain.bytes.toString()).answer).toHaveLength(taskCount);
  const [brotli, gzipped] = [await archive('gzip, br'), await archive('br;q=0, gzip')];
  expect([brotli.encoding, gzipped.encoding]).toEqual(['br', 'gzip']);
  for (const text of [brotliDecompressSync(brotli.bytes), gunzipSync(gzipped.bytes)])
    expect(text.equals(plain.bytes)).toBe(true);
});
