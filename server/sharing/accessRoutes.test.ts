/*
 * Drives the sharing routes end to end on a test server and checks their answers, their outcome
 * codes and the messages pushed to other members. Each test gets its people, folder and list from
 * `twoPeople`, then adds what it needs. Steps inside a test build on the accesses left by earlier
 * ones, so their order matters. Expectations read the state as a member sees it, through routes,
 * more than from the tables.
 */
import { expect, test } from 'vitest';
import type { List } from '@/shared/records/list';
import { createPerson } from '../accounts/createAccount';
import { userReplaced } from '../accounts/users';
import { users } from '../accounts/users';
import { change } from '../core/change';
import { type TestPerson, testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { setRole } from './accessChanges';

/**
 * Ann owns the folder and the list in it, while Bob starts without a role in either. `params`
 * holds both ids, so the same object fills the paths of list routes and workspace routes.
 */
async function twoPeople() {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const folder = await ann.call('POST workspaces', { body: { name: 'Work' } });
  const list = await ann.createList('Plans', folder.id);
  return { server, ann, bob, folder, list, params: { listAllId: list.id, workspaceAllId: folder.id } };
}

/**
 * Gives the role that counts for the person on this list, which may come from the folder: with
 * only a folder role, the answer is `workspaceAdmin`. It is undefined when no role reaches the
 * list.
 */
const roleOf = async (person: TestPerson, list: List) =>
  (await person.call('GET users/me/sync-accesses')).find(
    each => each.resourceType === 'List' && each.resourceId === list.id,
  )?.roleId;

/**
 * Turns the messages that have arrived since the last call into lines such as `lists create`. A
 * message with a model but no action reads `sync`, and the filter drops other models, so unrelated
 * pushes cannot upset a comparison.
 */
const summary = (listener: ReturnType<TestPerson['listen']>) =>
  listener
    .take()
    .flatMap(message =>
      'modelName' in message ? `${message.modelName} ${'action' in message ? message.action : 'sync'}` : [],
    )
    .filter(line => /^(workspace|list|accesses)/.test(line));

test('a list shared alone brings its folder along, and its loss is pushed and moves the times on', async () => {
  const { ann, bob, folder, list, params } = await twoPeople();
  // Bob never gets this second list. The array match on his folder below also compares lengths, so
  // the test would fail if it came along with `Plans`.
  await ann.createList('Private', folder.id);
  const listener = bob.listen();
  const { access } = await ann.share(list, bob);

  expect(access.roleId).toBe('listAdmin');
  // The order counts: the access comes first, then the folder and the list that it opens.
  expect(summary(listener)).toEqual(['list-accesses create', 'workspace create', 'lists create', 'accesses sync']);
  expect((await bob.call('GET users/me/workspacesWithLists'))[1]).toMatchObject({
    name: 'Work',
    lists: [{ name: 'Plans' }],
  });
  // Only the list is in common. The folder is visible to Bob, but he has no role there, so it does
  // not match.
  expect(await bob.call('GET users/me/matching-accesses/:userAllId', { params: { userAllId: ann.id } })).toEqual({
    workspaceIds: [],
    listIds: [list.id],
  });

  // Read before the access goes, so that the later time can be compared with it.
  const before = await bob.call('GET users/me/resources-updated-at');
  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.id } });
  // The folder leaves together with the list, because this list was Bob's only reason to see it.
  expect(summary(listener)).toEqual(['lists delete', 'workspace delete', 'accesses sync']);
  expect((await bob.call('GET users/me/resources-updated-at')).lists! > before.lists!).toBe(true);
});

test("a folder's role reaches its visible lists, unless the list has a role of its own", async () => {
  const { ann, bob, list, params } = await twoPeople();
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params,
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  expect(await roleOf(bob, list)).toBe('workspaceAdmin');
  // `A7` means that Bob sees the list but lacks the right to delete it.
  expect(await bob.outcome('DELETE lists/:listAllId', { params })).toBe('A7');

  // Visibility 0 hides the list from those who have only a folder role. Bob then gets `C2`, the
  // same answer as for a list that does not exist, and the folder shows him no lists.
  await ann.call('PUT lists/:listAllId/visibility', { params, body: { visibility: 0 } });
  expect(await bob.outcome('GET lists/:listAllId', { params })).toBe('C2');
  expect(await bob.call('GET workspaces/:workspaceAllId/lists', { params })).toEqual([]);

  await ann.call('PUT lists/:listAllId/visibility', { params, body: { visibility: 1 } });
  // Bob now has two roles that could apply. The refused renaming shows that the list's own weaker
  // role wins over `workspaceAdmin`.
  await ann.share(list, bob, 'readOnlyListUser');
  expect(await bob.outcome('PUT lists/:listAllId', { params, body: { name: 'Mine' } })).toBe('A7');

  // This has to remove the role on the list as well as the one on the folder. If either stayed,
  // `roleOf` would still find a role.
  await ann.call('DELETE workspaces/:workspaceAllId/users/:userAllId', { params: { ...params, userAllId: bob.id } });
  expect(await roleOf(bob, list)).toBeUndefined();
});

test("the owner's role moves only by handing over", async () => {
  const { server, ann, bob, list, params } = await twoPeople();
  const eve = await server.register('Eve');
  const { access } = await ann.share(list, bob);
  await ann.share(list, eve, 'listUser');
  const owners = (await ann.call('GET lists/:listAllId/accesses', { params })).accesses[0]!;
  // An access that exists, but on another of Ann's lists, to show that an id is looked up only
  // within the list in the path.
  const elsewhere = (await ann.share(await ann.createList('Other'), eve)).access;
  const at = ({ id }: { id: number }) => ({ ...params, accessAllId: id });
  const put = 'PUT lists/:listAllId/accesses/:accessAllId';
  const remove = 'DELETE lists/:listAllId/accesses/:accessAllId';

  // In order: an owner role cannot be assigned, a workspace role does not fit a list, the owner's
  // role cannot be changed, nor can the owner be removed (four times `C1`). The access of the
  // other list is not found (`C2`), Eve as `listUser` may not remove others (`A7`), and a uuid
  // already in use is refused (`C14`).
  expect([
    await bob.outcome(put, { params: at(access), body: { roleId: 'listOwner' } }),
    await bob.outcome(put, { params: at(access), body: { roleId: 'workspaceAdmin' } }),
    await bob.outcome(put, { params: at(owners), body: { roleId: 'listUser' } }),
    await bob.outcome(remove, { params: at(owners) }),
    await bob.outcome(remove, { params: at(elsewhere) }),
    await eve.outcome(remove, { params: at(access) }),
    await bob.outcome('POST lists/:listAllId/accesses', {
      params,
      body: { uuid: access.uuid, userId: eve.id, userUuid: eve.user.uuid },
    }),
  ]).toEqual(['C1', 'C1', 'C1', 'C1', 'C2', 'A7', 'C14']);
  // Naming a role for somebody already in normally changes it, but an owner's access is returned
  // untouched, so the request succeeds without effect.
  await bob.share(list, ann, 'readOnlyListUser');
  expect(await roleOf(ann, list)).toBe('listOwner');

  // Handing over changes both sides at once: Eve becomes owner and also the list's `created_by`,
  // and Ann drops to `listAdmin` instead of losing access.
  const handed = await ann.call('PUT lists/:listAllId/owner/:userAllId', { params: { ...params, userAllId: eve.id } });
  expect([handed.created_by, await roleOf(ann, list), await roleOf(eve, list)]).toEqual([
    eve.id,
    'listAdmin',
    'listOwner',
  ]);
});

test('an invited person joins by the link, keeping id and role', async () => {
  const { server, ann, list, params } = await twoPeople();
  const invited = await ann.call('POST lists/:listAllId/invites', {
    params,
    body: { name: 'C', email: 'cy@example.com' },
  });
  // The person already exists as a member with an id, only without a registration time.
  expect(invited).toMatchObject({ registered_at: null, emailCount: 1 });

  const inviteAgain = (userId: number) => ann.outcome('POST lists/:listAllId/invites', { params, body: { userId } });
  // Ann is a member too, but has already registered, so there is nothing to invite her to.
  expect([await inviteAgain(ann.id), await inviteAgain(invited.id)]).toEqual(['C2', 'ok']);
  expect(server.mails().filter(({ to }) => to === 'cy@example.com')).toHaveLength(2);
  // The invitation was the first mail and the repeat above the second. The third still goes out,
  // the fourth is refused with `D2`.
  expect([await inviteAgain(invited.id), await inviteAgain(invited.id)]).toEqual(['ok', 'D2']);
  // The query of the latest mailed link is handed to registration as it stands, and its `hash` is
  // what ties the newcomer to the invited person.
  const passedUrlParams = Object.fromEntries(new URLSearchParams(server.mails().at(-1)!.link.split('?')[1]));
  const body = { fullname: 'Cy Young', password: testPassword, passedUrlParams };

  const check = () => server.guest.outcome('GET auth/invitations/:hash', { params: { hash: passedUrlParams.hash! } });
  expect(await check()).toBe('ok');
  // The same id shows that the invited person was completed and not created anew. The address
  // counts as verified at once, since the link was mailed to it.
  expect(await server.guest.call('POST auth/register', { body })).toMatchObject({
    id: invited.id,
    emails: [{ isVerified: true }],
  });
  // Joining uses up the invitation, so both the check and a second registration with the same link
  // fail.
  expect([await check(), await server.guest.outcome('POST auth/register', { body })]).toEqual(['E2', 'E2']);
  const { token } = await server.guest.call('POST auth/login', {
    body: { emailOrUsername: 'cy@example.com', password: testPassword },
  });
  const folders = await server.callerWith(token).call('GET users/me/workspacesWithLists');
  expect(folders.flatMap(folder => folder.lists.map(each => each.name))).toEqual([list.name, 'Inbox']);
});

// Each row gives the mail host and whether registering with the invited address, but without the
// link, is enough to take over the invited person's place.
test.each([
  [null, true],
  ['smtp://127.0.0.1:9', false],
])(
  'who registers past an invitation, with the mail host %s, is taken for the invited: %s',
  async (smtpUrl, isTaken) => {
    const { server, ann, params } = await twoPeople();
    await ann.call('POST lists/:listAllId/invites', { params, body: { email: 'cy@example.com' } });
    // Set after the invitation, so that the two rows differ only in what registration finds.
    server.settings.smtpUrl = smtpUrl;
    // Written in another case than the invited address, so the first row also shows that case does
    // not matter for the match.
    const body = { fullname: 'Cy Young', email: 'CY@example.com', password: testPassword };
    const cy = await server.guest.call('POST auth/register', { body });

    const { users } = await ann.call('GET lists/:listAllId/accesses', { params });
    // The address stays unverified in both rows: being taken for the invited person does not prove
    // that the mailbox is theirs.
    expect([users.some(user => user.id === cy.id), cy.emails[0]!.isVerified]).toEqual([isTaken, false]);
  },
);

test('who adds an invited address gets its roles and tasks only by confirming it', async () => {
  const { server, ann, list, params } = await twoPeople();
  const replaced: unknown[] = [];
  // The listener has to be in place before the address is confirmed, because that is the moment
  // when the event fires.
  userReplaced.on((_, { from, to, listIds }) => replaced.push([from.id, to.id, listIds]))(server.context);
  const invited = await ann.call('POST lists/:listAllId/invites', { params, body: { email: 'work@example.com' } });
  const cy = await server.register('Cy');
  await cy.call('POST users/me/emails', { body: { email: 'work@example.com' } });
  expect(await roleOf(cy, list)).toBeUndefined();

  // The confirming link carries its values as path parts: after the first three pieces come the
  // address id, the timestamp and the hash.
  const [, , , emailAllId = '', timestamp = '', hash = ''] = server.mails().at(-1)!.link.split(/[/?]/);
  await cy.call('PUT emails/:emailAllId/verify', { params: { emailAllId }, body: { timestamp, hash } });
  expect(replaced).toEqual([[invited.id, cy.id, [list.id]]]);
  const { users } = await cy.call('GET lists/:listAllId/accesses', { params });
  // Cy stands where the invited person stood. A third entry would mean that the old person was
  // left among the members.
  expect(users.map(user => user.id)).toEqual([ann.id, cy.id]);
});

test('a placeholder gets an address, or a replacement, only from those who could give its roles', async () => {
  const { server, ann, bob, list, params } = await twoPeople();
  // Makes a member who has a role on Ann's list but never went through an invitation, by writing
  // directly in a change without a user.
  const placeholder = (name: string) =>
    change(server.context, { user: null, appType: 'todos' }, c =>
      setRole(c, { listId: list.id }, createPerson(c, name).id, 'listUser'),
    ).userId!;
  const invitation = { params: { userAllId: placeholder('Dee') }, body: { name: 'Dee', email: 'dee@example.com' } };
  const dee = users(server.context).get(invitation.params.userAllId);
  // Bob now shares a list with Dee and has rights there, yet he still may not invite her, because
  // he could not give her the role on Ann's list.
  await bob.share(bob.inbox, { id: dee.id, user: dee });
  expect(await bob.outcome('POST users/:userAllId/invite', invitation)).toBe('C2');

  const userAllId = placeholder('Flo');
  const body = { name: 'Flo', email: 'flo@example.com' };
  expect(await ann.call('POST users/:userAllId/invite', { params: { userAllId }, body })).toMatchObject({
    emailCount: 1,
  });
  expect(server.mails().at(-1)!.to).toBe(body.email);

  const replace = (from: number) =>
    ann.outcome('PUT lists/:listAllId/users/:userAllId/replace', {
      params: { ...params, userAllId: from },
      body: { replacementUserId: bob.id, replacementUserUuid: bob.user.uuid },
    });
  // An owner cannot be replaced. Bob had no role on this list, so `listUser` is the one he takes
  // over from Flo.
  expect([await replace(ann.id), await replace(userAllId), await roleOf(bob, list)]).toEqual(['C1', 'ok', 'listUser']);
});

test('a search finds acquaintances by name, and strangers only by their whole address', async () => {
  const { server, ann, bob, list } = await twoPeople();
  await server.register('Bobby');
  await ann.share(list, bob);
  const found = async (query: string, includeSelf?: boolean) =>
    (await ann.call('GET users', { query: { query, includeSelf } })).users.map(user => user.fullname);

  // The first search ignores case and accents, and leaves out Bobby, who shares nothing with Ann.
  // Part of his address finds nobody, the whole address finds him.
  expect([await found('BÖB'), await found('bobby@example'), await found('bobby@example.com')]).toEqual([
    ['Bob'],
    [],
    ['Bobby'],
  ]);
  // An empty query lists all acquaintances, with Ann herself among them unless she is excluded.
  expect([await found(''), await found('', false)]).toEqual([['Ann', 'Bob'], ['Bob']]);
});

test("counting through ids lets no stranger in, whose name would then be among the members'", async () => {
  const { server, ann, list, params } = await twoPeople();
  const cy = await server.register('Cy');
  const folder = await ann.call('POST workspaces', { body: { name: 'Team' } });
  const inFolder = { workspaceAllId: folder.id };
  // Max is there to be replaced in the last of the requests below.
  const max = await ann.call('POST lists/:listAllId/invites', {
    params,
    body: { name: 'Max', email: 'max@example.com' },
  });
  // Five ways to bring in a person by bare number, without the uuid. Each must answer as if Cy did
  // not exist, or the difference would tell which ids are taken.
  const outcomes = [
    await ann.outcome('POST lists/:listAllId/accesses', { params, body: { userId: cy.id } }),
    await ann.outcome('POST workspaces/:workspaceAllId/accesses', { params: inFolder, body: { userId: cy.id } }),
    await ann.outcome('PUT lists/:listAllId/owner/:userAllId', { params: { ...params, userAllId: cy.id } }),
    await ann.outcome('PUT workspaces/:workspaceAllId/owner/:userAllId', { params: { ...inFolder, userAllId: cy.id } }),
    await ann.outcome('PUT lists/:listAllId/users/:userAllId/replace', {
      params: { ...params, userAllId: max.id },
      body: { replacementUserId: cy.id },
    }),
  ];
  expect(outcomes).toEqual(['C2', 'C2', 'C2', 'C2', 'C2']);

  await ann.share(list, cy);
  // The same request as the second one above now succeeds, since Ann and Cy share a list.
  expect(
    await ann.outcome('POST workspaces/:workspaceAllId/accesses', { params: inFolder, body: { userId: cy.id } }),
  ).toBe('ok');
});

test('a numeric id names a person only to those who share something with them', async () => {
  const { server, ann, bob, list, params } = await twoPeople();
  const cy = await server.register('Cy');
  const look = (userAllId: number | string) => cy.outcome('GET users/:userAllId/public', { params: { userAllId } });
  // The number fails for a stranger, while the short id works for anybody who has it, and one's
  // own number always works.
  expect([await look(ann.id), await look(ann.user.shortId), await look(cy.id)]).toEqual(['C2', 'ok', 'ok']);

  await ann.share(list, cy);
  // Sharing a list makes Ann known to Cy, but not Bob, who has no role on it.
  expect([await look(ann.id), await look(bob.id)]).toEqual(['ok', 'C2']);
  // Ann leaves the list, which is still shown under her folder's name.
  await ann.call('PUT lists/:listAllId/owner/:userAllId', { params: { ...params, userAllId: cy.id } });
  await cy.call('PUT lists/:listAllId/visibility', { params, body: { visibility: 0 } });
  const { accesses } = await cy.call('GET lists/:listAllId/accesses', { params });
  const accessAllId = accesses.find(access => access.userId === ann.id)!.id;
  // Ann can leave only because the handover made her an admin; an owner's access cannot be
  // removed.
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId } });
  expect(await look(ann.id)).toBe('ok');
});
