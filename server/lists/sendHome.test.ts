/*
 * Checks where lists go when the folder around them is deleted by somebody else, and that a
 * restart fetches lists which still lie in such a deleted folder. Both tests start from the same
 * shared folder and read the result through requests, as each person sees it.
 */
import { expect, test } from 'vitest';
import { listVisibilityTypes } from '@/shared/constants/resources';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { lists, workspaces } from './tables';

const { LIST_MEMBERS, LIST_AND_WORKSPACE_MEMBERS } = listVisibilityTypes;

/** Ann shares a folder with Bob and Cy. Bob has lists of his own in it, and Dan in his default folder. */
async function setUp() {
  const server = await useTestServer();
  const [ann, bob, cy, dan] = [
    await server.register('Ann'),
    await server.register('Bob'),
    await server.register('Cy'),
    await server.register('Dan'),
  ];
  const { id: workspaceAllId } = await ann.call('POST workspaces', { body: { name: 'House' } });
  // The owner has to make this call. The folder is a parameter because Bob later lets Dan into his
  // default folder the same way.
  const letInto = (owner: TestPerson, folderId: number, guest: TestPerson) =>
    owner.call('POST workspaces/:workspaceAllId/accesses', {
      params: { workspaceAllId: folderId },
      body: { userId: guest.id, userUuid: guest.user.uuid },
    });
  for (const guest of [bob, cy]) await letInto(ann, workspaceAllId, guest);
  const archive = (person: TestPerson) =>
    person.call('GET workspaces/:workspaceAllId/deprecated-lists', { params: { workspaceAllId: person.folder.id } });
  // Makes one string of each folder, such as `My Lists: Inbox,Diary`, so that one comparison
  // covers the folders, their lists and the order of both.
  const seenBy = async (person: TestPerson) =>
    (await person.call('GET users/me/workspacesWithLists')).map(
      folder => `${folder.name}: ${folder.lists.map(list => list.name).join()}`,
    );
  return { server, ann, bob, cy, dan, workspaceAllId, letInto, archive, seenBy };
}

test("who deletes a folder deletes only their own lists; others' go home, to their own members alone", async () => {
  const { ann, bob, cy, dan, workspaceAllId, letInto, archive, seenBy } = await setUp();
  await ann.createList('Rent', workspaceAllId);
  const [diary, , old] = [
    await bob.createList('Diary', workspaceAllId),
    await bob.createList('Plans', workspaceAllId),
    await bob.createList('Old', workspaceAllId),
  ];
  // Diary is narrowed to its members before Cy becomes one, so Cy should still see it after the
  // move, and Dan should not.
  await bob.call('PUT lists/:listAllId/visibility', {
    params: { listAllId: diary.id },
    body: { visibility: LIST_MEMBERS },
  });
  await bob.share(diary, cy);
  await bob.call('DELETE lists/:listAllId', { params: { listAllId: old.id } });
  await cy.createList('Bikes', workspaceAllId);
  // With Dan in Bob's default folder, `placeAtHome` finds an access that is not Bob's and narrows
  // what arrives there to LIST_MEMBERS.
  await letInto(bob, bob.folder.id, dan);

  await ann.call('DELETE workspaces/:workspaceAllId', { params: { workspaceAllId } });
  expect(await seenBy(ann)).toEqual(['My Lists: Inbox']);
  expect(await seenBy(bob)).toEqual(['My Lists: Inbox,Diary,Plans']);
  // The first folder is Bob's, of which Cy sees Diary alone; the second is Cy's own.
  expect(await seenBy(cy)).toEqual(['My Lists: Diary', 'My Lists: Inbox,Bikes']);
  expect(await seenBy(dan)).toEqual(['My Lists: Inbox', 'My Lists: Inbox']);
  expect(await archive(dan)).toEqual([]);
  // Old was deleted before the folder was, yet it moves as well and stays deleted, so it turns up
  // in Bob's archive.
  expect(await archive(bob)).toMatchObject([{ name: 'Old', visibility: LIST_MEMBERS }]);
  const [bikes] = await cy.call('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId: cy.folder.id } });
  expect(bikes).toMatchObject({ visibility: LIST_AND_WORKSPACE_MEMBERS });
});

test('lists that were deleted with the folder of somebody else before are in the archive after a restart', async () => {
  const { server, ann, bob, workspaceAllId, archive } = await setUp();
  const [rent, diary] = [await ann.createList('Rent', workspaceAllId), await bob.createList('Diary', workspaceAllId)];
  const deprecated_at = '2026-01-01T00:00:00.000Z';
  // Written straight into the tables, because the route that deletes a folder would send Diary
  // home at once and leave nothing to be found.
  for (const { id } of [rent, diary]) lists(server.context).update(id, { deprecated_at });
  workspaces(server.context).update(workspaceAllId, { deprecated_at });
  expect(await archive(bob)).toEqual([]);

  await server.restart();
  expect(await archive(bob)).toMatchObject([{ name: 'Diary', deprecated_at }]);
  // Rent stays where it is: its owner also owns the deleted folder, and the query at the start
  // takes only lists whose owner is somebody else.
  expect(await archive(ann)).toEqual([]);
});
