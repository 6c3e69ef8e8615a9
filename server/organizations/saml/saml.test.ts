/*
 * Runs single sign-on end to end, from the start address through a test identity provider back to
 * the app. firm() builds a fresh server for each test, with an organization founded by Ann and its
 * provider. Its helpers cover the stretches of the way: leave() goes as far as the provider,
 * post() delivers an answer, and signIn() joins them and returns the query on which the browser
 * ends. That query holds a token on success and an errorCode on refusal.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { credentials } from '../../accounts/credentials';
import { users } from '../../accounts/users';
import { change } from '../../core/change';
import { createBrowser } from '../../outsideSignIn/testing/createBrowser';
import { useTestServer } from '../../testing/useTestServer';
import { setActive } from '../membership';
import { found, hire } from '../testing/found';
import { useIdentityProvider } from '../testing/useIdentityProvider';

const queryOf = (url: URL) => Object.fromEntries(url.searchParams);
const session = { nonce: 'mine', token: expect.any(String) };
/**
 * The nonce comes back on this failure too, because the browser's own attempt was found again.
 */
const failed = { nonce: 'mine', errorCode: 'P1' };

async function firm(options?: { signsWhole: boolean }) {
  // Keeps warnings out of the test output, yet records them so that a test can look at what was
  // logged.
  const warnings = vi.spyOn(console, 'warn').mockImplementation(() => {});
  onTestFinished(() => warnings.mockRestore());
  const server = await useTestServer();
  const origin = await server.listen();
  const ann = await server.register('Ann');
  const params = found(server, ann);
  const provider = await useIdentityProvider(server, ann, params, options);
  const startUrl = `${origin}/api/v1/auth/saml/organizations/${params.organizationId}`;

  /** As far as the identity provider. */
  async function leave() {
    const browser = createBrowser();
    return { browser, asked: await browser.open(`${startUrl}?nonce=mine`, /sign-in$/) };
  }

  /** Posts the answer as the identity provider's page makes the browser do, which sends no cookie along. */
  async function post({ acsUrl, form }: Awaited<ReturnType<typeof provider.answer>>): Promise<string> {
    // The redirect is not followed here, so that a test can choose which browser opens the
    // location.
    const response = await fetch(acsUrl, { method: 'POST', body: new URLSearchParams(form), redirect: 'manual' });
    return response.headers.get('location')!;
  }

  // The whole way in one browser; untrue is handed to the provider to falsify parts of its answer.
  async function signIn(email: string, untrue?: Record<string, string>) {
    const { browser, asked } = await leave();
    return queryOf(await browser.open(await post(await provider.answer(asked, email, untrue))));
  }

  const set = (body: object) => ann.call('PUT organizations/:organizationId/saml', { params, body });
  return { server, origin, ann, params, provider, startUrl, leave, post, signIn, set, warnings };
}

test.each([{ signsWhole: false }, { signsWhole: true }])(
  'with passwords off, members sign in at their identity provider, and newcomers only where it may add them (%o)',
  async options => {
    const { server, ann, params, startUrl, signIn, set } = await firm(options);
    const bob = await hire(server, ann, params, 'Bob');
    await ann.call('PUT organizations/:organizationId/permissions', {
      params,
      body: { canUsersLoginWithPassword: false },
    });
    // Gives 'ok' or the refusal's code instead of throwing, so that expected refusals can be
    // compared as values.
    const lookUp = (emailOrUsername: string) => server.guest.outcome('GET auth/saml', { query: { emailOrUsername } });

    expect(await server.guest.call('GET auth/saml', { query: { emailOrUsername: bob.user.username } })).toEqual([
      { samlUrl: startUrl },
    ]);
    const answer = await signIn(bob.email);
    expect(answer).toEqual(session);
    // The token has to belong to Bob himself, not merely be present.
    expect((await server.callerWith(answer.token!).call('GET users/me')).id).toBe(bob.id);

    const cy = 'cy@firm.example';
    // Nobody knows Cy yet and samlProvisionUsers is off, so the lookup finds no organization and
    // the sign-in itself is refused too.
    expect([await lookUp(cy), await signIn(cy)]).toEqual(['C2', { nonce: 'mine', errorCode: 'P5' }]);
    const dee = 'dee@firm.example';
    // Dee is added by hand, so she may sign in without provisioning. Her account is opened only
    // then, hence didRegister.
    await ann.call('POST organizations/:organizationId/users', { params, body: { name: 'Dee', email: dee } });
    expect(server.mails().at(-1)).toMatchObject({
      to: dee,
      link: `/login/sso?organizationId=${params.organizationId}`,
    });
    expect(await signIn(dee)).toEqual({ ...session, didRegister: 'true' });
    await set({ samlProvisionUsers: true });
    expect([await lookUp(cy), await lookUp('cy@elsewhere.example')]).toEqual(['ok', 'C2']);
    const joined = await signIn(cy);
    expect(joined).toEqual({ ...session, didRegister: 'true' });
    expect(await server.callerWith(joined.token!).call('GET users/me')).toMatchObject({
      fullname: 'cy',
      emails: [{ email: cy, isVerified: true }],
      isPasswordGenerated: true,
    });
    // The second time the account exists already, so didRegister is gone.
    expect(await signIn(cy)).toEqual(session);
    const { users: members } = await ann.call('GET organizations/:organizationId/users', { params });
    // Only cy was created by the sign-in and counts as provisioned; Dee signed in the same way but
    // had been added by hand.
    expect(members.map(member => [member.fullname, member.provisioned])).toEqual([
      ['Ann', false],
      ['Bob', false],
      ['Dee', false],
      ['cy', true],
    ]);
    // An empty name is a missing parameter, one with blanks is neither address nor username, and
    // Ann, as the owner, may not come in this way.
    expect([await lookUp(''), await lookUp('b o b'), await lookUp(ann.email)]).toEqual(['C5', 'C8', 'A5']);
  },
);

test('the identity provider speaks for nobody but members, and never for the owner or staff', async () => {
  const { server, ann, params, signIn, set } = await firm();
  await set({ samlProvisionUsers: true });
  const [bob, staff] = [await hire(server, ann, params, 'Bob'), await hire(server, ann, params, 'Staff')];
  const stranger = await server.register('Stranger');
  const squatter = await server.guest.call('POST auth/register', {
    body: { fullname: 'Eve', email: 'boss@firm.example', password: 'green4apples' },
  });
  const freelancer = 'cy@elsewhere.example';
  await ann.call('POST organizations/:organizationId/users', { params, body: { name: 'Cy', email: freelancer } });
  // Done directly on the tables: Staff becomes protected as a super admin, and Bob stays a member
  // but an inactive one.
  change(server.context, { user: null, appType: 'todos' }, c => {
    users(c).update(staff.id, { isSuperAdmin: true });
    setActive(c, bob.id, false);
  });

  const addresses = [
    ann.email,
    staff.email,
    bob.email,
    stranger.email,
    'new@elsewhere.example',
    freelancer,
    'nonsense',
  ];
  const outcomes = [];
  // The squatter registered an address in the firm's own domain without belonging to the
  // organization, which must not let the provider take over that account.
  for (const address of [...addresses, squatter.emails[0]!.email]) outcomes.push((await signIn(address)).errorCode);
  // In order: Ann, Staff and Bob are refused as owner, super admin and inactive; the stranger's
  // address is in use; the new one is outside the domains; Cy's is unconfirmed; "nonsense" is no
  // address; and the squatter's is in use again.
  expect(outcomes).toEqual(['P5', 'P5', 'P5', 'P3', 'P5', 'P4', 'C1', 'P3']);

  // The link begins with a slash, so splitting gives an empty piece and the page's name before the
  // two wanted parts.
  const [, , userShortId = '', hash = ''] = server
    .mails()
    .findLast(mail => mail.to === freelancer)!
    .link.split('/');
  // Accepting the invitation from the mail confirms the address, after which the same sign-in that
  // gave P4 succeeds.
  await server.guest.call('POST organization-invites/confirm', { body: { hash, userShortId, password: 'blue6pears' } });
  expect(await signIn(freelancer)).toEqual(session);
});

test('an answer counts once, in the browser that asked, and only when it is signed, timely and meant for us', async () => {
  const { server, ann, params, provider, leave, post, signIn, warnings } = await firm();
  const { email } = await hire(server, ann, params, 'Bob');
  // Ten minutes is well beyond the one minute of clock skew that the server accepts.
  const past = new Date(Date.now() - 10 * 60_000).toISOString();
  // Each entry falsifies a single field, so a failure shows which check has gone.
  const untruths: Record<string, string>[] = [
    { Audience: 'https://other.example' },
    { Issuer: 'https://other.example' },
    { ConditionsNotOnOrAfter: past },
    { InResponseTo: '_of-nobody' },
    { InResponseTo: '' },
  ];
  for (const untrue of untruths) expect(await signIn(email, untrue), JSON.stringify(untrue)).toEqual(failed);

  // One value has 65 characters, so 1500 make 97,500, or 130,000 once in base64. That is large but
  // below the 200,000 the route accepts.
  const groups = '<saml:AttributeValue>Everybody in the house</saml:AttributeValue>'.repeat(1500);
  const AttributeStatement = `<saml:AttributeStatement><saml:Attribute Name="groups">${groups}</saml:Attribute></saml:AttributeStatement>`;
  expect(await signIn(email, { AttributeStatement })).toEqual(session);

  // Both browsers have begun an attempt of their own, so the thief fails for having the wrong one,
  // not for having none.
  const [victim, thief] = [await leave(), await leave()];
  const answer = await provider.answer(victim.asked, email);
  const xml = Buffer.from(answer.form.SAMLResponse, 'base64').toString();
  // The address is exchanged after signing, so the signature no longer fits the content.
  const forged = Buffer.from(xml.replaceAll(email, ann.email)).toString('base64');
  // The s flag lets the pattern run across line breaks, so the signature goes even if it is spread
  // over several lines.
  const unsigned = Buffer.from(xml.replace(/<ds:Signature.*<\/ds:Signature>/s, '')).toString('base64');
  for (const SAMLResponse of [forged, unsigned, 'nonsense', ''])
    expect(await post({ ...answer, form: { SAMLResponse, RelayState: '' } })).toMatch(/error=P1/);

  // The genuine answer is still accepted after the forgeries, since posting stores nothing and
  // uses nothing up.
  const callback = await post(answer);
  // The order matters: the thief's try must not spoil the victim's, and the victim's success ends
  // the attempt, so opening the same address again fails.
  expect(queryOf(await thief.browser.open(callback))).toEqual({ errorCode: 'P1' });
  expect(queryOf(await victim.browser.open(callback))).toEqual(session);
  expect(queryOf(await victim.browser.open(callback))).toEqual({ errorCode: 'P1' });
  // The posted answer is a proof of identity and must not end up in the log.
  expect(JSON.stringify(warnings.mock.calls)).not.toContain(answer.form.SAMLResponse);
});

test('a second factor is still asked for, and a shortcut leads to the page that begins a sign-in', async () => {
  const { server, origin, ann, params, startUrl, signIn } = await firm();
  const bob = await hire(server, ann, params, 'Bob');
  change(server.context, { user: null, appType: 'todos' }, c =>
    credentials(c).update(bob.id, { isTwoFactorEnabled: true }),
  );
  // The provider replaces the password only: Bob gets a ticket for the second step and no token
  // yet.
  expect(await signIn(bob.email)).toEqual({ nonce: 'mine', errorCode: '2FA3', ticket: expect.any(String) });
  // Opened without a nonce, as from a bookmark, the start address leads to the login page instead
  // of the provider.
  expect(String(await createBrowser().open(startUrl))).toBe(
    `${origin}/login/sso?organizationId=${params.organizationId}`,
  );
});

test('its addresses come from the settings, and it cannot be switched on unreadable or off as the last way in', async () => {
  const { server, ann, params, provider, set } = await firm();
  // The request names another host on purpose; the addresses in the metadata must follow publicUrl
  // and not that header.
  server.settings.publicUrl = 'https://todo.firm.example';
  const path = `/api/v1/organizations/${params.organizationId}/saml/metadata`;
  const metadata = await (await server.fetch(path, { headers: { host: 'evil.example' } })).text();
  expect(metadata.match(/https:\/\/[^"]+/g)).toEqual([
    `https://firm.example${path}`,
    `https://todo.firm.example/api/v1/auth/saml/organizations/${params.organizationId}/acs`,
  ]);

  const outcome = (body: object) => ann.outcome('PUT organizations/:organizationId/saml', { params, body });
  // The blank and the line break around the entity id are meant to be trimmed, as the reply to
  // set() shows below.
  const setup = { samlIsEnabled: true, samlLoginUrl: provider.loginUrl, samlEntityId: ` ${provider.entityId}\n` };
  // Allowed here because members can still use their passwords.
  expect(await outcome({ samlIsEnabled: false })).toBe('ok');
  for (const wrong of [{ samlCertificate: 'x' }, { samlLoginUrl: 'httpx://a' }, { samlEntityId: ' ' }])
    expect(await outcome({ ...setup, ...wrong }), JSON.stringify(wrong)).toBe('C1');
  // Drops the BEGIN and END lines, as the certificate is also accepted as bare base64.
  const bare = provider.certificate.replaceAll(/-----.*-----/g, '');
  expect(await set({ ...setup, samlCertificate: bare })).toMatchObject({ samlEntityId: provider.entityId });
  await ann.call('PUT organizations/:organizationId/permissions', {
    params,
    body: { canUsersLoginWithPassword: false },
  });
  // With passwords off, single sign-on is the members' only way in, so the same request that
  // passed above is refused.
  expect(await outcome({ samlIsEnabled: false })).toBe('C1');
});
