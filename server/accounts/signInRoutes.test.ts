/*
 * Tests the ways into an account and out of it: registering, signing in, mailed links, passwords,
 * second factors and devices. Requests go to a real test server, and links are taken from the
 * mails that it holds back when no mail host is set. A TestClock moves time forward where
 * sessions, links or codes must run out. Refusals are compared by their short codes.
 */
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { TOTP } from 'otpauth';
import { expect, onTestFinished, test } from 'vitest';
import { testPassword, type TestServer } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

const day = 24 * 3_600_000;
const newPassword = { newPassword: 'red7cherries', newPasswordConfirmation: 'red7cherries' };

/**
 * Signs in as a guest, so no earlier session can help, and returns only the outcome's code. The
 * token is that of the second factor.
 */
const login = (server: TestServer, emailOrUsername: string, password = testPassword, token?: string) =>
  server.guest.outcome('POST auth/login', { body: { emailOrUsername, password, token } });

/**
 * Takes the link apart into what the verify route expects. It reads the latest mail only, so it
 * must be called before another one is sent.
 */
function lastVerification(server: TestServer) {
  const [, , , emailAllId = '', timestamp = '', hash = ''] = server.mails().at(-1)!.link.split(/[/?]/);
  return { params: { emailAllId }, body: { timestamp, hash } };
}

test.each([
  [{ password: 'short1' }, 'A3'],
  [{ password: 'onlyletters' }, 'A3'],
  [{ password: 'with a blank 1' }, 'A3'],
  [{ password: 'Password123' }, 'A8'],
  [{ fullname: ' ' }, 'C1'],
  [{ email: 'bob@example.com\nBcc: eve@example.com' }, 'C1'],
  [{ email: 'ANN@example.com' }, 'C14'],
  [{ passedUrlParams: { hash: 'guessed' } }, 'E2'],
  [{ fullname: "Ann'); DROP TABLE users; --" }, 'ok'],
  [{ fullname: 'Ann' }, 'ok'],
])('registering with %j gives %s', async (differences, outcome) => {
  const server = await useTestServer();
  await server.register('Ann');
  const body = { fullname: 'Bob', email: 'bob@example.com', password: testPassword, ...differences };
  expect(await server.guest.outcome('POST auth/register', { body })).toBe(outcome);
});

test('a session begins with address or user name, lasts while it is used, and ends with its cookie', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock, publicUrl: 'https://todo.example.com' });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  // An unknown name and a wrong password give the same code, so the answer does not tell whether
  // an account exists.
  expect([await login(server, 'nobody'), await login(server, ann.email, 'wrong')]).toEqual(['A2', 'A2']);
  const response = await server.guest.send('POST auth/login', {
    body: { emailOrUsername: ann.user.username.toUpperCase(), password: testPassword },
  });
  const { token } = await response.json();
  expect(response.headers.get('set-cookie')).toContain(`access_token=${token};`);

  // Logging out empties the cookie as well as ending the session, which the next request checks
  // with the token itself.
  expect((await server.callerWith(token).send('POST auth/logout')).headers.get('set-cookie')).toContain(
    'access_token=;',
  );
  expect(await server.callerWith(token).outcome('GET users/me')).toBe('A1');
  // A session lasts 180 days from its last use. Ann's request on day 100 moves her end to day 280,
  // so on day 200 she is still signed in, while Bob's unused session ended on day 180.
  clock.advance(100 * day);
  await ann.call('GET users/me');
  clock.advance(100 * day);
  expect([await ann.outcome('GET users/me'), await bob.outcome('GET users/me')]).toEqual(['ok', 'A1']);
});

test("the registration's link signs in, once; a further address's link never does", async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const first = lastVerification(server);
  // A wrong hash does not use up the link: the right one works directly afterwards.
  expect(await server.guest.outcome('PUT emails/:emailAllId/verify', { ...first, body: { hash: 'x' } })).toBe('E2');
  const { token } = await server.guest.call('PUT emails/:emailAllId/verify', first);
  expect(await server.callerWith(token!).call('GET users/me')).toMatchObject({ emails: [{ isVerified: true }] });
  // The second use gets a code of its own, different from that of a wrong hash.
  expect(await server.guest.outcome('PUT emails/:emailAllId/verify', first)).toBe('E3');

  // Gives Ann a key, so that the null further down means that it was withheld and not that there
  // is none.
  await ann.call('PUT users/me/apikey');
  await ann.call('POST users/me/emails', { body: { email: 'work@example.com' } });
  const second = lastVerification(server);
  // Until it is verified, the further address neither signs in nor can become the primary one.
  expect(await login(server, 'work@example.com')).toBe('A2');
  expect(await ann.outcome('PUT emails/:emailAllId/setToPrimary', second)).toBe('C1');
  // The guest gets the user without the key, and the comparison of the whole answer would fail if
  // a session's token came with it.
  expect(await server.guest.call('PUT emails/:emailAllId/verify', second)).toEqual({
    user: expect.objectContaining({ api_key: null }),
  });
  await ann.call('PUT emails/:emailAllId/setToPrimary', { params: second.params });
  // The primary address cannot be deleted. The first one can, now that it no longer is the
  // primary, and from then on it does not sign in.
  expect(await ann.outcome('DELETE emails/:emailAllId', { params: second.params })).toBe('C1');
  await ann.call('DELETE emails/:emailAllId', { params: first.params });
  expect([await login(server, ann.email), await login(server, 'work@example.com')]).toEqual(['A2', 'ok']);
});

test('with a mail host the link goes there, and signing in waits for it', async () => {
  let received = '';
  // Plays just enough of a mail host to receive one mail. It answers each command with 250, but
  // DATA with 354, and then stays silent until the line with a single dot that ends the mail.
  const host = createServer(socket => {
    let isInMail = false;
    socket.write('220 ready\r\n');
    socket.on('data', data => {
      received += data;
      if (isInMail && !received.endsWith('\r\n.\r\n')) return;
      // True only directly after the DATA command. Once the closing dot has come, the text no
      // longer ends so, and the host is back to answering commands.
      isInMail = received.endsWith('DATA\r\n');
      socket.write(isInMail ? '354 go on\r\n' : '250 ok\r\n');
    });
  }).listen(0, '127.0.0.1');
  onTestFinished(() => void host.close());
  await once(host, 'listening');
  const smtpUrl = `smtp://127.0.0.1:${(host.address() as AddressInfo).port}`;
  const server = await useTestServer({ smtpUrl, publicUrl: 'https://todo.example.com' });

  await server.guest.call('POST auth/register', {
    body: { fullname: '<b>Ann</b>', email: 'ann@example.com', password: testPassword },
    headers: { host: 'evil.example' },
  });
  // Polls, because the answer to the registration need not wait for the mail to be delivered.
  await expect.poll(() => received).toContain('\r\n.\r\n');
  // Joins the lines that the mail's encoding has broken with an equals sign, which could otherwise
  // split the link.
  const mail = received.replaceAll('=\r\n', '');
  // The link is built from the configured public address and not from the host header of the
  // request, which named another one.
  expect(mail).toContain('https://todo.example.com/emails/verify/');
  expect(mail).toContain('<p>Hi &lt;b&gt;Ann');
  // The address is not yet verified, so signing in is refused, and no mail was held back by the
  // server itself.
  expect([await login(server, 'ann@example.com'), server.mails()]).toEqual(['A5', []]);
});

test('a reset link works once and not for long, and ends every other way in', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  // Requests a link and returns a function that uses it, so that one link can be tried later or
  // twice.
  async function askForLink() {
    await server.guest.call('POST auth/passwordreset/init', { body: { email: ann.email } });
    const [, , , userShortId, hash] = server.mails().at(-1)!.link.split('/');
    return () => server.guest.outcome('PUT auth/passwordreset/finish', { body: { userShortId, hash, ...newPassword } });
  }
  expect((await server.guest.send('POST auth/passwordreset/init', { body: { email: 'x@example.com' } })).status).toBe(
    404,
  );
  // A day later this link has expired, which gives another code than one already used.
  const stale = await askForLink();
  clock.advance(day);
  expect(await stale()).toBe('E1');
  // The key and the further address's link are obtained before the reset, to show below that
  // neither outlives it.
  const headers = { 'voxnik-api-key': (await ann.call('PUT users/me/apikey')).api_key! };
  await ann.call('POST users/me/emails', { body: { email: 'thief@example.com' } });
  const addedAddress = lastVerification(server);
  const fresh = await askForLink();
  expect([await fresh(), await fresh()]).toEqual(['ok', 'E2']);

  expect(await ann.outcome('GET users/me')).toBe('A1');
  expect(await server.guest.outcome('GET users/me', { headers })).toBe('A6');
  // The link was valid and unused; the reset has deleted it, as it does with all links to
  // addresses other than the primary.
  expect(await server.guest.outcome('PUT emails/:emailAllId/verify', addedAddress)).toBe('E2');
  expect([await login(server, ann.email), await login(server, ann.email, newPassword.newPassword)]).toEqual([
    'A2',
    'ok',
  ]);
});

test('a new password needs the old one, and leaves only the new session', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  // Being signed in is not enough: null is accepted only for an account without a password.
  expect(await ann.outcome('PUT users/me/changePassword', { body: { oldPassword: null, ...newPassword } })).toBe('A3');
  const { token } = await ann.call('PUT users/me/changePassword', {
    body: { oldPassword: testPassword, ...newPassword },
  });

  // The session that asked for the change ends too, and its caller has to go on with the token
  // from the answer.
  expect([await ann.outcome('GET users/me'), await server.callerWith(token).outcome('GET users/me')]).toEqual([
    'A1',
    'ok',
  ]);
  expect(server.mails().at(-1)).toMatchObject({ to: ann.email, subject: 'Your password has changed' });
});

test('every second factor works once, and no secret is stored or exported in the clear', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const { secret } = await ann.call('GET users/me/twofactor/setup');
  const code = () => new TOTP({ secret }).generate({ timestamp: clock.now() });
  await ann.call('PUT users/me/twofactor/setup', { body: { token: code() } });
  // Once the second factor is on, its secret cannot be fetched again.
  expect(await ann.outcome('GET users/me/twofactor/setup')).toBe('C1');
  // Asking again makes new backup codes and voids the earlier ones, so the first of these must
  // fail below.
  const [outdated] = await ann.call('GET users/me/twofactor/backup');
  const [backup, unused] = await ann.call('GET users/me/twofactor/backup');
  // The code of this time step was spent on the setup. After 30 seconds the next one is due.
  clock.advance(30_000);

  const outcomes = [];
  // The attempts run one after the other, since each depends on what is already used. The clock
  // stands still meanwhile, so both calls of code give the same digits, of which only the first
  // are accepted.
  for (const token of [undefined, outdated, code(), code(), backup, backup])
    outcomes.push(await login(server, ann.email, testPassword, token));
  expect(outcomes).toEqual(['2FA3', '2FA2', 'ok', '2FA2', 'ok', '2FA2']);

  await ann.call('PUT users/me/tokens', { body: { asana_token: 'foreign-token' } });
  // The header marks this as a save, so whatever the server keeps of the request and its answer is
  // searched below too.
  await ann.send('PUT users/me/apikey', { headers: { 'voxnik-save': 'phone 1' } });
  const { api_key } = await ann.call('GET users/me');
  const { db } = server.context;
  // Read from the schema, so a table added later is searched without a change here.
  const tables = db.column<string>("SELECT name FROM sqlite_schema WHERE type = 'table'");
  const stored = JSON.stringify([
    tables.map(name => db.all(`SELECT * FROM ${name}`)),
    await ann.call('GET users/me/personal-data'),
  ]);
  // The spent backup code is not in this list, but an unused one is, because the server must still
  // be able to recognise it.
  for (const hidden of [
    testPassword,
    ann.token,
    secret,
    unused,
    api_key,
    'foreign-token',
    lastVerification(server).body.hash,
  ])
    expect(stored).not.toContain(hidden);
});

test('a phone belongs to whoever registered it last, until they sign out on it', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const body = { deviceToken: 'the phone', operatingSystem: 'iOS' } as const;
  const owners = () => server.context.db.column('SELECT userId FROM devices');
  // Ann registers the phone twice, which must not add a second row, and then Bob takes it over.
  for (const person of [ann, ann, bob]) await person.call('POST users/me/devices', { body });
  expect(owners()).toEqual([bob.id]);
  // The device is named in the body of the logout, which removes its row.
  await bob.call('POST auth/logout', { body });
  expect(owners()).toEqual([]);
});
