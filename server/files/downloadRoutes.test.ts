import { existsSync, readdirSync } from 'node:fs';
import { connect } from 'node:net';
import path from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { valueOf } from '@/shared/records/entry';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';
import { addWithFile, formWith, redPicture } from './testing/upload';

async function setUp() {
  const server = await useTestServer({ maxUpload: 20_000 });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const folder = path.join(server.settings.dataDir, 'files');
  const onDisk = () =>
    existsSync(folder) ? readdirSync(folder, { recursive: true }).filter(name => name !== 'incoming') : [];
  return { server, ann, home, onDisk, field: home.tagged('files') };
}

test.each([
  ['a page that calls itself a picture', '<script>alert(1)</script>', 'image/png', 'application/octet-stream'],
  ['a script', 'alert(1)', 'text/javascript', 'text/plain; charset=utf-8'],
  ['a drawing', '<svg onload="alert(1)"/>', 'image/svg+xml', 'image/svg+xml'],
  ['a document that calls itself a page', '%PDF-1.4 and so on', 'text/html', 'application/pdf'],
])('%s cannot run as the app', async (_, content, claimed, served) => {
  const { ann, home } = await setUp();
  const { file } = await addWithFile(ann, home, formWith(content, '../../ä\u202e.png', claimed));
  const response = await ann.send('GET files/:fileAllId', { params: { fileAllId: file.id }, query: { dl: true } });
  expect(file).toMatchObject({ fileName: 'ä.png', isImage: false, size: content.length });
  expect(await response.text()).toBe(content);
  expect(Object.fromEntries(response.headers)).toMatchObject({
    'content-type': served,
    'x-content-type-options': 'nosniff',
    'content-security-policy': expect.stringMatching(/^sandbox;/),
    'content-disposition': "attachment; filename*=UTF-8''%C3%A4.png",
  });
});

test('rights count at every read, also of a cached, resized or partial one', async () => {
  const { server, ann, home, field } = await setUp();
  const bob = await server.register('Bob');
  const { access } = await ann.share(home.list, bob, 'readOnlyListUser');
  const { file } = await addWithFile(ann, home, formWith(await redPicture(), 'red', 'text/html'));
  const params = { ...home.params, fileAllId: file.shortId };
  const cookie = `access_token=${bob.token}`;
  const resized = await server.guest.send('GET lists/:listAllId/files/:fileAllId/convert', {
    params,
    query: { w: 50, h: 50 },
    headers: { cookie },
  });
  expect(await sharp(await resized.arrayBuffer()).metadata()).toMatchObject({ width: 100, height: 50 });
  expect(await (await bob.send('GET files/:fileAllId', { params, headers: { range: 'bytes=1-3' } })).text()).toBe(
    'PNG',
  );
  const cached = { params, headers: { 'if-none-match': resized.headers.get('etag')! } };
  expect((await bob.send('GET files/:fileAllId/convert', cached)).status).toBe(304);

  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...home.params, accessAllId: access.id },
  });
  expect(await bob.outcome('GET files/:fileAllId/convert', cached)).toBe('C2');
  expect(
    await bob.outcome('GET lists/:listAllId/files/:fileAllId', { params: { ...params, listAllId: bob.inbox.id } }),
  ).toBe('C2');
  await bob.call('PUT users/me/changeProfile', { body: { imageLink: file.shortId } });
  expect(await server.guest.outcome('GET files/:fileAllId', { params })).toBe('S2');

  await ann.call('PUT lists/:listAllId/publish', { params: home.params });
  expect(await server.guest.outcome('GET files/:fileAllId', { params })).toBe('ok');
  await ann.call('PUT lists/:listAllId/elements/:elementAllId', {
    params: home.atField(field),
    body: { visibleInPublicList: false },
  });
  expect(await server.guest.outcome('GET files/:fileAllId', { params })).toBe('S2');
});

test('nothing is kept of an upload that is too large, cut off or of the wrong kind', async () => {
  const { server, ann, home, field, onDisk } = await setUp();
  const send = (body: unknown) =>
    ann.outcome('POST lists/:listAllId/elements/:elementAllId/files', { params: home.atField(field), body });
  const pasted = (length: number, size: number) => ({
    files: [{ data: Buffer.alloc(length).toString('base64'), size }],
  });
  expect(await send(formWith('x'.repeat(20_001), 'large'))).toBe('C1');
  expect(await send(pasted(20_001, 20_001))).toBe('C1');
  expect(await send(pasted(10, 11))).toBe('C1');
  expect(await ann.outcome('POST files', { body: formWith('text', 'face.png', 'image/png') })).toBe('FT1');
  expect(onDisk()).toEqual([]);

  const socket = connect(Number(new URL(await server.listen()).port), '127.0.0.1');
  const head = [
    `POST /api/v1/lists/${home.list.id}/elements/${field.id}/files HTTP/1.1`,
    'Host: localhost',
    `Authorization: Bearer ${ann.token}`,
    'Content-Type: multipart/form-data; boundary=b',
    'Content-Length: 9000',
  ];
  socket.write(
    `${head.join('\r\n')}\r\n\r\n--b\r\nContent-Disposition: form-data; name="file"; filename="a"\r\n\r\n${'x'.repeat(500)}`,
  );
  await expect.poll(onDisk, { timeout: 5000 }).toHaveLength(1);
  socket.destroy();
  await expect.poll(onDisk, { timeout: 5000 }).toEqual([]);
  expect(await send(pasted(20_000, 20_000))).toBe('ok');
});

test('a file follows its task, and its bytes go with its last copy', async () => {
  const { ann, home, onDisk } = await setUp();
  const work = await openList(ann, 'Work');
  const field = work.tagged('files');
  const { file, entry } = await addWithFile(ann, home, formWith('words', 'note.txt'));
  const moved = await home.move(entry, work);
  await home.erase(entry);
  const [copy] = await ann.call('POST lists/:listAllId/entries/copy/filter', {
    params: work.params,
    body: { listEntryUuids: [moved.uuid] },
  });
  const place = { ...work.atField(field), fileAllId: file.id };
  await ann.call('POST lists/:listAllId/elements/:elementAllId/files/:fileAllId', {
    params: place,
    body: { updateParams: { fileName: 'new.txt' } },
  });
  expect(valueOf(await work.get(moved), field, 'filesData')).toMatchObject([
    { id: file.id, listId: work.list.id, fileName: 'new.txt' },
  ]);

  await ann.call('DELETE lists/:listAllId/listentries/:entryAllId/elements/:elementAllId/files/:fileAllId', {
    params: { ...place, ...work.at(moved) },
  });
  expect(await ann.outcome('GET files/:fileAllId', { params: place })).toBe('C2');
  const [own] = valueOf(await work.get(copy!), field, 'filesData')!;
  expect(
    await (
      await ann.call('GET lists/:listAllId/files/:fileAllId/blob', { params: { ...place, fileAllId: own!.id } })
    ).text(),
  ).toBe('words');

  await ann.call('DELETE lists/:listAllId', { params: work.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: work.params });
  expect(onDisk()).toEqual([]);
});
