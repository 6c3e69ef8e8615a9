import { TOTP } from 'otpauth';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ProviderName } from '@/shared/constants/signInProviders';
import { emails } from '../accounts/users';
import { TestClock } from '../testing/TestClock';
import { testPassword, type TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { createBrowser } from './testing/createBrowser';
import { useOpenIdProvider } from './testing/useOpenIdProvider';

const failed = { errorCode: 'P1' };
const queryOf = (url: URL) => Object.fromEntries(url.searchParams);

async function start({ smtpUrl = null as string | null, tenant = '' } = {}) {
  const warnings = vi.spyOn(console, 'warn').mockImplementation(() => {});
  onTestFinished(() => warnings.mockRestore());
  const clock = new TestClock();
  const server = await useTestServer({ clock, smtpUrl });
  const origin = await server.listen();
  const people = {
    ann: { name: 'Ann Arbor', email: 'ann@example.com', email_verified: true },
    heir: { name: 'Later holder of the address', email: 'ann@example.com', email_verified: true },
    claimant: { email: 'ann@example.com', email_verified: false },
    shy: { name: 'No address' },
  };
  await useOpenIdProvider(server, people, { names: ['google', 'apple', 'microsoft'], tenant });

  /** As far as the address with which the provider sends the browser back. `tamper` changes the way there. */
  async function leave(
    subject: string,
    { provider = 'google' as ProviderName, query = '', tamper = (_: URL) => {} } = {},
  ) {
    const browser = createBrowser();
    const there = await browser.open(`${origin}/api/v1/auth/${provider}?${query}`, /\/auth$/);
    tamper(there);
    const callback = await browser.open(`${await browser.open(there)}?as=${subject}`, /callback$/);
    return { browser, callback };
  }

  async function signIn(...how: Parameters<typeof leave>) {
    const { browser, callback } = await leave(...how);
    return queryOf(await browser.open(callback));
  }

  const as = ({ token }: { token?: string }) => server.callerWith(token!);
  const verify = ({ user }: TestPerson) => emails(server.context).update(user.emails[0]!.id, { isVerified: true });
  return { server, clock, origin, people, leave, signIn, as, verify, warnings };
}

async function enableTwoFactor({ call }: Pick<TestPerson, 'call'>, clock: TestClock) {
  const { secret } = await call('GET users/me/twofactor/setup');
  const token = new TOTP({ secret }).generate({ timestamp: clock.now() });
  await call('PUT users/me/twofactor/setup', { body: { token } });
  return call('GET users/me/twofactor/backup');
}

test('a newcomer gets a whole account with what they were invited to, and is known by the subject from then on', async () => {
  const { server, origin, people, leave, signIn, as } = await start();
  const bob = await server.register('Bob');
  const params = { listAllId: (await bob.createList('Holidays')).id };
  await bob.call('POST lists/:listAllId/invites', { params, body: { email: 'ann@example.com' } });

  const redirectUrl = `${origin}/login?nextState=userToday`;
  const query = String(new URLSearchParams({ redirectUrl, language: 'de', nonce: 'mine' }));
  const { browser, callback } = await leave('ann', { query });
  const answer = queryOf(await browser.open(callback));
  expect(answer).toEqual({ nextState: 'userToday', nonce: 'mine', didRegister: 'true', token: expect.any(String) });
  expect([...browser.cookiesOf('127.0.0.1').keys()]).toEqual([]);
  const user = await as(answer).call('GET users/me');
  expect(user).toMatchObject({
    fullname: 'Ann Arbor',
    locale: 'de',
    emails: [{ email: 'ann@example.com', isVerified: true }],
    providers: [{ provider: 'google' }],
    appInstances: [{ appType: 'todos' }],
    isPasswordGenerated: true,
  });
  const folders = await as(answer).call('GET users/me/workspacesWithLists');
  expect(folders.flatMap(({ lists }) => lists.map(list => list.name)).sort()).toEqual(['Holidays', 'Inbox']);
  expect(
    await server.guest.outcome('POST auth/login', { body: { emailOrUsername: user.username, password: '' } }),
  ).toBe('A2');

  expect(await signIn('heir')).toEqual({ errorCode: 'P3' });
  people.ann.email = bob.email;
  const again = await signIn('ann');
  expect([again.didRegister, (await as(again).call('GET users/me')).id]).toEqual([undefined, user.id]);
  expect(await signIn('shy')).toEqual({ errorCode: 'P2' });
  expect(await signIn('')).toEqual(failed);
});

test.each([
  ['both have proved the address', {}, true],
  ['the issuer is one tenant', { tenant: '/contoso' }, true],
  ['the issuer serves any tenant', { tenant: '/common/v2.0' }, false],
  ['the provider does not vouch', { subject: 'claimant' }, false],
  ['ours is merely believed', { isVerified: false }, false],
  ['two-factor is on', { hasTwoFactor: true }, false],
])('joining the account with the same address when %s', async (_, given, joins) => {
  const { tenant, subject, isVerified, hasTwoFactor } = {
    tenant: '',
    subject: 'ann',
    isVerified: true,
    hasTwoFactor: false,
    ...given,
  };
  const { server, clock, signIn, as, verify } = await start({ tenant });
  const ann = await server.register('Ann');
  if (isVerified) verify(ann);
  if (hasTwoFactor) await enableTwoFactor(ann, clock);

  const answer = await signIn(subject, { provider: 'microsoft' });
  expect(answer).toEqual(joins ? { token: expect.any(String) } : { errorCode: 'P3' });
  expect((await ann.call('GET users/me')).providers).toHaveLength(joins ? 1 : 0);
  if (joins) expect(await as(answer).call('GET users/me')).toMatchObject({ id: ann.id, isPasswordGenerated: false });
});

test('an answer counts once, in time, in the browser that asked, and only with its own state, code and nonce', async () => {
  const { clock, leave, signIn, warnings } = await start();
  const [victim, thief] = [await leave('ann'), await leave('claimant')];
  const changed = (url: URL, from: string | RegExp, to: string) => url.href.replace(from, to);
  const code = victim.callback.searchParams.get('code')!;
  const forger = createBrowser();
  forger.cookiesOf('127.0.0.1').set('sign_in_attempt', 'AAAA');

  for (const [browser, address] of [
    [createBrowser(), victim.callback],
    [forger, victim.callback],
    [thief.browser, victim.callback],
    [victim.browser, thief.callback],
    [victim.browser, changed(victim.callback, /state=\w+/, '')],
    [victim.browser, changed(victim.callback, 'google', 'apple')],
    // The stolen code with the thief's own state.
    [thief.browser, changed(thief.callback, /code=[\w-]+/, `code=${code}`)],
  ] as const)
    expect(queryOf(await browser.open(address)), String(address)).toEqual(failed);
  expect(await signIn('ann', { tamper: url => url.searchParams.set('nonce', 'another') })).toEqual(failed);

  expect(queryOf(await victim.browser.open(victim.callback))).toHaveProperty('token');
  expect(queryOf(await victim.browser.open(victim.callback))).toEqual(failed);
  const slow = await leave('ann');
  clock.advance(16 * 60_000);
  expect(queryOf(await slow.browser.open(slow.callback))).toEqual(failed);
  expect(JSON.stringify(warnings.mock.calls)).not.toContain(code);
});

test('an answer posted as a form leads on to the callback, with the name that stands beside the code', async () => {
  const { leave, as } = await start();
  const { browser, callback } = await leave('claimant', { provider: 'apple' });
  const body = new URLSearchParams({ ...queryOf(callback), user: '{"name":{"firstName":"Cy","lastName":"Dee"}}' });
  const { headers } = await fetch(callback.origin + callback.pathname, { method: 'POST', body, redirect: 'manual' });
  const answer = queryOf(await browser.open(headers.get('location')!));
  expect((await as(answer).call('GET users/me')).fullname).toBe('Cy Dee');
});

test('only what is set up begins, from the public host, and never towards a foreign address', async () => {
  const { server, origin } = await start();
  expect((await server.guest.call('GET setup')).signInProviders).toEqual(['google', 'apple', 'microsoft']);
  const begin = (provider: string, query = {}) =>
    server.guest.outcome('GET auth/:provider', { params: { provider }, query });
  expect([await begin('trello'), await begin('constructor')]).toEqual(['page 404', 'page 404']);
  expect(await begin('google', { redirectUrl: 'https://evil.example/login' })).toBe('page 400');

  const { headers } = await server.fetch('http://base.localhost/api/v1/auth/google?nonce=mine');
  expect([headers.get('location'), headers.get('set-cookie')]).toEqual([
    `${origin}/api/v1/auth/google?nonce=mine&moved=true`,
    null,
  ]);
});

test('the provider does not stand in for the second factor', async () => {
  const { server, clock, signIn, as } = await start();
  const [first, second] = await enableTwoFactor(as(await signIn('ann')), clock);
  const finish = (ticket: unknown, token?: string) =>
    server.guest.outcome('POST auth/second-factor', { body: { ticket, token } });

  const { ticket: stale } = await signIn('ann');
  clock.advance(11 * 60_000);
  expect(await finish(stale, first)).toBe('P1');

  const { ticket, ...rest } = await signIn('ann');
  expect(rest).toEqual({ errorCode: '2FA3' });
  expect(await as({ token: ticket }).outcome('GET users/me')).toBe('A1');
  expect([await finish(ticket), await finish(ticket, '000000'), await finish('other', first)]).toEqual([
    '2FA3',
    '2FA2',
    'P1',
  ]);
  const session = await server.guest.call('POST auth/second-factor', { body: { ticket: ticket!, token: first } });
  expect(await as(session).outcome('GET users/me')).toBe('ok');
  expect(await finish(ticket, second)).toBe('P1');
});

test('where mail is sent, an address that nobody vouched for must be confirmed first', async () => {
  const { server, signIn } = await start({ smtpUrl: 'smtp://127.0.0.1:1' });
  expect(await signIn('claimant')).toEqual({ errorCode: 'P4', didRegister: 'true' });
  for (let more = 0; more < 4; more++) expect(await signIn('claimant')).toEqual({ errorCode: 'P4' });
  expect(server.context.db.column("SELECT count(*) FROM mailLinks WHERE purpose = 'verification'")).toEqual([3]);
});

test.each([
  ['claimant', 0],
  ['ann', 1],
])("a reset by the address's owner leaves the link of %s: %i", async (subject, left) => {
  const { server, signIn, as } = await start();
  await signIn(subject);
  await server.guest.call('POST auth/passwordreset/init', { body: { email: 'ann@example.com' } });
  const [userShortId = '', hash = ''] = server.mails().at(-1)!.link.split('/').slice(-2);
  const body = { userShortId, hash, newPassword: testPassword, newPasswordConfirmation: testPassword };
  await server.guest.call('PUT auth/passwordreset/finish', { body });

  const answer = await signIn(subject);
  if (left) expect(await as(answer).call('GET users/me')).toMatchObject({ isPasswordGenerated: false });
  else expect(answer).toEqual({ errorCode: 'P3' });
});

test("the last way in cannot be removed, nor anybody else's; the first password needs no old one, the next does", async () => {
  const { server, signIn, as } = await start();
  const ann = as(await signIn('ann'));
  const unlink = { params: { providerUUID: (await ann.call('GET users/me')).providers[0]!.uuid } };
  const route = 'DELETE users/me/providers/:providerUUID';
  expect([await ann.outcome(route, unlink), await (await server.register('Bob')).outcome(route, unlink)]).toEqual([
    'C1',
    'C2',
  ]);

  const body = { oldPassword: null, newPassword: testPassword, newPasswordConfirmation: testPassword };
  const withPassword = as(await ann.call('PUT users/me/changePassword', { body }));
  expect(await withPassword.outcome('PUT users/me/changePassword', { body })).toBe('A3');
  expect(await withPassword.outcome('DELETE users/me', { body: { password: '' } })).toBe('A3');
  expect(await withPassword.call(route, unlink)).toMatchObject({ providers: [], isPasswordGenerated: false });
});

test('an account without a password can be deleted, and its link goes with it', async () => {
  const { signIn, as } = await start();
  await as(await signIn('ann')).call('DELETE users/me', { body: { password: '' } });
  expect(await signIn('ann')).toHaveProperty('didRegister', 'true');
});
