/*
 * Plays through the life of a tag on a test server: the list's owner creates it, puts it on an
 * entry, filters by it and deletes it. A second user who shares the list shows that neither the
 * tag nor its assignment reaches beyond its owner.
 */
import { expect, test } from 'vitest';
import type { UserTag } from '@/shared/records/userTag';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';

test('tags are their owner’s, filter entries, and leave them when deleted; the star cannot be', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  await ann.share(home.list, bob);
  // The second entry gives the filter something to leave out.
  const [milk] = [await home.add('Milk'), await home.add('Tea')];
  const save = (tags: Partial<UserTag>[]) => ann.call('PUT users/me/tags', { body: { tags } });
  const [star] = (await ann.call('GET users/me/tags-and-assignments')).tags;
  // The new tag has no number, so it takes its place in the list, 1, and comes back first, before
  // the star with its 2.
  const [soon] = await save([
    { name: 'Soon', colorHex: '#ff0000' },
    { ...star, sortOrder: 2 },
  ]);

  const assign = 'POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId';
  const params = { ...home.at(milk), tagAllId: soon!.id };
  await ann.call(assign, { params });
  // Putting the same tag on again must succeed and still list its id once.
  expect((await ann.call(assign, { params })).tagIds).toEqual([soon!.id]);
  expect(await bob.outcome(assign, { params })).toBe('C2');
  const filter = { AND: { TERMS: [{ type: 'userTags', modus: 'contains', tagIds: [soon!.id] }] } };
  expect(await home.titles({ filter })).toEqual(['Milk']);
  expect(await (await openList(bob, home.list)).titles({ filter })).toEqual([]);

  const deprecated_at = new Date().toISOString();
  await expect(save([{ ...star, deprecated_at }])).rejects.toMatchObject({ code: 'C1' });
  await save([{ ...soon, deprecated_at }]);
  // The assignment record outlives the tag, with an empty array.
  expect(await ann.call('GET users/me/tags-and-assignments')).toMatchObject({
    tags: [{ id: star!.id }],
    tagAssignments: [{ listEntryId: milk.id, tagIds: [] }],
  });
});
