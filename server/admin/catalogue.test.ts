/*
 * Tests the routes by which staff manage the backgrounds that everybody can pick. The first test
 * follows one picture from upload to deletion and watches its files, the list that uses it and the
 * account that uploaded it. The second moves the light default between two backgrounds and checks
 * that no app is left without one. Both begin with `start`, which makes Boss staff and leaves Ann
 * an ordinary person.
 */
import { expect, test } from 'vitest';
import { backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { EditedBackground } from '@/shared/requests/internalRequests';
import { formWith, redPicture } from '../files/testing/upload';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { runAdminCommand } from './adminCommands';

/**
 * As it stands this is incomplete: an image with no `fileId` is refused, so a test that wants
 * success must add an upload.
 */
const picture: EditedBackground = {
  type: backgroundTypes.ADMIN_IMAGE,
  theme: backgroundThemes.LIGHT,
  colorHex: null,
  fileId: null,
  previewFileShortId: null,
  resourceTags: [{ appType: 'todos', tag: 'visible' }],
};
const at = (backgroundId: number) => ({ params: { backgroundId } });

async function start() {
  const server = await useTestServer();
  const [ann, boss] = [await server.register('Ann'), await server.register('Boss')];
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  const upload = async (person: TestPerson) =>
    (await person.call('POST files', { body: formWith(await redPicture(), 'red.png') }))[0]!.shortId;
  return { server, ann, boss, upload };
}

test("a picture from staff is everybody's, outlives who uploaded it, and goes with its background", async () => {
  const { server, ann, boss, upload } = await start();
  const annsFile = await upload(ann);
  // Being staff is not enough: the file must be the caller's own upload, and this one is Ann's.
  expect(await boss.outcome('POST admin/backgrounds', { body: { ...picture, fileId: annsFile } })).toBe('C2');
  expect(await boss.outcome('POST admin/backgrounds', { body: picture })).toBe('C5');

  const body = { ...picture, fileId: await upload(boss), previewFileShortId: await upload(boss) };
  const { id, fileId, previewFileShortId, description } = await boss.call('POST admin/backgrounds', { body });
  // The description comes from the uploaded file's name, `red.png`, without its ending.
  expect(description).toBe('red');
  const isOffered = async (appType: string) => {
    const headers = { 'voxnik-app-type': appType };
    return (await ann.call('GET backgrounds/users/me', { headers })).some(each => each.id === id);
  };
  expect([await isOffered('todos'), await isOffered('base')]).toEqual([true, false]);

  const list = await ann.createList('Home');
  const inList = { params: { listAllId: list.id } };
  await ann.call('PUT lists/:listAllId/background', { ...inList, body: { backgroundId: id } });
  // The order matters. Ann needs staff rights to delete accounts, and Boss must lose his first,
  // since a staff account cannot be deleted this way.
  runAdminCommand(server.context, ['staff', 'add', ann.email]);
  runAdminCommand(server.context, ['staff', 'remove', boss.email]);
  await ann.call('DELETE users/:userId', { params: { userId: boss.id } });
  const read = (fileAllId: string | null) => server.guest.outcome('GET files/:fileAllId', { params: { fileAllId } });
  // Both files outlive Boss's account because they were handed to the service when the background
  // was made.
  expect([await read(fileId), await read(previewFileShortId)]).toEqual(['ok', 'ok']);

  // The body keeps the picture but has null for the preview, so saving must delete the preview's
  // file and leave the other.
  const kept = { ...picture, fileId, colorHex: '#ffefd5' };
  expect(await ann.call('PUT admin/backgrounds/:backgroundId', { ...at(id), body: kept })).toMatchObject(kept);
  expect([await read(fileId), await read(previewFileShortId)]).toEqual(['ok', 'S2']);

  await ann.call('DELETE admin/backgrounds/:backgroundId', at(id));
  expect(await read(fileId)).toBe('S2');
  // The list that used the background falls back to null and does not keep the id of a deleted
  // one.
  expect((await ann.call('GET lists/:listAllId', inList)).backgroundId).toBeNull();
});

test('an app always has one light and one dark default', async () => {
  const { boss } = await start();
  const find = async (id: number) => (await boss.call('GET admin/backgrounds')).find(each => each.id === id)!;
  // The given tags replace all former ones, while the other properties are sent back as they were
  // found.
  const save = async (id: number, ...tags: [appType: string, tag: string][]) => {
    const resourceTags = tags.map(([appType, tag]) => ({ appType, tag }));
    return boss.outcome('PUT admin/backgrounds/:backgroundId', {
      ...at(id),
      body: { ...(await find(id)), resourceTags },
    });
  };
  const [daylight, sand] = [1, 3];

  expect(await save(daylight, ['base', 'light-default'], ['todos', 'visible'])).toBe('C1');
  expect(await save(sand, ['todos', 'light-default'])).toBe('ok');
  expect((await find(daylight)).resourceTags).toEqual([
    { appType: 'base', tag: 'light-default' },
    { appType: 'todos', tag: 'visible' },
  ]);
  // It is still the light default of `base`, which is enough to block the deletion.
  expect(await boss.outcome('DELETE admin/backgrounds/:backgroundId', at(daylight))).toBe('C1');
  expect(await save(sand, ['base', 'light-default'], ['todos', 'light-default'])).toBe('ok');
  expect(await boss.outcome('DELETE admin/backgrounds/:backgroundId', at(daylight))).toBe('ok');
});
