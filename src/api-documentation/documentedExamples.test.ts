import Ajv from 'ajv';
import { omit, sortBy } from 'es-toolkit';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { calendarStandIn } from '../../server/calendarSync/testing/calendarStandIn';
import { formWith, redPicture } from '../../server/files/testing/upload';
import type { ApiDocumentationDataStructure, ApiDocumentationRoute } from './data/ApiDocumentation';
import { findType } from './data/apiDocumentationData';
import { groups } from './data/groups/groups';
import { schemaOf } from './data/schemaOf';
import { fieldUuids, startAddressBook } from './testing/startAddressBook';

type Book = Awaited<ReturnType<typeof startAddressBook>>;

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

/** The example that the documentation shows for a body, completed by `own`. */
function bodyOf(structure: ApiDocumentationDataStructure, own: Record<string, unknown> = ownIds, key = ''): unknown {
  switch (structure.type) {
    case 'builtin':
      return own[key] ?? structure.example;
    case 'enum':
      return structure.content[0]!.value;
    case 'ref':
      return bodyOf(findType(structure.content)!, own, key);
    case 'array': {
      const item = structure.content && bodyOf(structure.content, own, key);
      return item === undefined ? [] : [item];
    }
    case 'object':
      return Object.fromEntries(
        structure.content.map(field => [
          field.key.replace('listElementUUID_businessDataKey', `${fieldUuids.name}_text`),
          bodyOf(field.value, own, field.key),
        ]),
      );
  }
}

function addressOf({ href, parameters = [] }: ApiDocumentationRoute, own: Record<string, string> = {}) {
  const valueOf = (name: string) => own[name] ?? parameters.find(each => each.name === name)!.value!;
  const path = href.replace(/\{\?.*\}$/, '');
  const inQuery = parameters.filter(({ name }) => !path.includes(`{${name}}`));
  const query = new URLSearchParams(inQuery.map(({ name }) => [name, valueOf(name)]));
  return `${path.replaceAll(/\{(\w+)\}/g, (_, name: string) => valueOf(name))}${query.size ? `?${query}` : ''}`;
}

const problemsWith = (answer: { status: number; body: unknown }, { responses }: ApiDocumentationRoute) => {
  const documented = responses.find(({ statusCode }) => statusCode === String(answer.status));
  if (!documented) return `The status ${answer.status} is not documented: ${JSON.stringify(answer.body)}`;
  if (!documented.data) return null;
  const validate = ajv.compile(omit(schemaOf(documented.data), ['$schema']));
  return validate(answer.body) ? null : ajv.errorsText(validate.errors);
};

const all = groups.flatMap(group => group.routes);
const routeOf = (id: string) => all.find(route => route.id === id)!;
const headersOf = ({ request }: ApiDocumentationRoute) =>
  Object.fromEntries((request.headers ?? []).map(({ name, value }) => [name.toLowerCase(), value]));

let book: Book;
let strangersKey: string;

beforeAll(async () => {
  book = await startAddressBook({ allowedPrivateHosts: ['meals.example'] });
  const { server, ada, add, continueAt } = book;
  for (const [index, name] of ['Max Sample', 'Eva Sample', 'Tom Sample', 'Mia Sample'].entries())
    await add(name, (index % 3) + 1);
  const ben = await server.register('Ben Sample', { appType: 'base' });
  strangersKey = (await ben.call('PUT users/me/apikey')).api_key!;
  const inWorkspace = { workspaceAllId: 7 };
  continueAt('activities', 41);
  await ada.call('POST users/me/workspaces/:workspaceAllId/activities', {
    params: inWorkspace,
    body: { message: 'Hello' },
  });
  await ada.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params: { listAllId: 26, entryAllId: 1 },
    body: { message: 'Hello' },
  });
  const [picture] = await ada.call('POST files', { body: formWith(await redPicture(4, 4), 'lake.png') });
  await ada.call('POST backgrounds/lists/:listAllId', { params: { listAllId: 26 }, body: { fileId: picture!.id } });
  await ada.call('POST webhooks', { body: { triggerType: 4, url: 'https://1.1.1.1', listId: 26, listEntryId: 3 } });
});
afterAll(() => book.server.stop());

const flows = /oauth|calendar/;
const removes = (route: ApiDocumentationRoute) => Number(/^delete|-delete-/.test(route.id));

test.each(sortBy(all, [removes]).filter(route => !flows.test(route.id) || route.id === 'post-api-v1-oauth-clients'))(
  '$request.method $href',
  async route => {
    const { method, data, body = data && bodyOf(data) } = route.request;
    const answer = await book.send(method, addressOf(route), body, headersOf(route));
    expect([answer.status, problemsWith(answer, route)]).toEqual([Number(route.responses[0]!.statusCode), null]);
  },
);
void calendarStandIn; void routeOf; void strangersKey!;
