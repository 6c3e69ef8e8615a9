/*
 * Checks the backgrounds that come with the server and those that people upload. The first test
 * draws each picture of the catalogue as a guest; the second has Ann upload one for herself and
 * one for a list shared with Bob, and compares what he can do with each.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { formWith, redPicture } from '../files/testing/upload';
import { useTestServer } from '../testing/useTestServer';

test('a guest gets the catalogue, and every picture in it can be drawn', { timeout: 60_000 }, async () => {
  const { guest } = await useTestServer();
  const catalogue = await guest.call('GET backgrounds');
  const themeOf = (tag: string) => catalogue.find(each => each.resourceTags.some(held => held.tag === tag))?.theme;
  expect([themeOf('light-default'), themeOf('dark-default')]).toEqual([1, 0]);
  expect(new Set(catalogue.map(each => each.id)).size).toBe(catalogue.length);

  // Backgrounds without a file have nothing to draw and are passed over.
  for (const fileAllId of catalogue.flatMap(each => each.fileId ?? [])) {
    const tile = await guest.call('GET files/:fileAllId/convert', { params: { fileAllId }, query: { w: 120, h: 80 } });
    const { width, height } = await sharp(await tile.arrayBuffer()).metadata();
    // The tile must fill 120 by 80 with one side exact: 120 by 90 passes, 119 by 80 doesn't. The
    // file's id is shown if it fails.
    expect(Math.min(width / 120, height / 80), fileAllId).toBe(1);
  }
});

test('an uploaded background is for its owner, or for the members of its list', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const upload = async () =>
    (await ann.call('POST files', { body: formWith(await redPicture(), 'red.png') }))[0]!.shortId;
  const list = await ann.createList('Home');
  await ann.share(list, bob, 'listUser');
  const params = { listAllId: list.id };
  const fileId = await upload();
  // Knowing the id of Ann's file isn't enough for Bob to make it his own background.
  expect(
    await bob.outcome('POST backgrounds/users/:userAllId', { params: { userAllId: bob.id }, body: { fileId } }),
  ).toBe('C2');
  const own = await ann.call('POST backgrounds/users/:userAllId', { params: { userAllId: ann.id }, body: { fileId } });
  const shared = await ann.call('POST backgrounds/lists/:listAllId', { params, body: { fileId: await upload() } });

  const names = ['GET backgrounds/:backgroundId', 'GET files/:fileAllId', 'DELETE backgrounds/:backgroundId'] as const;
  const bobsTries = ({ id, fileId }: typeof own) =>
    Promise.all(names.map(name => bob.outcome(name, { params: { backgroundId: id, fileAllId: fileId } })));
  expect(await bobsTries(own)).toEqual(['C2', 'C2', 'C2']);
  // As a plain member Bob sees the list's background and its file, but deleting it takes the right
  // to change the list.
  expect(await bobsTries(shared)).toEqual(['ok', 'ok', 'A7']);

  // Ann's personal background is refused for the list, although both are hers.
  expect(await ann.outcome('PUT lists/:listAllId/background', { params, body: { backgroundId: own.id } })).toBe('C2');
  await ann.call('PUT lists/:listAllId/background', { params, body: { backgroundId: shared.id } });
  await ann.call('DELETE backgrounds/:backgroundId', { params: { backgroundId: shared.id } });
  // Deleting the background also takes it off the list that was showing it.
  expect((await bob.call('GET lists/:listAllId', { params })).backgroundId).toBeNull();
});
