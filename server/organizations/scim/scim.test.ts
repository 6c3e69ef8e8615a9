/*
 * Talks to a test server as an identity provider would, and checks not only the answers but also
 * what follows from them: who can sign in, who reaches a shared list and what the activity log
 * says. `firm` sets up each test with Ann, her organization and `send`, which makes the provider's
 * requests. In the last test `scimmy` reads the answers as a second implementation.
 */
import scim from 'scimmy';
import { expect, test } from 'vitest';
import { runAdminCommand } from '../../admin/adminCommands';
import { useTestServer } from '../../testing/useTestServer';
import { found, hire } from '../testing/found';
import { useProvisioning } from '../testing/useProvisioning';

/**
 * There is no `displayName`, so the answer has to take it from `name.formatted`. The `department`
 * belongs to an extension that the answers leave out: only the first schema comes back.
 */
const barbara = {
  schemas: ['urn:ietf:params:scim:schemas:core:2.0:User', 'urn:ietf:params:scim:schemas:extension:enterprise:2.0:User'],
  userName: 'bjensen',
  externalId: 'bjensen-7',
  name: { formatted: 'Ms. Barbara J Jensen III', familyName: 'Jensen', givenName: 'Barbara' },
  emails: [{ value: 'barbara@firm.example', type: 'work', primary: true }],
  'urn:ietf:params:scim:schemas:extension:enterprise:2.0:User': { department: 'Sales' },
};
const patch = (...Operations: object[]) => ({
  schemas: ['urn:ietf:params:scim:api:messages:2.0:PatchOp'],
  Operations,
});

async function firm() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const params = found(server, ann);
  const send = await useProvisioning(server, ann, params);
  // Keeps what came in through SCIM and joins the changed values, so that Bob entering Design
  // reads "Bob in Design". The newest entry comes first.
  const log = async () => {
    const { activities } = await ann.call('GET organizations/:organizationId/activities', { params });
    return activities
      .filter(entry => entry.originProvider === 'scim')
      .map(entry => Object.values(entry.changedData ?? {}).join(' in '));
  };
  return { server, ann, params, send, log };
}

test('a provider creates somebody, finds and renames them, and ends their access at once', async () => {
  const { server, ann, params, send, log } = await firm();
  const created = await send('POST', 'Users', barbara);
  expect(created).toMatchObject({
    status: 201,
    userName: 'bjensen',
    displayName: 'Ms. Barbara J Jensen III',
    name: { givenName: 'Barbara' },
    active: true,
  });
  expect(created.headers.get('location')).toBe(created.meta.location);
  expect(created.headers.get('content-type')).toContain('application/scim+json');
  const path = `Users/${created.id}`;

  const invitation = server.mails().at(-1)!;
  expect(invitation).toMatchObject({
    to: 'barbara@firm.example',
    subject: expect.stringContaining('Firm invited you'),
  });
  // The third and fourth pieces of the link identify the invitation. Confirming it sets the
  // password that every later sign-in uses.
  const [, , userShortId = '', hash = ''] = invitation.link.split('/');
  await server.guest.call('POST organization-invites/confirm', { body: { hash, userShortId, password: 'blue6pears' } });
  const signIn = (email: string) => server.signIn(email, 'blue6pears');
  const person = await signIn('barbara@firm.example');

  // The name is found in spite of its case. `attributes` narrows each item, but `schemas` and `id`
  // stay.
  expect(
    await send('GET', `Users?filter=${encodeURIComponent('userName eq "BJensen"')}&attributes=userName`),
  ).toMatchObject({
    totalResults: 1,
    Resources: [{ schemas: [barbara.schemas[0]], id: created.id, userName: 'bjensen' }],
  });
  await send(
    'PATCH',
    path,
    patch(
      { op: 'replace', path: 'name.familyName', value: 'Lee' },
      { op: 'replace', path: 'emails[type eq "work"].value', value: 'lee@firm.example' },
    ),
  );
  // The new address works for sign-in at once and counts as verified, without a mail being
  // confirmed.
  const renamed = await signIn('lee@firm.example');
  expect(renamed.user).toMatchObject({ fullname: 'Barbara Lee', initials: 'BL', emails: [{ isVerified: true }] });

  // The text "False" must work like the boolean, and the answer holds a real one.
  expect(await send('PATCH', path, patch({ op: 'Replace', path: 'active', value: 'False' }))).toMatchObject({
    active: false,
  });
  // One session is from before the change of address and one from after it; both must end.
  expect([await person.outcome('GET users/me'), await renamed.outcome('GET users/me')]).toEqual(['A1', 'A1']);
  expect((await send('PUT', path, { ...barbara, active: true })).active).toBe(true);
  expect((await send('DELETE', path)).status).toBe(204);
  expect(await send('GET', path)).toMatchObject({ status: 404, schemas: [scim.Messages.ErrorResponse.id] });
  // "Barbara Lee" appears only for what happened between the PATCH and the PUT, which sent the
  // first name again.
  expect(await log()).toEqual([
    'Ms. Barbara J Jensen III',
    'Ms. Barbara J Jensen III',
    'Barbara Lee',
    'Ms. Barbara J Jensen III',
  ]);
  expect((await ann.call('GET organizations/:organizationId/users', { params })).users).toHaveLength(1);
});

test('a group of a provider lets its members into what is shared with it', async () => {
  const { server, ann, params, send, log } = await firm();
  const [bob, cy] = [await hire(server, ann, params, 'Bob'), await hire(server, ann, params, 'Cy')];
  // Cy is only in this inner group, so any access of his to Ann's list must come through nesting.
  const inner = await send('POST', 'Groups', { displayName: 'Freelancers', members: [{ value: cy.user.uuid }] });
  const group = await send('POST', 'Groups', {
    displayName: 'Design',
    externalId: 'g-1',
    members: [{ value: bob.user.uuid, type: 'User' }],
  });
  const path = `Groups/${group.id}`;
  // The list is shared with Design alone, neither with Bob nor with Cy directly.
  await ann.call('POST lists/:listAllId/accesses', {
    params: { listAllId: ann.inbox.id },
    body: { groupId: Number(group.id), roleId: 'listUser' },
  });
  // The outcomes are in the order Bob, Cy.
  const reaches = async () =>
    Promise.all([bob, cy].map(each => each.outcome('GET lists/:listAllId', { params: { listAllId: ann.inbox.id } })));
  expect(await reaches()).toEqual(['ok', 'C2']);

  // One request swaps Bob for the group Freelancers, so the access passes from him to Cy.
  const changed = await send(
    'PATCH',
    path,
    patch(
      { op: 'remove', path: `members[value eq "${bob.user.uuid}"]` },
      { op: 'add', path: 'members', value: [{ display: 'Freelancers', value: inner.id }] },
    ),
  );
  expect(changed.members).toEqual([
    expect.objectContaining({ type: 'Group', value: inner.id, display: 'Freelancers' }),
  ]);
  expect(await reaches()).toEqual(['C2', 'ok']);
  // A filter on `members` compares the `value` of each. It must still work when
  // `excludedAttributes` leaves the members out of the answer.
  const filter = encodeURIComponent(`displayName eq "design" and members eq "${inner.id}"`);
  expect((await send('GET', `Groups?excludedAttributes=members&filter=${filter}`)).Resources).toEqual([
    expect.not.objectContaining({ members: expect.anything() }),
  ]);

  // The uuid of a list is neither a user nor a group, so `partsOf` refuses it.
  expect(
    (await send('PATCH', path, patch({ op: 'add', path: 'members', value: [{ value: ann.inbox.uuid }] }))).scimType,
  ).toBe('invalidValue');
  // An empty list removes the last member, so Cy loses the access that he had through Freelancers.
  expect((await send('PUT', path, { displayName: 'Art', members: [] })).displayName).toBe('Art');
  expect(await reaches()).toEqual(['C2', 'C2']);
  expect((await send('DELETE', path)).status).toBe(204);
  // For a group within a group the outer one is named first: "Design in Freelancers" means that
  // Freelancers entered Design. Renaming has no entry of its own and shows only in the later ones.
  expect(await log()).toEqual([
    'Art',
    'Art in Freelancers',
    'Design in Freelancers',
    'Bob in Design',
    'Bob in Design',
    'Design',
    'Cy in Freelancers',
    'Freelancers',
  ]);
});

test('it reaches only people of the organization and its addresses, and neither owner nor staff', async () => {
  const { server, ann, params, send } = await firm();
  const eve = await server.register('Eve');
  // Dora is a member like Bob, but also staff, and that alone must keep a provider from switching
  // her off.
  const dora = await hire(server, ann, params, 'Dora');
  runAdminCommand(server.context, ['staff', 'add', dora.email]);
  const off = patch({ op: 'replace', path: 'active', value: false });
  const bob = await hire(server, ann, params, 'Bob');
  const statusOf = async (...request: Parameters<typeof send>) => (await send(...request)).status;
  const address = (value: string) => patch({ op: 'replace', path: 'emails', value: [{ value, primary: true }] });

  // In order: an address of another domain, Eve's address and a member's address for new users;
  // Eve, who is no member and thus not found; Ann, switched off and deleted; Dora, switched off;
  // and for Bob an address of another domain and one that Dora holds.
  expect([
    await statusOf('POST', 'Users', { userName: 'x@other.example' }),
    await statusOf('POST', 'Users', { userName: eve.email }),
    await statusOf('POST', 'Users', { userName: bob.email }),
    await statusOf('PATCH', `Users/${eve.user.uuid}`, off),
    await statusOf('PATCH', `Users/${ann.user.uuid}`, off),
    await statusOf('DELETE', `Users/${ann.user.uuid}`),
    await statusOf('PATCH', `Users/${dora.user.uuid}`, off),
    await statusOf('PATCH', `Users/${bob.user.uuid}`, address('bob@other.example')),
    await statusOf('PATCH', `Users/${bob.user.uuid}`, address(dora.email)),
  ]).toEqual([403, 403, 409, 404, 403, 403, 403, 403, 409]);
  expect(await eve.outcome('GET users/me')).toBe('ok');
});

test('only the present secret of the very organization counts, and only while provisioning is on', async () => {
  const { server, ann, params, send } = await firm();
  const eve = await server.register('Eve');
  const other = found(server, eve, 'Other', 'other.example');
  const { scimSecret } = await eve.call('PUT organizations/:organizationId/scim', {
    params: other,
    body: { scimIsEnabled: true },
  });
  // The requests use the organization's own secret, that of Eve's organization and Ann's session
  // token. Only the first may pass.
  const statuses = async () =>
    [
      await send('GET', 'Users'),
      await send('GET', 'Users', undefined, scimSecret!),
      await send('GET', 'Users', undefined, ann.token),
    ].map(answer => answer.status);
  expect(await statuses()).toEqual([200, 401, 401]);
  // The body is long on purpose. With the right secret it is read and refused because Eve is no
  // member; with a wrong one the answer is 401 all the same.
  const members = Array(5000).fill({ value: eve.user.uuid, display: 'Eve' });
  const sendLong = (secret?: string) => send('POST', 'Groups', { displayName: 'All', members }, secret);
  expect([(await sendLong()).scimType, (await sendLong('a guess')).status]).toEqual(['invalidValue', 401]);
  await ann.call('PUT organizations/:organizationId/scim', { params, body: { scimIsEnabled: false } });
  expect(await statuses()).toEqual([401, 401, 401]);
  // `sendAnew` keeps the secret it was made with, so the PUT that follows, which replaces the
  // secret, must lock it out.
  const sendAnew = await useProvisioning(server, ann, params);
  await ann.call('PUT organizations/:organizationId/scim/secret', { params });
  expect((await sendAnew('GET', 'Users')).status).toBe(401);
});

test('its answers are sound in the eyes of another implementation', async () => {
  const { send } = await firm();
  await send('POST', 'Users', barbara);
  // Ann and Barbara are the two users, so the second page of one item holds just one of them.
  const { Resources: users } = await send('GET', 'Users?startIndex=2&count=1');
  expect(users).toHaveLength(1);
  await send('POST', 'Groups', { displayName: 'Design', members: [{ value: users[0].id }] });
  const { Resources: groups } = await send('GET', 'Groups');
  const member = { value: users[0].id, type: 'User', $ref: users[0].meta.location };
  // The detour through JSON turns the library's objects into plain ones that can be matched.
  expect(JSON.parse(JSON.stringify(new scim.Schemas.Group(groups[0])))).toMatchObject({ members: [member] });
  expect(JSON.parse(JSON.stringify(new scim.Schemas.User(await send('GET', `Users/${users[0].id}`))))).toMatchObject({
    emails: barbara.emails,
    groups: [{ display: 'Design', value: groups[0].id, type: 'direct' }],
  });

  expect(await send('GET', 'ServiceProviderConfig')).toMatchObject({
    patch: { supported: true },
    bulk: { supported: false },
  });
  const { Resources: types } = await send('GET', 'ResourceTypes');
  // Each schema is fetched by the id that its resource type names, so the two answers have to
  // agree. `title` is in the standard's user schema but not among what we keep, so it must be
  // gone.
  for (const { schema } of types) {
    const { attributes } = await send('GET', `Schemas/${schema}`);
    expect(attributes.map(({ name }: { name: string }) => name)).toContain('displayName');
    expect(attributes.map(({ name }: { name: string }) => name)).not.toContain('title');
  }
  // An unknown kind and an unknown id both end in 404.
  expect([(await send('GET', 'Devices')).status, (await send('GET', 'Schemas/x')).status]).toEqual([404, 404]);
});
