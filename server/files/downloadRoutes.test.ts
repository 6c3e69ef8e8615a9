import { randomBytes } from 'node:crypto';
import { createWriteStream, existsSync, readdirSync, statSync } from 'node:fs';
import { connect } from 'node:net';
import path from 'node:path';
import { Writable } from 'node:stream';
import sharp from 'sharp';
import { expect, test, vi } from 'vitest';
import { MINUTE } from '@/shared/dates/zonedTime';
import { valueKey, valueOf, type SavedEntry } from '@/shared/records/entry';
import { openList } from '../entries/testing/openList';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { formerFiles } from './files';
import { resizePicture } from './sendFile';
import { addWithFile, formWith, redPicture } from './testing/upload';

vi.mock('node:fs', async original => {
  const fs = await original<typeof import('node:fs')>();
  return { ...fs, createWriteStream: vi.fn(fs.createWriteStream) };
});

const formStart = '--b\r\nContent-Disposition: form-data; name="file"; filename="a"\r\n\r\n';
const formEnd = '\r\n--b--\r\n';

async function setUp(settings: Parameters<typeof useTestServer>[0] = {}) {
  const server = await useTestServer({ maxUpload: 20_000, ...settings });
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const folder = path.join(server.settings.dataDir, 'files');
  const onDisk = () =>
    existsSync(folder) ? readdirSync(folder, { recursive: true }).filter(name => name !== 'incoming') : [];
  const bytesOnDisk = () => onDisk().reduce((sum, name) => sum + statSync(path.join(folder, String(name))).size, 0);
  const field = home.tagged('files');

  /** Over a real connection, up to the first byte of the file. */
  async function beginUpload(size: number) {
    const socket = connect(Number(new URL(await server.listen()).port), '127.0.0.1');
    let heard = '';
    socket.on('data', bytes => (heard += bytes)).on('error', () => {});
    const head = [
      `POST /api/v1/lists/${home.list.id}/elements/${field.id}/files HTTP/1.1`,
      'Host: localhost',
      `Authorization: Bearer ${ann.token}`,
      'Content-Type: multipart/form-data; boundary=b',
      `Content-Length: ${formStart.length + size + formEnd.length}`,
    ];
    socket.write(`${head.join('\r\n')}\r\n\r\n${formStart}`);
    return { socket, heard: () => heard };
  }
  return { server, ann, home, onDisk, bytesOnDisk, field, beginUpload };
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

test('a visitor reads only the files that a live task of the published list shows', async () => {
  const { server, ann, home, field } = await setUp();
  const work = await openList(ann, 'Work');
  await ann.call('PUT lists/:listAllId/publish', { params: home.params });
  const add = () => addWithFile(ann, home, formWith('words', 'note.txt'));
  const [kept, trashed, moved, takenOff] = [await add(), await add(), await add(), await add()];
  await home.trash(trashed.entry);
  await home.move(moved.entry, work);
  await home.update(takenOff.entry, { [valueKey(field, 'files')]: [] });

  const readBy = (reader: typeof server.guest) =>
    Promise.all(
      [kept, trashed, moved, takenOff].map(({ file }) =>
        reader.outcome('GET files/:fileAllId', { params: { fileAllId: file.id } }),
      ),
    );
  expect(await readBy(server.guest)).toEqual(['ok', 'S2', 'S2', 'S2']);
  expect(await readBy(ann)).toEqual(['ok', 'ok', 'ok', 'ok']);
});

test('nothing is kept of an upload that is too large, cut off or of the wrong kind', async () => {
  const { ann, home, field, onDisk, beginUpload } = await setUp();
  const send = (body: unknown) =>
    ann.outcome('POST lists/:listAllId/elements/:elementAllId/files', { params: home.atField(field), body });
  const pasted = (length: number, size: number) => ({
    files: [{ data: Buffer.alloc(length).toString('base64'), size }],
  });
  expect(await send(formWith('x'.repeat(20_001), 'large'))).toBe('C1');
  expect(await send(pasted(20_001, 20_001))).toBe('C1');
  expect(await send(pasted(10, 11))).toBe('C1');
  expect(await ann.outcome('POST files', { body: formWith('text', 'face.png', 'image/png') })).toBe('FT1');
  await expect.poll(onDisk).toEqual([]);

  const { socket } = await beginUpload(9000);
  socket.write('x'.repeat(500));
  await expect.poll(onDisk).toHaveLength(1);
  socket.destroy();
  await expect.poll(onDisk).toEqual([]);
  expect(await send(pasted(20_000, 20_000))).toBe('ok');
});

test('a pasted file arrives as it was, with line breaks anywhere in its base64', async () => {
  const { ann, home, field } = await setUp({ maxUpload: 3_000_000 });
  const bytes = randomBytes(2_500_001);
  const params = home.atField(field);
  const pastes = [/.{1,76}/g, /.{1,1048575}/g].map(async lines => {
    const files = [{ data: `data:x/y;base64,${bytes.toString('base64').replace(lines, '$&\r\n')}` }];
    const answer = await ann.send('POST lists/:listAllId/elements/:elementAllId/files', { params, body: { files } });
    const [{ id: fileAllId }] = await answer.json();
    const response = await ann.send('GET files/:fileAllId', { params: { fileAllId } });
    return bytes.equals(new Uint8Array(await response.arrayBuffer()));
  });
  expect(await Promise.all(pastes)).toEqual([true, true]);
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
  expect(await ann.outcome('GET files/:fileAllId', { params: place })).toBe('ok');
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

test('at a file’s first address, whoever may read a copy gets its bytes, until the last copy goes', async () => {
  const { server, ann, home, onDisk } = await setUp();
  const [bob, eve] = [await server.register('Bob'), await server.register('Eve')];
  const { file } = await addWithFile(ann, home, formWith(await redPicture(), 'red.png'));
  const ways = ['', '/convert', '/blob'].flatMap(end => [
    `/api/v1/files/${file.id}${end}`,
    `/api/v1/lists/${home.list.id}/files/${file.shortId}${end}`,
    `/api/v1/lists/${home.list.shortId}/files/${file.uuid}${end}`,
  ]);
  /** How many of them are open to Bob, to Eve and to a visitor. */
  const open = () =>
    Promise.all(
      [`Bearer ${bob.token}`, `Bearer ${eve.token}`, ''].map(async authorization => {
        const answers = await Promise.all(ways.map(way => server.fetch(way, { headers: { authorization } })));
        return answers.filter(({ ok }) => ok).length;
      }),
    );
  const erase = async ({ params }: typeof home) => {
    await ann.call('DELETE lists/:listAllId', { params });
    await ann.call('DELETE deprecated-lists/:listAllId', { params });
  };

  const params = { ...home.params, targetWorkspaceAllId: ann.folder.id };
  const body = { name: 'Copy' };
  const copy = await openList(
    ann,
    await ann.call('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', { params, body }),
  );
  expect(await open()).toEqual([0, 0, 0]);
  await ann.share(copy.list, bob, 'readOnlyListUser');
  expect(await open()).toEqual([9, 0, 0]);
  await erase(home);
  expect(await open()).toEqual([9, 0, 0]);
  await ann.call('PUT lists/:listAllId/publish', { params: copy.params });
  expect(await open()).toEqual([9, 9, 9]);
  await ann.call('PUT lists/:listAllId/elements/:elementAllId', {
    params: copy.atField(copy.tagged('files')),
    body: { visibleInPublicList: false },
  });
  expect(await open()).toEqual([9, 0, 0]);
  await erase(copy);
  expect([await open(), onDisk(), formerFiles(server.context).count({})]).toEqual([[0, 0, 0], [], 0]);
});

test('files are copied between the entries of one field, and from nowhere else', async () => {
  const { server, ann, home, field } = await setUp();
  const copyTo = (person: typeof ann, list: typeof home, target: SavedEntry, fileId: number) =>
    person.call('POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/files/copy', {
      params: { ...list.at(target), elementAllId: list.tagged('files').id },
      body: { fileIds: [fileId] },
    });
  const { file } = await addWithFile(ann, home, formWith('words', 'note.txt'));
  const copied = await copyTo(ann, home, await home.add('Other'), file.id);
  expect(valueOf(copied, field, 'filesData')).toMatchObject([{ fileName: 'note.txt' }]);
  expect(valueOf(copied, field, 'files')).not.toEqual([file.id]);

  const work = await openList(ann, 'Work');
  const eve = await server.register('Eve');
  const eves = await openList(eve, 'Eve');
  await expect(copyTo(ann, work, await work.add('Elsewhere'), file.id)).rejects.toMatchObject({ code: 'C2' });
  await expect(copyTo(eve, eves, await eves.add('Mine'), file.id)).rejects.toMatchObject({ code: 'C2' });
});

test.each([
  [{}, { width: 4096, height: 41 }],
  [{ h: 90 }, { width: 4096, height: 41 }],
  [{ w: 500 }, { width: 500, height: 5 }],
])('a large picture converted with %o fits inside 4096 pixels', async (query, expected) => {
  const { ann, home } = await setUp({ maxUpload: 1e6 });
  const { file } = await addWithFile(ann, home, formWith(await redPicture(10_000, 100), 'wide'));
  const converted = await ann.send('GET files/:fileAllId/convert', { params: { fileAllId: file.id }, query });
  expect(await sharp(await converted.arrayBuffer()).metadata()).toMatchObject(expected);
});

test.each([
  ['two pictures are', 2, () => redPicture(1500, 1500)],
  ['one progressive photograph is', 1, () => redPicture(1500, 1500, picture => picture.jpeg({ progressive: true }))],
  ['one GIF is', 1, () => redPicture(1500, 1500, picture => picture.gif())],
  ['one AVIF is', 1, () => redPicture(1500, 1500, picture => picture.avif({ effort: 0 }))],
])('%s converted at a time, and nothing of it stays in memory', async (_, expected, make) => {
  const picture = await make();
  let most = 0;
  const watch = setInterval(() => (most = Math.max(most, sharp.counters().process)), 1);
  await Promise.all(Array.from({ length: 6 }, () => resizePicture(picture, {})));
  clearInterval(watch);
  expect([most, sharp.cache().memory.current]).toEqual([expected, 0]);
});

test('an AVIF of more than 50 million pixels is not unfolded', async () => {
  const picture = path.join(import.meta.dirname, 'testing/10000x5001.avif');
  await expect(resizePicture(picture, { w: 100 })).rejects.toMatchObject({ key: 'IMAGE_RESIZE_FAILED' });
});

test('an upload that the disk does not take is refused in words, and its connection serves on', async () => {
  const { beginUpload, onDisk } = await setUp({ maxUpload: 1e8 });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const noSpace = Object.assign(new Error('No space'), { code: 'ENOSPC', syscall: 'write' });
  vi.mocked(createWriteStream).mockReturnValueOnce(new Writable({ write: (_, __, done) => done(noSpace) }) as never);
  const { socket, heard } = await beginUpload(20_000_000);
  socket.write(`${'x'.repeat(20_000_000)}${formEnd}GET /alive HTTP/1.1\r\nHost: localhost\r\n\r\n`);
  await expect.poll(heard).toMatch(/no room left.*"alive"/s);
  expect(onDisk()).toEqual([]);
});

test('an upload may be slow, but ends when its connection falls silent', async () => {
  const clock = new TestClock();
  const { beginUpload, onDisk, bytesOnDisk } = await setUp({ clock });
  const { socket } = await beginUpload(9000);
  for (const sent of [500, 1000, 1500]) {
    socket.write('x'.repeat(500));
    await expect.poll(bytesOnDisk).toBe(sent);
    clock.advance(MINUTE * 0.9);
  }
  clock.advance(MINUTE);
  await expect.poll(() => [socket.closed, onDisk()]).toEqual([true, []]);
});
