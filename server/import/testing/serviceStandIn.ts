import type { IncomingMessage } from 'node:http';
import { text } from 'node:stream/consumers';
import { serveOnFreePort } from '../../outsideSignIn/testing/serveOnFreePort';

const trelloKey = 'a'.repeat(32);
const idAt = (second: number) => `${(0x66000000 + second).toString(16)}${'0'.repeat(16)}`;

const card = (second: number, name: string, idList: string, more: object = {}) => ({
  id: idAt(second),
  name,
  idList,
  idLabels: [],
  desc: '',
  due: null,
  dueComplete: false,
  pos: second,
  attachments: [],
  checklists: [],
  ...more,
});

const trelloBoards = [
  { id: 'trip', name: 'Trip', idOrganization: 'o1', closed: false },
  { id: 'big', name: 'Big', idOrganization: null, closed: false },
  { id: 'old', name: 'Old', idOrganization: null, closed: true },
];

const trelloCards: Record<string, { id: string }[]> = {
  trip: [
    card(3, 'Find a hotel', 'doing', { dueComplete: true, idLabels: ['red'] }),
    card(1, 'Book a train', 'ideas', {
      desc: 'By the window',
      due: '2026-05-01T10:00:00.000Z',
      attachments: [{ name: 'Map', url: 'https://maps.example/rome' }],
      checklists: [
        {
          name: 'Ways',
          pos: 1,
          checkItems: [
            { name: 'Pay', pos: 2, state: 'incomplete' },
            { name: 'Compare', pos: 1, state: 'complete' },
          ],
        },
      ],
    }),
    card(2, 'Forgotten', 'archived'),
  ],
  big: Array.from({ length: 1001 }, (_, index) => card(index, `Card ${index}`, 'ideas')),
};

function answerTrello(path: string, query: URLSearchParams): unknown {
  if (path === 'members/me/boards') return trelloBoards;
  if (path === 'organizations/o1') return { id: 'o1', name: 'family', displayName: 'Family' };
  const [, boardId = '', part] = /^boards\/(\w+)\/(\w+)$/.exec(path) ?? [];
  if (part === 'lists')
    return [
      { id: 'doing', name: 'Doing', pos: 2 },
      { id: 'ideas', name: 'Ideas', pos: 1 },
    ];
  if (part === 'labels')
    return [
      { id: 'red', name: '', color: 'red' },
      { id: 'blue', name: '', color: 'blue' },
      { id: 'shore', name: 'Shore', color: 'sky_light' },
      { id: 'plain', name: 'Plain', color: null },
    ];
  if (part !== 'cards') return undefined;
  const before = query.get('before') ?? '~';
  const newestFirst = trelloCards[boardId]!.filter(({ id }) => id < before).toSorted((a, b) => (a.id < b.id ? 1 : -1));
  return newestFirst.slice(0, Number(query.get('limit')));
}

const asanaLists: Record<string, unknown[]> = {
  projects: [{ gid: 'p1', name: 'Move house' }],
  'projects/p1/tasks': [
    {
      gid: 't1',
      name: 'Pack',
      notes: 'Books last',
      due_on: '2026-05-01',
      completed: false,
      num_subtasks: 3,
      assignee: { email: 'bo@example.com' },
    },
    { gid: 't2', name: 'Rent a van', due_at: '2026-05-02T08:00:00.000Z', completed: true, num_subtasks: 0 },
    { gid: 't3', name: 'Paint', completed: false, num_subtasks: 0, assignee: { email: 'eve@example.com' } },
  ],
  'tasks/t1/subtasks': [{ name: 'Buy boxes', completed: true }, { name: 'Kitchen' }, { name: 'Cellar' }],
};

function answerAsana(path: string, query: URLSearchParams): unknown {
  if (path === 'users/me')
    return {
      data: {
        gid: 'u1',
        workspaces: [
          { gid: 'w1', name: 'Home' },
          { gid: 'w2', name: 'Empty' },
        ],
      },
    };
  if (path === 'projects/p1') return { data: { gid: 'p1', name: 'Move house' } };
  if (path === 'projects' && query.get('workspace') !== 'w1') return { data: [], next_page: null };
  const plan = { name: 'Plan', permanent_url: 'https://app.asana.example/plan', view_url: 'https://brief.example' };
  const found = path === 'attachments' ? (query.get('parent') === 't1' ? [plan] : []) : asanaLists[path];
  if (!found) return undefined;
  const from = Number(query.get('offset') ?? 0);
  const next_page = from + 2 < found.length ? { offset: String(from + 2), uri: 'https://elsewhere.example' } : null;
  return { data: found.slice(from, from + 2), next_page };
}

const microsoftLists: Record<string, unknown[]> = {
  '': [
    { id: 'l1=', displayName: 'Groceries' },
    { id: 'l2=', displayName: 'Garden' },
    { id: 'l3=', displayName: 'Work' },
  ],
  '/l1=/tasks': [
    {
      id: 'm1',
      title: 'Bake a cake',
      status: 'notStarted',
      body: { contentType: 'html', content: '<p>With <b>cherries</b></p>' },
      dueDateTime: { dateTime: '2026-04-30T22:00:00.0000000', timeZone: 'UTC' },
    },
    { id: 'm2', title: 'Buy milk', status: 'completed', checklistItems: [], linkedResources: [] },
    { id: 'm3', title: 'Buy salt', status: 'inProgress', checklistItems: [], linkedResources: [] },
  ],
  '/l1=/tasks/m1/checklistItems': [{ displayName: 'Weigh the flour', isChecked: true }],
  '/l1=/tasks/m1/linkedResources': [{ displayName: 'Recipe', webUrl: 'https://cakes.example/1' }],
  '/l2=/tasks': [{ id: 'm4', title: 'Water it', status: 'notStarted', checklistItems: [], linkedResources: [] }],
  '/l3=/tasks': [],
};

/**
 * Speaks the documented forms of Trello, Asana and Microsoft To Do, for one person who always agrees. Pages are short,
 * and every other question comes too soon.
 */
export async function serviceStandIn({ nextPagesAt }: { nextPagesAt?: string } = {}) {
  let questions = 0;

  function answerMicrosoft(path: string, query: URLSearchParams): unknown {
    const found = microsoftLists[decodeURIComponent(path)];
    const from = Number(query.get('$skip') ?? 0);
    const next = `${nextPagesAt ?? url}/v1.0/me/todo/lists${path}?$skip=${from + 2}`;
    return found && { value: found.slice(from, from + 2), ...(from + 2 < found.length && { '@odata.nextLink': next }) };
  }

  /** The name of its token, and the answer to whoever has it. */
  function answer({ headers }: IncomingMessage, { pathname, searchParams: query }: URL): [boolean, unknown] {
    if (pathname.startsWith('/1/')) {
      const isByPage = query.get('key') === trelloKey && query.get('token') === 'trello-token';
      const isByServer =
        headers.authorization === `OAuth oauth_consumer_key="${trelloKey}", oauth_token="trello-token"`;
      return [isByPage || isByServer, answerTrello(pathname.slice('/1/'.length), query)];
    }
    const isKnown = headers.authorization === 'Bearer access-token';
    const [, asana] = pathname.split('/api/1.0/');
    return [
      isKnown,
      asana ? answerAsana(asana, query) : answerMicrosoft(pathname.split('/todo/lists')[1] ?? '?', query),
    ];
  }

  const url = await serveOnFreePort(async (request, response) => {
    const asked = new URL(request.url!, url);
    const query = asked.searchParams;
    const send = (status: number, body: unknown) =>
      response
        .writeHead(status, {
          'content-type': 'application/json',
          'access-control-allow-origin': '*',
          'access-control-allow-headers': 'authorization',
          'retry-after': '0',
        })
        .end(JSON.stringify(body));

    if (request.method === 'OPTIONS') return send(200, null);
    if (asked.pathname === '/1/authorize') {
      const page = `<script>opener.postMessage('trello-token', '${new URL(query.get('return_url')!).origin}')</script>`;
      return response.writeHead(200, { 'content-type': 'text/html' }).end(page);
    }
    if (asked.pathname.endsWith('authorize')) {
      const back = `${query.get('redirect_uri')}?${new URLSearchParams({ state: query.get('state')!, code: 'yes' })}`;
      return response.writeHead(302, { location: back }).end();
    }
    if (asked.pathname.endsWith('token')) {
      const form = new URLSearchParams(await text(request));
      const isRight = form.get('code') === 'yes' && form.get('client_secret') === 'hush';
      return send(isRight ? 200 : 400, { access_token: 'access-token', expires_in: 3600 });
    }
    const [isKnown, found] = answer(request, asked);
    if (!isKnown) return send(401, { errors: [{ message: 'Not Authorized' }] });
    // A page asks again by itself only where it can read the refusal.
    if (!request.headers.origin && questions++ % 2) return send(429, {});
    return send(found ? 200 : 404, found ?? {});
  });
  const app = { clientId: 'voxnik', secret: 'hush', url };
  return { importServices: { trello: { key: trelloKey, url }, asana: app, mstodo: app } };
}
