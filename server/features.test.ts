/*
 * Checks that the routes match the table of requests, that reading goes on while the database
 * refuses writes, and that requests withstand foreign ids and nonsense. All tests share one server
 * and two accounts made before them. The stranger is furnished with the word Secret, so that word
 * in an answer gives a leak away.
 */
import { get, set } from 'es-toolkit/compat';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { type RequestName, requests } from '@/shared/requests/requests';
import { newUuid } from '@/shared/uuid';
import { routes } from './http/route';
import { type Example, exampleOf } from './testing/exampleRequests';
import { type FurnishedAccount, furnishedAccount } from './testing/furnishedAccount';
import { startTestServer, type TestServer } from './testing/startTestServer';

const served = Object.keys(requests) as RequestName[];

/**
 * These need a mail's link, a second factor, a picture, an old mind map, a code, a provider or staff, and have tests of
 * their own.
 */
const needMore =
  /:provider|connections|asana|mstodo|import\/trello|oembed|second-factor|take-over|passwordreset\/finish|\/verify$|setToPrimary|twofactor|^POST files$|nodewisp|oauth\/token|organization-(invites|acquisition)|auth\/(invitations|saml)/;
/**
 * Two levels give {"AND":{"AND":{}}}. Great depth tries code that calls itself once for each
 * level.
 */
const nested = (depth: number): unknown => JSON.parse(`${'{"AND":'.repeat(depth)}{}${'}'.repeat(depth)}`);
/**
 * Each breaks a different assumption: 'constructor' is inherited by every plain object, the date
 * is the last that a JavaScript Date can hold, and the last text has a quote and a zero character.
 */
const nonsenseTexts = ['-1', 'constructor', '+275760-09-13', "' OR 1 --\0"];
/**
 * Turning { toString: 0 } into a string throws, and 1e308 becomes Infinity when multiplied by ten.
 */
const nonsense = [...nonsenseTexts.slice(1), null, true, 1e308, [null], { toString: 0 }, nested(1500)];
/**
 * Sent after each request: they fail if it has stored nonsense, and show if it has taken something from the stranger.
 */
const afterwards = [
  'POST lists/:listAllId/entries',
  'GET lists/:listAllId/export',
  'GET users/me/personal-data',
] as const;

let server: TestServer;
let stranger: FurnishedAccount;
/** One account for all requests that only read. */
let reading: FurnishedAccount;

const newAccount = async (word: string, hasOrganization: boolean) =>
  furnishedAccount(server, word, await server.register(newUuid()), hasOrganization);

beforeAll(async () => {
  // Boards log a warning for each unknown kind of sum.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  server = await startTestServer({ inboundMail: { domain: 'mail.example', port: 0 } });
  [stranger, reading] = [await newAccount('Secret', true), await newAccount('Mine', true)];
}, 60_000);
afterAll(() => server.stop());

/** The way to every value within, at any depth. */
const pathsIn = (value: unknown, path: string[] = []): string[][] =>
  Object.entries(typeof value === 'object' ? (value ?? {}) : {}).flatMap(([key, inner]) => [
    [...path, key],
    ...pathsIn(inner, [...path, key]),
  ]);

/**
 * set changes the object it is given, so each change is made to a copy and the example stays whole
 * for the next path.
 */
const changed = (example: Example, path: string[], value: unknown) => set(structuredClone(example), path, value);

test('every request of the table is served', () => {
  expect(
    routes(server.context)
      .map(route => route.name)
      .sort(),
  ).toEqual(served.toSorted());
});

test('whoever only reads is answered while the disk takes nothing', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { db } = server.context;
  // SQLite now refuses every statement that would change the database.
  db.exec('PRAGMA query_only = ON');
  db.beforeOtherWrites(() => db.run('DELETE FROM clock WHERE false'));
  // Later tests write to the same server, so this has to be undone even when the expectation
  // fails.
  onTestFinished(() => db.exec('PRAGMA query_only = OFF'));
  // These answer with something new.
  const makers = ['GET users/me/twofactor/setup', 'GET templates', 'GET oauth/authorize'];
  const failed: string[] = [];
  for (const name of served.filter(each => each.startsWith('GET') && !makers.includes(each))) {
    const { status } = await reading.person.send(name, exampleOf(name, reading) as never);
    if (status >= 500) failed.push(name);
  }
  expect(failed).toEqual([]);
});

test.each(served)("%s works, reaches no stranger's record, and survives nonsense", { timeout: 60_000 }, async name => {
  // A request that writes may alter or delete what others need, so it gets an account of its own.
  const own = name.startsWith('GET') ? reading : await newAccount('Mine', name.includes('organization'));
  // Both examples are built for the same request, one with the stranger's records; the member
  // stays our own.
  const [example, foreign] = [exampleOf(name, own), exampleOf(name, { ...stranger, member: own.member })];
  const overheard = stranger.person.listen();
  onTestFinished(overheard.close);
  const faults: string[] = [];
  async function send(what: string, sent: RequestName, input: Example) {
    const response = await own.person.send(sent, input as never);
    const text = await response.text();
    // The lookbehind lets names such as clientSecret and scimSecret pass.
    if (response.status >= 500 || /(?<!client|scim)Secret/.test(text))
      faults.push(`${what}: ${sent}: ${text.slice(0, 100)}`);
    // The answer's text is returned on failure, so that the expectation below shows the reason.
    return response.status < 400 ? 'ok' : text;
  }

  const [paths, foreignPaths] = [pathsIn(example), pathsIn(foreign)];
  for (const [index, path] of paths.entries()) {
    // Paths are paired by position, not by name, since a key may itself differ between the
    // accounts. This needs both examples to have the same shape.
    const other = get(foreign, foreignPaths[index]!);
    // Objects are skipped because their inner values have paths of their own, and equal values
    // would prove nothing.
    if (typeof other !== 'object' && other !== get(example, path))
      await send(`a stranger's ${path}`, name, changed(example, path, other));
  }
  // This comes before the nonsense, which may change the account. Requests that need more skip
  // only this check.
  if (!needMore.test(name) && requests[name].permission !== 'staff')
    expect(await send('as it is', name, example)).toBe('ok');
  for (const path of paths) {
    const isName = path.length > 1 && path[0] !== 'headers';
    // The body as a whole and each value in it get all the nonsense, values elsewhere only the
    // texts, and headers none.
    const values = path[0] === 'body' ? nonsense : isName ? nonsenseTexts : [];
    for (const value of values)
      await send(`${path} = ${JSON.stringify(value).slice(0, 20)}`, name, changed(example, path, value));
  }
  for (const next of afterwards) await send('afterwards', next, exampleOf(next, own));

  expect(faults).toEqual([]);
  // Nothing that was sent above may have reached the stranger's listener, which was opened before
  // the first request.
  expect(overheard.take()).toEqual([]);
});
