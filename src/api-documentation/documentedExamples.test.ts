/*
 * Checks the API documentation against a running server by sending its examples and comparing
 * status, content type and body with what is documented. `addressOf`, `headersOf` and `bodyOf`
 * make a request from a route entry, and `problemsWith` judges the answer with the schema from
 * `schemaOf`. The tests share the server in `book`, filled once before them, so what one changes
 * stays for the next; the calendar test starts one of its own. Routes that depend on earlier
 * answers are left to the last two tests, which go through them in order.
 */
import Ajv from 'ajv';
import { omit, sortBy } from 'es-toolkit';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { calendarStandIn } from '../../server/calendarSync/testing/calendarStandIn';
import { formWith, redPicture } from '../../server/files/testing/upload';
import type { ApiDocumentationDataStructure, ApiDocumentationRoute } from './data/ApiDocumentation';
import { findType } from './data/apiDocumentationData';
import { groups } from './data/groups/groups';
import { schemaOf } from './data/schemaOf';
import { nameKey } from './pages/examples/addressBook';
import { startAddressBook } from './testing/startAddressBook';

/**
 * `allErrors` makes a failure list every mismatch of a body, not just the first.
 */
const ajv = new Ajv({ strict: false, allErrors: true });

/** Where the documentation names only the kind of an identifier, its reader fills in one of their own. */
const ownIds: Record<string, unknown> = {
  id: 1,
  listAllId: 26,
  listId: 26,
  listEntryId: 1,
  workspaceId: 7,
  beforeAnchorId: 1,
  toSortId: 2,
  updated_at: '2018-09-15T08:00:00.000Z',
};

/** Without a network no name can be looked up. */
const reachable = { url: 'https://1.1.1.1' };

/** The example that the documentation shows for a body, with `own` in place of what is made up there. */
function bodyOf(structure: ApiDocumentationDataStructure, own: Record<string, unknown> = reachable, key = ''): unknown {
  switch (structure.type) {
    case 'builtin':
      return own[key] ?? structure.example ?? ownIds[key];
    case 'enum':
      return structure.content[0]!.value;
    case 'ref':
      // The key is passed on, so that a field which refers to `AllId` can still be looked up by
      // its own name.
      return bodyOf(findType(structure.content)!, own, key);
    case 'array': {
      const item = structure.content && bodyOf(structure.content, own, key);
      // An item without any value gives an empty list, since `[undefined]` would become `[null]`
      // in JSON.
      return item === undefined ? [] : [item];
    }
    case 'object':
      // Only the key that is sent is replaced; the value is still looked up by the documented key.
      return Object.fromEntries(
        structure.content.map(field => [
          field.key.replace('listElementUUID_businessDataKey', nameKey),
          bodyOf(field.value, own, field.key),
        ]),
      );
  }
}

function addressOf({ href, parameters = [] }: ApiDocumentationRoute, own: Record<string, string> = {}) {
  // Throws if a placeholder has neither an own value nor a documented parameter, which exposes a
  // name that does not match.
  const valueOf = (name: string) => own[name] ?? parameters.find(each => each.name === name)!.value!;
  // Cuts off a query template such as `{?code,state}` at the end. Its parameters then no longer
  // occur in the path and are put into the query instead.
  const path = href.replace(/\{\?.*\}$/, '');
  const inQuery = parameters.filter(({ name }) => !path.includes(`{${name}}`));
  const query = new URLSearchParams(inQuery.map(({ name }) => [name, valueOf(name)]));
  // With `workspaceAllId` as 7, `/api/v1/workspaces/{workspaceAllId}` becomes
  // `/api/v1/workspaces/7`, and no question mark is added when the query is empty.
  return `${path.replaceAll(/\{(\w+)\}/g, (_, name: string) => valueOf(name))}${query.size ? `?${query}` : ''}`;
}

/**
 * Gives null if the answer is as documented, otherwise a text that says what differs.
 */
const problemsWith = (
  answer: { status: number; headers: Headers; body: unknown },
  { responses }: ApiDocumentationRoute,
) => {
  const documented = responses.find(({ statusCode }) => statusCode === String(answer.status));
  if (!documented) return `The status ${answer.status} is not documented: ${JSON.stringify(answer.body)}`;
  // `route` lists the content type as the only header of a response, and none for one without a
  // body. In that case both sides have to be null.
  const type = documented.headers[0]?.value ?? null;
  if ((answer.headers.get('content-type')?.split(';')[0] ?? null) !== type) return `The answer is no ${type}`;
  // A page is documented without a structure, so its content type is all there is to compare.
  if (!documented.data) return null;
  // `$schema` has to go, because the default Ajv does not know the draft 4 meta-schema and would
  // refuse to compile.
  const validate = ajv.compile(omit(schemaOf(documented.data), ['$schema']));
  return validate(answer.body) ? null : ajv.errorsText(validate.errors);
};

const headersOf = ({ request }: ApiDocumentationRoute) =>
  Object.fromEntries((request.headers ?? []).map(({ name, value }) => [name.toLowerCase(), value]));

/** Notes which keys of each documented type were really sent. */
function noteKeys(structure: ApiDocumentationDataStructure, answer: unknown, seen: Map<string, Set<string>>): void {
  if (answer === null || typeof answer !== 'object') return;
  if (structure.type === 'ref') {
    // The keys add up over all answers, so an optional key needs to be sent only once. Where one
    // type refers to another, as `Notification` does to `MinNotification`, the keys are noted
    // under both titles.
    const keys = seen.get(structure.content) ?? new Set();
    for (const key of Object.keys(answer)) keys.add(key);
    seen.set(structure.content, keys);
    noteKeys(findType(structure.content)!, answer, seen);
  } else if (structure.type === 'array' && structure.content)
    for (const item of answer as unknown[]) noteKeys(structure.content, item, seen);
  else if (structure.type === 'object')
    for (const { key, value } of structure.content) noteKeys(value, (answer as Record<string, unknown>)[key], seen);
}

const routes = groups.flatMap(group => group.routes);
/** Their examples need what an earlier answer has brought. */
const isStep = ({ id }: ApiDocumentationRoute) => /oauth-(authorize|token)|calendar/.test(id);

let book: Awaited<ReturnType<typeof startAddressBook>>;

beforeAll(async () => {
  book = await startAddressBook();
  const { server, ada, add, continueAt } = book;
  for (const [index, name] of ['Max', 'Eva', 'Tom', 'Mia'].entries()) await add(name, (index % 3) + 1);
  // These are the same ids that the documented parameters and `ownIds` use, so the examples meet
  // records that exist.
  const params = { workspaceAllId: 7, listAllId: 26, entryAllId: 1 };
  // `ben` is let into the workspace before he writes to one of its entries below.
  const ben = await server.register('Ben Example', { appType: 'base' });
  await ada.call('POST workspaces/:workspaceAllId/accesses', {
    params,
    body: { userId: ben.id, userUuid: ben.user.uuid },
  });

  continueAt('activities', 41);
  const body = { message: 'Hello' };
  await ada.call('POST users/me/workspaces/:workspaceAllId/activities', { params, body });
  await ada.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', { params, body });
  await ben.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params,
    body: { message: `@${ada.user.username} Hello` },
  });
  // The upload comes first, because the background refers to the file by its id.
  const [picture] = await ada.call('POST files', { body: formWith(await redPicture(4, 4), 'lake.png') });
  await ada.call('POST backgrounds/lists/:listAllId', { params, body: { fileId: picture!.id } });
  await ada.call('POST webhooks', { body: { triggerType: 4, url: 'https://1.1.1.1', listId: 26, listEntryId: 3 } });
});
afterAll(() => book.server.stop());

test('each documented example is answered as documented', async () => {
  const problems: Record<string, unknown> = {};
  const seen = new Map<string, Set<string>>();
  // Matches routes that delete by their method or by a word in their address. `sortBy` puts false
  // before true and otherwise keeps the order, so these come last and do not take away what other
  // examples ask for.
  const removesSomething = ({ id }: ApiDocumentationRoute) => /^delete|-delete-/.test(id);
  for (const route of sortBy(routes, [removesSomething]).filter(each => !isStep(each))) {
    // A body given in the documentation is sent as it is; only without one is it built from
    // `data`.
    const { method, data, body = data && bodyOf(data) } = route.request;
    const answer = await book.send(method, addressOf(route), body, headersOf(route));
    const [success] = route.responses;
    // An error counts as a problem here even if it is documented, because the example is meant to
    // succeed.
    if (String(answer.status) !== success!.statusCode) problems[route.id] = answer.body;
    else problems[route.id] = problemsWith(answer, route) ?? undefined;
    if (success!.data) noteKeys(success!.data, answer.body, seen);
  }
  // A route without a problem has the value undefined, which `toEqual` treats like a missing key.
  expect(problems).toEqual({});

  // The schema accepts missing keys, so this finds fields that are documented but that no answer
  // contained. A type that no answer contained is not looked at, and fields whose description
  // matches the pattern are exempt.
  const neverSent = [...seen].flatMap(([title, keys]) => {
    const type = findType(title)!;
    const fields = type.type === 'object' ? type.content : [];
    return fields
      .filter(({ key, description }) => !keys.has(key) && !/not in use|Answers/i.test(description ?? ''))
      .map(({ key }) => `${title}.${key}`);
  });
  expect(neverSent).toEqual([]);
});

test('a request without a key, and one for what is not there, fail as documented', async () => {
  const problems: Record<string, unknown> = {};
  for (const route of routes.filter(each => !isStep(each))) {
    const { method, data, body = data && bodyOf(data) } = route.request;
    // Takes the place of every parameter, in the path as well as in the query.
    const nowhere = Object.fromEntries((route.parameters ?? []).map(({ name }) => [name, '999999']));
    // The second request is made only for an address with a placeholder in its path. `{?` does not
    // match the pattern, as a question mark is no word character.
    const answers = [
      await book.callAs({ 'Voxnik-API-Key': 'made-up' })(method, addressOf(route), body, headersOf(route)),
      ...(/\{\w/.test(route.href) ? [await book.send(method, addressOf(route, nowhere), body, headersOf(route))] : []),
    ];
    // The status is part of the key, so that a 401 and a 404 of the same route are reported side
    // by side.
    for (const answer of answers)
      problems[`${route.id} ${answer.status}`] =
        answer.status < 400 ? 'not refused' : (problemsWith(answer, route) ?? undefined);
  }
  expect(problems).toEqual({});
});

/**
 * The ids are derived from method and address, so changing a documented address means changing the
 * ids used below.
 */
const routeOf = (id: string) => routes.find(route => route.id === id)!;

test('an app gets and refreshes its access token by the documented steps', async () => {
  const [register, authorize, exchange] = [
    'post-api-v1-oauth-clients',
    'get-api-v1-oauth-authorize',
    'post-api-v1-oauth-token',
  ].map(routeOf) as [ApiDocumentationRoute, ApiDocumentationRoute, ApiDocumentationRoute];
  const asApp = book.callAs({});
  // The client in the documented example is not registered, so this request has to be refused
  // before a real client is created.
  const unknown = await asApp('GET', addressOf(authorize));
  expect([unknown.status, problemsWith(unknown, authorize)]).toEqual([400, null]);
  const { clientId: client_id, clientSecret: client_secret } = (
    await book.send('POST', addressOf(register), bodyOf(register.request.data!))
  ).body;
  const asked = await asApp('GET', addressOf(authorize, { client_id }));
  expect(problemsWith(asked, authorize)).toBeNull();
  // The redirect carries the key of the pending request, with which `ada` then agrees to it.
  const requestKey = new URL(asked.headers.get('location')!).searchParams.get('requestKey')!;
  const { redirectUri } = await book.ada.call('POST oauth/authorize', { body: { requestKey } });
  const { code, state } = Object.fromEntries(new URL(redirectUri).searchParams);
  // The app's `state` has to come back unchanged.
  expect(state).toBe(authorize.parameters!.find(({ name }) => name === 'state')!.value);

  const getToken = async (own: Record<string, unknown>) => {
    const body = bodyOf(exchange.request.data!, { ...own, client_id, client_secret });
    // `refresh_token` is set after the spread and so replaces whatever `bodyOf` put there. It is
    // undefined while a code is exchanged.
    const answer = await asApp('POST', addressOf(exchange), { ...(body as object), refresh_token: own.refresh_token });
    expect([answer.status, problemsWith(answer, exchange)]).toEqual([200, null]);
    return answer.body;
  };
  const tokens = await getToken({ code });
  // Uses the refresh token of the first exchange; the access token that this brings is then tried
  // on a real route.
  const refreshed = await getToken({ grant_type: 'refresh_token', refresh_token: tokens.refresh_token });
  const me = await book.callAs({ authorization: `Bearer ${refreshed.access_token}` })('GET', '/api/v1/users/me');
  expect(me.body.id).toBe(7);
});

test('a list is made from a calendar by the documented steps', async () => {
  const { url } = await calendarStandIn();
  const { server, ada, send, callAs } = await startAddressBook({
    googleCalendar: { clientId: 'us', secret: 'hush', url },
  });
  onTestFinished(server.stop);
  const [comeBack, connect] = [
    'get-api-v1-users-me-oauth-calendars-provider-callback-scope-state-code',
    'post-api-v1-workspaces-workspaceallid-connections-calendar',
  ].map(routeOf) as [ApiDocumentationRoute, ApiDocumentationRoute];
  // Without a cookie nobody is signed in, and the documented 401 is expected.
  const ofGuest = await callAs({})('GET', addressOf(comeBack));
  expect([ofGuest.status, problemsWith(ofGuest, comeBack)]).toEqual([401, null]);
  const inBrowser = callAs({ cookie: `access_token=${ada.token}` });
  const begun = await inBrowser('GET', '/api/v1/users/me/oauth/calendars/google');
  // The redirect is not followed, so that the parameters in its `location` can be read.
  const consent = await fetch(begun.headers.get('location')!, { redirect: 'manual' });
  const returned = Object.fromEntries(new URL(consent.headers.get('location')!).searchParams);
  // What the consent returned takes precedence over the documented example values in the callback
  // address.
  const page = await inBrowser('GET', addressOf(comeBack, returned));
  expect(problemsWith(page, comeBack)).toBeNull();
  // The page hands over the refresh token in an attribute, and the next step needs it.
  const refreshToken = /data-message="([^"]+)"/.exec(page.body)![1];

  const body = bodyOf(connect.request.data!, { refreshToken, fromDate: '2018-09-01T00:00:00.000Z' });
  const list = await callAs({ authorization: `Bearer ${ada.token}` })('POST', addressOf(connect), body);
  expect([list.status, problemsWith(list, connect), list.body.name]).toEqual([200, null, 'Appointments']);
  // The same request is refused when it goes through `send` instead of carrying the bearer token.
  expect((await send('POST', addressOf(connect), body)).status).toBe(403);
});
