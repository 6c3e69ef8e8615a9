/*
 * Checks who may enter the back office and what staff may do to accounts there. The first test
 * sends each staff request as a guest, a plain member, and with Boss's own API key and access
 * token, then shows that his session does get in. The second follows Ann from a lost authenticator
 * to the deletion of her account, with the cases in between where staff are turned away.
 */
import { expect, test } from 'vitest';
import { requests } from '@/shared/requests/requests';
import { credentials } from '../accounts/credentials';
import { users } from '../accounts/users';
import { seal } from '../core/secrets';
import { routes } from '../http/route';
import { setRole } from '../sharing/accessChanges';
import { change } from '../core/change';
import { createCaller } from '../testing/createCaller';
import type { TestPerson, TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { runAdminCommand } from './adminCommands';

const appoint = (server: TestServer, { email }: TestPerson) => runAdminCommand(server.context, ['staff', 'add', email]);

/**
 * Walks through the whole OAuth code grant: the person registers a client, a guest opens the
 * authorize address, the person consents, and the code from the redirect is exchanged for a token.
 * The steps depend on each other, as each needs a value that the one before returned.
 */
async function accessTokenOf(server: TestServer, person: TestPerson): Promise<string> {
  const body = { clientName: 'App', redirectUri: 'https://app.example' };
  const { clientId, clientSecret } = await person.call('POST oauth/clients', { body });
  const asked = await server.guest.send('GET oauth/authorize', { query: { client_id: clientId } });
  // Takes what follows the first equals sign, so it counts on the key being the only parameter of
  // the redirect.
  const requestKey = asked.headers.get('location')!.split('=')[1]!;
  const { redirectUri } = await person.call('POST oauth/authorize', { body: { requestKey } });
  const code = new URL(redirectUri).searchParams.get('code');
  const grant = { grant_type: 'authorization_code', code, client_id: clientId, client_secret: clientSecret };
  return (await (await server.guest.send('POST oauth/token', { body: grant })).json()).access_token;
}

test('only their own session opens the back office to staff', async () => {
  const server = await useTestServer();
  const [ann, boss, cyd] = [await server.register('Ann'), await server.register('Boss'), await server.register('Cyd')];
  appoint(server, boss);
  const { api_key } = await boss.call('PUT users/me/apikey');
  const others = {
    guest: server.guest,
    member: ann,
    key: createCaller(server.fetch, { 'voxnik-api-key': api_key! }),
    token: server.callerWith(await accessTokenOf(server, boss)),
  };
  // Copied before the refused calls and compared after them, to prove that a refusal also leaves
  // the users as they were.
  const before = server.context.db.all('SELECT * FROM users');
  // One object serves all routes, whichever of these ids their paths contain. The user id is Cyd's
  // real one, so a deletion that got through would show up in the users table.
  const params = Object.fromEntries(['userId', 'workspaceId', 'organizationId', 'backgroundId'].map(key => [key, 1]));
  params.userId = cyd.id;

  const outcomes = [];
  const forStaff = routes(server.context).filter(({ name }) => requests[name].permission === 'staff');
  for (const { name } of forStaff)
    for (const [who, caller] of Object.entries(others))
      outcomes.push(`${who} ${name}: ${await caller.outcome(name, { params })}`);
  // With four callers per route, more than 60 outcomes take at least 16 staff routes. Without this
  // check, an empty list of routes would pass the next one.
  expect(outcomes.length).toBeGreaterThan(60);
  // A member, the key and the token must end in A5, although the last two belong to Boss, who is
  // staff.
  const isRefused = /^(guest .* S2|\w+ .* A5)$/;
  expect(outcomes.filter(outcome => !isRefused.test(outcome))).toEqual([]);
  expect(server.context.db.all('SELECT * FROM users')).toEqual(before);

  expect(await boss.call('GET admin/summary')).toEqual({ users: 3 });
  // Boss keeps the same session, so losing the role has to take effect without a new login.
  runAdminCommand(server.context, ['staff', 'remove', boss.email]);
  expect(await boss.outcome('GET admin/summary')).toBe('A5');
});

test('staff free somebody from a lost authenticator, see none of their secrets, and delete accounts', async () => {
  const server = await useTestServer();
  const [ann, boss, cyd] = [await server.register('Ann'), await server.register('Boss'), await server.register('Cyd')];
  for (const person of [boss, cyd]) appoint(server, person);
  const { context } = server;
  // Written straight into the credentials, which spares the test the setup with an authenticator.
  // Cyd gets it too, so that her refusal further down can't come from having nothing to switch
  // off.
  for (const { id } of [ann, cyd])
    credentials(context).update(id, { isTwoFactorEnabled: true, sealedTwoFactorSecret: seal(context, 'secret') });
  await ann.call('PUT users/me/tokens', { body: { trello_token: 'secret' } });
  const { api_key } = await ann.call('PUT users/me/apikey');

  const find = (email: string) => boss.call('GET users/find-user-by-email', { query: { email } });
  const found = (await find(' ANN@example.com '))!;
  expect(found).toMatchObject({ id: ann.id, isTwoFactorAuthenticationEnabled: true, emails: [{ email: ann.email }] });
  // The word "secret" stands for both the authenticator's secret and the Trello token, so one
  // pattern notices either of them in plain text.
  expect(JSON.stringify(found)).not.toMatch(new RegExp(`secret|settings|${api_key}`));
  expect(await find('nobody@example.com')).toBeNull();

  const on = ({ id }: TestPerson) => ({ params: { userId: id } });
  const freed = await boss.call('DELETE users/:userId/twofactor/setup', on(ann));
  expect(freed).toMatchObject({ id: ann.id, isTwoFactorAuthenticationEnabled: false });
  // By the later time, Ann's open page learns of it.
  expect(freed.updated_at > found.updated_at).toBe(true);
  expect(server.mails().at(-1)).toMatchObject({
    to: expect.stringContaining(ann.email),
    subject: 'Two factor authentication is off',
  });

  // Cyd is staff as well, and staff can neither delete each other nor switch off each other's
  // second factor.
  for (const request of ['DELETE users/:userId/twofactor/setup', 'DELETE users/:userId'] as const)
    expect(await boss.outcome(request, on(cyd))).toBe('A5');
  const place = { organizationId: 1 };
  // An owner of an organization can't be deleted. The same call with a lower role follows, and
  // then the deletion works, so it was the role that stood in the way.
  change(context, { user: null, appType: 'todos' }, c => setRole(c, place, ann.id, 'organizationOwner'));
  expect(await boss.outcome('DELETE users/:userId', on(ann))).toBe('A5');
  change(context, { user: null, appType: 'todos' }, c => setRole(c, place, ann.id, 'organizationUser'));

  // Boss is a member of this list, so that its disappearance at the end comes from Ann's deletion
  // and not from a missing right.
  const shared = await ann.createList('Shared');
  await ann.share(shared, boss);
  await boss.call('DELETE users/:userId', on(ann));
  expect(
    users(context)
      .all()
      .map(user => user.id),
  ).toEqual([boss.id, cyd.id]);
  expect(await ann.outcome('GET users/me')).toBe('A1');
  expect(await boss.outcome('GET lists/:listAllId', { params: { listAllId: shared.id } })).toBe('C2');
});
