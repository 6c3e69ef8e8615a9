/*
 * Plays through how staff look up organizations and hand folders over to them. Ann founds Zoo and
 * hires Bob, Cyd founds Firm, and Boss, made staff by the admin command, does the searching. Later
 * steps lean on earlier ones: the folder Cyd shares with Bob has to show up among his before Boss
 * moves it from Firm to Zoo.
 */
import { expect, test } from 'vitest';
import { found, hire } from '../organizations/testing/found';
import { useTestServer } from '../testing/useTestServer';
import { runAdminCommand } from './adminCommands';

test("staff find organizations by a member's address and hand them folders", async () => {
  const server = await useTestServer();
  const [ann, boss, cyd] = [await server.register('Ann'), await server.register('Boss'), await server.register('Cyd')];
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  const params = found(server, ann, 'Zoo', 'zoo.example');
  const bob = await hire(server, ann, params, 'Bob');
  const other = found(server, cyd, 'Firm');

  const find = (query: { email?: string; skip?: number }) => boss.call('GET admin/organizations', { query });
  const names = async (...query: Parameters<typeof find>) =>
    (await find(...query)).organizations.map(({ name, owner }) => [name, owner.emails[0]!.email]);
  expect(await names({})).toEqual([
    ['Firm', cyd.email],
    ['Zoo', ann.email],
  ]);
  // Blank, capitals and a mere beginning of the address must not matter. Bob is only a member, so
  // Zoo is found through him but still shown with its owner Ann.
  expect(await names({ email: ' BOB@' })).toEqual([['Zoo', ann.email]]);
  // In SQL's LIKE a bare percent sign would match every address; here it has to count as plain
  // text.
  expect(await names({ email: '%' })).toEqual([]);
  // The total ignores skip: one of two organizations is left out, yet it stays 2.
  expect(await find({ skip: 1 })).toMatchObject({ total: 2, organizations: [{ name: 'Zoo' }] });
  expect(await boss.call('GET admin/organizations/:organizationId', { params })).toMatchObject({
    name: 'Zoo',
    users: [{ id: ann.id, roleId: 'organizationOwner' }, { fullname: 'Bob' }],
  });

  const folder = await cyd.call('POST workspaces', { body: { name: 'Work' } });
  await cyd.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: folder.id },
    body: { userId: bob.id, userUuid: bob.user.uuid, roleId: 'workspaceUser' },
  });
  const seen = { id: folder.id, name: 'Work', created_by: cyd.id };
  const foldersOfBob = () => boss.call('GET users/:userId/workspaces', { params: { userId: bob.id } });
  expect(await foldersOfBob()).toContainEqual({ ...seen, organizationId: other.organizationId });
  const transfer = { params: { ...params, workspaceId: folder.id } };
  expect(await boss.call('PUT workspaces/:workspaceId/organizations/:organizationId', transfer)).toMatchObject({
    ...seen,
    ...params,
  });
  // Only the organization has changed; id, name and creator are the same as before.
  expect(await foldersOfBob()).toContainEqual({ ...seen, ...params });
  expect(await boss.outcome('GET users/:userId/workspaces', { params: { userId: 'bob' } })).toBe('C1');
});
