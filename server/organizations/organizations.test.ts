/*
 * Tests organizations from outside, through a test server on which several registered people call
 * the routes. `call` gives the answer of a route, while `outcome` gives 'ok' or the code of the
 * refusal, so that allowed and refused requests can be compared in one array. Most tests start
 * with `firm`, where Ann owns the organization, and `hire` colleagues into it. Arrays of awaited
 * calls run from first to last, and later entries often rely on what earlier ones changed. A few
 * steps go past the routes to the server's context, for the admin command, deactivation and a look
 * into the access table.
 */
import { expect, test } from 'vitest';
import { runAdminCommand } from '../admin/adminCommands';
import { change } from '../core/change';
import type { Refusal } from '../core/Refusal';
import { accesses } from '../sharing/rights';
import { testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { setActive } from './membership';
import { found, hire } from './testing/found';
import { certificate } from './testing/useIdentityProvider';

/**
 * `params` names the organization in the form the routes take, so a test spreads it and adds what
 * else the path needs, such as a `groupId`.
 */
async function firm() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const params = found(server, ann);
  return { server, ann, params };
}

test('the command founds an organization with domains of its own, one for each person', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  // Gives the command's text or the key of its refusal, so that both fit into the list of
  // expectations below.
  const type = (...words: string[]) => {
    try {
      return runAdminCommand(server.context, ['organization', ...words]);
    } catch (error) {
      return (error as Refusal).key;
    }
  };
  // The order matters: the fourth call founds the firm with two domains. The fifth then fails
  // because Ann has an organization already, and the sixth because 'firm.test' is taken, though
  // Bob himself is free.
  expect([
    type(ann.email, 'Firm'),
    type('nobody@example.com', 'Firm', 'firm.example'),
    type(ann.email, 'Firm', 'no domain'),
    type(ann.email, 'Firm', 'Firm.example,firm.test'),
    type(ann.email, 'Second', 'second.example'),
    type(bob.email, 'Other', 'firm.test'),
  ]).toEqual([
    'BAD_REQUEST',
    'NOT_FOUND',
    'BAD_REQUEST',
    expect.stringContaining('Firm'),
    'RESOURCE_ALREADY_EXISTS',
    'RESOURCE_ALREADY_EXISTS',
  ]);
  // The folder Ann had before the founding now belongs to the organization.
  expect(await ann.call('GET users/me/organizations')).toMatchObject({
    organizations: [{ name: 'Firm', volumeDetails: { workspaceIds: [ann.folder.id] } }],
  });
});

test('a colleague joins by mail, gains a folder through a subgroup and loses it without reading again', async () => {
  const { server, ann, params } = await firm();
  const bob = await hire(server, ann, params, 'Bob');
  const folder = await ann.call('POST workspaces', { body: { name: 'Work' } });
  const groupNamed = async (name: string) =>
    (await ann.call('POST organizations/:organizationId/groups', { params, body: { name } })).group.id;
  const [sales, juniors] = [await groupNamed('Sales'), await groupNamed('Juniors')];
  const inSales = { ...params, groupId: sales };
  // Listening starts before the folder is shared, so that a push sent too early would be noticed.
  const listener = bob.listen();

  const shared = await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: folder.id },
    body: { groupId: sales, roleId: 'workspaceUser' },
  });
  expect(shared).toMatchObject({ groups: [{ name: 'Sales', userIds: [] }], users: [] });
  // Sales is still empty, so sharing with it reaches nobody. Each take also empties the listener,
  // which lets the later checks see just what is new.
  expect(listener.takePushes('workspace')).toEqual([]);
  await ann.call('POST organizations/:organizationId/groups/:groupId/subgroups', {
    params: inSales,
    body: { subgroupId: juniors },
  });
  // This step is what gives Bob the folder: he enters Juniors, Juniors is inside Sales, and Sales
  // has the role.
  await ann.call('POST organizations/:organizationId/groups/:groupId/users', {
    params: { ...params, groupId: juniors },
    body: { userId: bob.id },
  });
  expect(listener.takePushes('workspace')).toMatchObject([{ action: 'create', data: { name: 'Work' } }]);
  const at = { workspaceAllId: folder.id };
  // Juniors is listed although the role was given to Sales alone, because people reach the folder
  // through it.
  expect(await bob.call('GET workspaces/:workspaceAllId/accesses', { params: at })).toMatchObject({
    users: [{ id: ann.id }, { id: bob.id }],
    groups: [
      { id: sales, subgroupIds: [juniors] },
      { id: juniors, userIds: [bob.id] },
    ],
  });

  // Juniors is already inside Sales, so the reverse would close a circle.
  expect(
    await ann.outcome('POST organizations/:organizationId/groups/:groupId/subgroups', {
      params: { ...params, groupId: juniors },
      body: { subgroupId: sales },
    }),
  ).toBe('C1');
  await ann.call('DELETE organizations/:organizationId/groups/:groupId/subgroups/:subgroupId', {
    params: { ...inSales, subgroupId: juniors },
  });
  // Bob is still in Juniors; cutting its link to Sales is enough to take the folder from him.
  expect(listener.takePushes('workspace')).toMatchObject([{ action: 'delete', data: { name: 'Work' } }]);
  expect(await bob.outcome('GET workspaces/:workspaceAllId', { params: at })).toBe('C2');

  await ann.call('DELETE organizations/:organizationId/groups/:groupId', { params: inSales });
  const { activities } = await ann.call('GET organizations/:organizationId/activities', { params });
  // Newest first: the bottom row is Ann's joining and the top one the deletion of Sales. The
  // refused circle and the sharing of the folder leave no entry.
  expect(activities.map(({ type, changedData }) => [type, ...Object.values(changedData!)])).toEqual([
    [17, 'Sales'],
    [19, 'Sales', 'Juniors'],
    [14, 'Bob', 'Juniors'],
    [15, 'Sales', 'Juniors'],
    [13, 'Juniors'],
    [13, 'Sales'],
    [12, 'Bob'],
    [12, 'Ann'],
  ]);
});

test('only groups of the organization that owns a list are let in, and they stay behind when the list leaves', async () => {
  const { server, ann, params } = await firm();
  const eve = await server.register('Eve');
  const { group } = await ann.call('POST organizations/:organizationId/groups', { params, body: { name: 'Sales' } });
  const list = await ann.createList('Plans');
  const share = (who: typeof ann, listAllId: number) =>
    who.outcome('POST lists/:listAllId/accesses', { params: { listAllId }, body: { groupId: group.id } });
  await ann.share(list, eve);

  // Eve may share the list and owns her inbox, yet as an outsider she cannot bring in the firm's
  // group. Her attempts come before Ann's, so the group is not on the list yet when she tries.
  expect([await share(eve, list.id), await share(eve, eve.inbox.id), await share(ann, list.id)]).toEqual([
    'C2',
    'C2',
    'ok',
  ]);
  const target = await eve.call('POST workspaces', { body: { name: 'Elsewhere' } });
  // Ann needs a role in Eve's folder before she can move the list there.
  await eve.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: target.id },
    body: { userId: ann.id, userUuid: ann.user.uuid },
  });
  // The target is Eve's, who is in no organization, so this move takes the list out of the firm.
  await ann.call('PUT lists/:listAllId/move/:targetWorkspaceAllId', {
    params: { listAllId: list.id, targetWorkspaceAllId: target.id },
    body: {},
  });
  // Counted in the table itself, so that a leftover row would show even if no route returned it.
  expect(accesses(server.context).count({ groupId: group.id, listId: list.id })).toBe(0);
});

test('a deleted member hears it at once; what they owned goes to the owner, whom nobody can delete', async () => {
  const { server, ann, params } = await firm();
  const bob = await hire(server, ann, params, 'Bob');
  // Both own a folder called 'Work', which makes the names collide when Bob's folders are handed
  // over; 'Ideas' has no counterpart.
  for (const [who, name] of [
    [ann, 'Work'],
    [bob, 'Work'],
    [bob, 'Ideas'],
  ] as const)
    await who.call('POST workspaces', { body: { name } });
  await bob.createList('Plans');
  const remove = (who: typeof ann, userId: number) =>
    who.outcome('DELETE organizations/:organizationId/users/:userId', { params: { ...params, userId } });

  // Bob lacks the permission to delete members, while Ann has it but is stopped as the owner, both
  // as a member and when deleting her own account.
  expect([
    await remove(bob, ann.id),
    await remove(ann, ann.id),
    await ann.outcome('DELETE users/me', { body: { password: testPassword } }),
  ]).toEqual(['A7', 'A5', 'A5']);
  // Opened while Bob's session is still valid, because the removal ends it.
  const listener = bob.listen();
  expect(await remove(ann, bob.id)).toBe('ok');
  expect(listener.take()).toContainEqual(expect.objectContaining({ messagetype: 'sync', modelName: 'installations' }));
  expect(await bob.outcome('GET users/me')).toBe('A1');
  const folders = await ann.call('GET users/me/workspacesWithLists');
  // Names that Ann already uses get the former owner's name added, so 'Work' becomes 'Work (Bob)'
  // while 'Ideas' stays as it is. Bob's 'Plans' moves along, but his own Inbox does not.
  expect(folders.map(folder => [folder.name, ...folder.lists.map(list => list.name)])).toEqual([
    ['My Lists', 'Inbox'],
    ['My Lists (Bob)', 'Plans'],
    ['Work'],
    ['Work (Bob)'],
    ['Ideas'],
  ]);
  expect(folders.every(folder => folder.created_by === ann.id)).toBe(true);
});

test("the organization's rules bind its members, and always leave its owner the password", async () => {
  const { server, ann, params } = await firm();
  const bob = await hire(server, ann, params, 'Bob');
  const rule = (flag: string, isOn: boolean) =>
    ann.outcome('PUT organizations/:organizationId/permissions', { params, body: { [flag]: isOn } });
  const signIn = (email: string, password: string) =>
    server.guest.outcome('POST auth/login', { body: { emailOrUsername: email, password } });

  // Passwords cannot be switched off while there is no other way to sign in; once SAML is set up
  // below, the same request passes.
  expect(await rule('canUsersLoginWithPassword', false)).toBe('C1');
  await ann.call('PUT organizations/:organizationId/saml', {
    params,
    body: {
      samlIsEnabled: true,
      samlLoginUrl: 'https://id.firm.example',
      samlEntityId: 'id',
      samlCertificate: certificate,
    },
  });
  expect(await rule('canUsersLoginWithPassword', false)).toBe('ok');
  // The rule shuts out Bob, but the owner can still get in with a password.
  expect([await signIn(bob.email, 'blue6pears'), await signIn(ann.email, testPassword)]).toEqual(['A9', 'ok']);

  // Each ending completes a flag name, as in `canUsersDeleteThemselves`.
  for (const flag of ['DeleteThemselves', 'ChangeTheirEmails', 'ChangeTheirNames', 'ChangeTheirUsernames'])
    await rule(`canUsers${flag}`, false);
  // The last request repeats the name Bob already has. That counts as no change of name, so the
  // description can still be saved.
  expect([
    await bob.outcome('DELETE users/me', { body: { password: 'blue6pears' } }),
    await bob.outcome('POST users/me/emails', { body: { email: 'b@example.com' } }),
    await bob.outcome('PUT users/me/changeProfile', { body: { fullname: 'Rob' } }),
    await bob.outcome('PUT users/me/changeProfile', { body: { username: 'robert' } }),
    await bob.outcome('PUT users/me/changeProfile', { body: { fullname: 'Bob', description: 'x' } }),
  ]).toEqual(['A5', 'A5', 'A5', 'A5', 'ok']);

  const makeFolder = () => bob.outcome('POST workspaces', { body: { name: 'Ideas' } });
  expect(await makeFolder()).toBe('ok');
  const body = { userId: bob.id, roleId: 'organizationEditor' } as const;
  await ann.call('POST organizations/:organizationId/accesses', { params, body });
  // The role given in between makes the difference: the same request passed before it.
  expect(await makeFolder()).toBe('A7');

  await rule('allowManualProvisioning', false);
  // Even the owner cannot create groups by hand once manual provisioning is off.
  expect(await ann.outcome('POST organizations/:organizationId/groups', { params, body: { name: 'A' } })).toBe('A5');
});

test('whoever is deactivated is out at once, also by their key, and comes back to everything', async () => {
  const { server, ann, params } = await firm();
  const bob = await hire(server, ann, params, 'Bob');
  // Made before the deactivation, to show that a key issued earlier stops working too.
  const headers = { 'voxnik-api-key': (await bob.call('PUT users/me/apikey')).api_key! };
  // No user stands behind this change, as when a provider makes it, so the source 'scim' is passed
  // to be recorded instead.
  const switchTo = (isActive: boolean) =>
    change(server.context, { user: null, appType: 'todos' }, c => setActive(c, bob.id, isActive, 'scim'));
  const withKey = () => server.guest.outcome('GET users/me', { headers });
  const signIn = () =>
    server.guest.outcome('POST auth/login', { body: { emailOrUsername: bob.email, password: 'blue6pears' } });

  expect(await withKey()).toBe('ok');
  switchTo(false);
  // The three ways in are tried separately: the session from before, the key and a new sign-in.
  expect([await bob.outcome('GET users/me'), await withKey(), await signIn()]).toEqual(['A1', 'A6', 'A5']);
  const { activities } = await ann.call('GET organizations/:organizationId/activities', { params });
  expect(activities[0]).toMatchObject({ type: 16, originProvider: 'scim', userId: null });
  switchTo(true);
  // The old password works again, because `setActive` clears the key and ends sessions but leaves
  // the password alone.
  expect(await signIn()).toBe('ok');
});

test('how the organization is connected is told to those who may change it, and the secret of its provisioning only once', async () => {
  const { server, ann, params } = await firm();
  const [bob, cy] = [await hire(server, ann, params, 'Bob'), await hire(server, ann, params, 'Cy')];
  const setRole = (userId: number, roleId: 'organizationAdmin' | 'organizationOwner') =>
    ann.outcome('POST organizations/:organizationId/accesses', { params, body: { userId, roleId } });
  // Ownership is refused by this route even when the owner asks; the administrator's role is then
  // given to the same person.
  expect([await setRole(cy.id, 'organizationOwner'), await setRole(cy.id, 'organizationAdmin')]).toEqual(['C1', 'ok']);
  const enabled = await ann.call('PUT organizations/:organizationId/scim', { params, body: { scimIsEnabled: true } });
  expect(enabled.scimSecret).toEqual(expect.any(String));
  // The whole answer is compared, so the secret must be the one thing that differs from what
  // enabling returned.
  expect(await ann.call('GET users/me/organization-details')).toEqual({ ...enabled, scimSecret: null });
  expect(await cy.call('GET users/me/organization-details')).toMatchObject({ scimIsEnabled: true, scimSecret: null });
  expect(await bob.outcome('GET users/me/organization-details')).toBe('A7');
  // As a plain member Bob learns that provisioning is on, but sees no secret. Of the lists he gets
  // just his own inbox, since Ann's are not shared with him.
  expect(await bob.call('GET users/me/organizations')).toMatchObject({
    myOrganizationId: params.organizationId,
    organizations: [
      { name: 'Firm', scimIsEnabled: true, scimSecret: null, volumeDetails: { listIds: [bob.inbox.id] } },
    ],
  });
});

test('only who may delete members connects what deletes them, and an admin can only switch it off', async () => {
  const { server, ann, params } = await firm();
  const cy = await hire(server, ann, params, 'Cy');
  await ann.call('POST organizations/:organizationId/accesses', {
    params,
    body: { userId: cy.id, roleId: 'organizationAdmin' },
  });
  const turn = (who: typeof ann, scimIsEnabled: boolean) =>
    who.outcome('PUT organizations/:organizationId/scim', { params, body: { scimIsEnabled } });
  const renew = (who: typeof ann) => who.outcome('PUT organizations/:organizationId/scim/secret', { params });

  // Switching off what was never on must not leave a secret behind that the owner then puts to use.
  const { scimSecret } = await cy.call('PUT organizations/:organizationId/scim', {
    params,
    body: { scimIsEnabled: false },
  });
  expect(scimSecret).toBeNull();
  // Asked while it is off, so Cy is refused for turning it on and not for a state it already has.
  expect([await turn(cy, true), await renew(cy)]).toEqual(['A7', 'A7']);
  expect([await turn(ann, true), await renew(ann)]).toEqual(['ok', 'ok']);
  // Switching off works for Cy even after Ann switched it on, but he cannot undo that himself.
  expect([await turn(cy, false), await turn(cy, true)]).toEqual(['ok', 'A7']);
});

test('an outsider joins with all folders, by consent alone', async () => {
  const { server, ann, params } = await firm();
  const eve = await server.register('Eve');
  // The shared list is the tie to Ann that lets her ask Eve to join.
  await ann.share(ann.inbox, eve, 'listUser');
  const ask = (userId: number) =>
    ann.outcome('POST organizations/:organizationId/acquisition', { params, body: { userId } });
  const stranger = await server.register('Stranger');
  // The stranger shares nothing with Ann, and Ann already belongs to the organization, so neither
  // can be asked.
  expect([await ask(stranger.id), await ask(ann.id), await ask(eve.id)]).toEqual(['C2', 'C2', 'ok']);
  // Eve's address belongs to a registered account, so creating her as a member cannot stand in for
  // her consent.
  expect(
    await ann.outcome('POST organizations/:organizationId/users', { params, body: { name: 'E', email: eve.email } }),
  ).toBe('C14');

  // The path is cut at its slashes: the first two pieces are skipped, the third is the
  // organization's id and the fourth the hash.
  const [, , id, hash = ''] = server.mails().at(-1)!.link.split('/');
  const link = { params: { acquiringOrganizationId: id!, hash } };
  expect(await eve.call('GET users/me/organization-acquisition/:acquiringOrganizationId/:hash', link)).toEqual({
    organization: { id: params.organizationId, name: 'Firm' },
  });
  const confirm = (who: typeof ann) =>
    who.outcome('POST users/me/organization-acquisition/confirm', { body: { hash, ...params } });
  // The stranger's attempt neither succeeds nor uses up the link, since Eve's follows and passes.
  // Her second one fails because the link works once.
  expect([await confirm(stranger), await confirm(eve), await confirm(eve)]).toEqual(['E2', 'ok', 'E2']);
  const volume = await ann.call('GET organizations/:organizationId/volume-details', { params });
  expect(volume.minimalOrganizationUsers).toEqual([
    { id: ann.id, roleId: 'organizationOwner' },
    { id: eve.id, roleId: 'organizationUser' },
  ]);
  // One folder is Ann's and the other came along with Eve.
  expect(volume.minimalWorkspaces).toHaveLength(2);
});

test("whoever registers with a colleague's address, past the mail, is not taken for them", async () => {
  const { server, ann, params } = await firm();
  const email = 'bob@firm.example';
  await ann.call('POST organizations/:organizationId/users', { params, body: { name: 'Bob', email } });
  server.settings.smtpUrl = 'smtp://127.0.0.1:9';
  // The invitation leaves Bob's address unconfirmed, so Eve can register with it and gets a user
  // of her own.
  const { id } = await server.guest.call('POST auth/register', {
    body: { fullname: 'Eve', email, password: testPassword },
  });
  const { users } = await ann.call('GET organizations/:organizationId/users', { params });
  // Bob still counts as invited and not activated; Eve's registration has not completed his.
  expect(users.map(user => [user.fullname, user.activated])).toEqual([
    ['Ann', true],
    ['Bob', false],
  ]);
  expect(users.some(user => user.id === id)).toBe(false);
});

test('an organization gets no hold of people whom others have invited', async () => {
  const { server, ann, params } = await firm();
  const eve = await server.register('Eve');
  const at = { listAllId: eve.inbox.id };
  // Eve's invitation comes first and creates the person. The organization then takes in the same
  // person by the address, which lies outside its domains, so both have invited one user.
  const invite = async (name: string) => {
    const email = `${name}@home.example`;
    await eve.call('POST lists/:listAllId/invites', { params: at, body: { name, email } });
    // Taken before the organization adds the person, because that sends another mail, and the last
    // one would then carry the wrong link.
    const { link } = server.mails().at(-1)!;
    const { id } = await ann.call('POST organizations/:organizationId/users', { params, body: { name, email } });
    return { id, email, hash: new URL(link, server.settings.publicUrl).searchParams.get('hash')! };
  };
  const [vic, wim] = [await invite('vic'), await invite('wim')];
  // Vic follows Eve's link and not the organization's, so with a foreign address he does not stay
  // a member.
  await server.guest.call('POST auth/register', {
    body: { fullname: 'Vic', password: testPassword, passedUrlParams: { hash: vic.hash } },
  });
  const joined = await server.signIn(vic.email, testPassword);
  expect((await joined.call('GET users/me/organizations')).myOrganizationId).toBeNull();

  // Wim has not joined, but his role in Eve's list keeps `deleteMember` from erasing his account.
  await ann.call('DELETE organizations/:organizationId/users/:userId', { params: { ...params, userId: wim.id } });
  const { users } = await eve.call('GET lists/:listAllId/accesses', { params: at });
  expect(users.map(({ id }) => id)).toEqual([eve.id, vic.id, wim.id]);
  const { activities } = await ann.call('GET organizations/:organizationId/activities', { params });
  // Newest first: Ann's removal of Wim, then Vic's own leaving, shown under the invited name 'vic'
  // and not the 'Vic' he registered with.
  expect(activities.slice(0, 2).map(({ userDisplayname }) => userDisplayname)).toEqual(['Ann', 'vic']);
});
