import { expect, test, vi } from 'vitest';
import type { SocketListener } from '../../core/HostEnvironment';
import { Device } from '../../testing/Device';
import { ManualClock, settle } from '../../testing/ManualClock';
import { startHost } from '../../testing/startHost';

const user = { id: 2, fullname: 'Bob' };
const [early, late] = ['2026-01-01T00:00:00.000Z', '2026-01-02T00:00:00.000Z'];
const record = { id: 5, uuid: 'u', listId: 7, name: 'Old', updated_at: early };
const list = { id: 7, workspaceId: 1, sortOrder: 1, updated_at: early };

/** The host holds `record` as an entry, a field, a view, a filter and an access of `list`. */
async function eventsAfter(...messages: unknown[]) {
  let listener!: SocketListener;
  const device = new Device('http://server', {
    clock: new ManualClock(),
    fetch: () => new Promise(() => {}),
    openSocket: (_, given) => ((listener = given), { id: 'spark', send() {}, close() {} }),
  });
  const { context, events } = await startHost(device);
  await context.write(
    draft => {
      draft.workspaces.replace([{ id: 1 } as never]);
      draft.lists.replace([list as never]);
      for (const table of [draft.entries, draft.elements, draft.views, draft.filters, draft.listAccesses]) {
        table(7).replace([record as never]);
      }
    },
    { listIds: [7] },
  );
  events.length = 0;
  for (const message of messages) listener.onMessage(message);
  await settle();
  return events;
}

const push = (modelName: string, action: string, data: unknown, more?: object) => ({
  messagetype: 'push',
  modelName,
  action,
  data,
  user,
  listIdentifier: 7,
  ...more,
});
const told = (resource: string, changes: object) => ({ resource, changes });
const forwarded = (...args: unknown[]) => ({ name: 'legacyEvent', args });
const renamed = { ...record, name: 'New', updated_at: late };
const compact = JSON.stringify({
  k: ['uuid', 'name'],
  e: [
    { 0: 'u', 1: 'New' },
    { 0: 'unknown', 1: 'Other' },
  ],
});

test.each<[{ messagetype: string; [key: string]: unknown }, object[]]>([
  [push('entries', 'update', [renamed]), [told('LIST_ENTRIES', { changed: [renamed], user })]],
  [push('entries', 'update', null), [told('LIST_ENTRIES', { reloadNeeded: true, user })]],
  [push('minimal-entries', 'update', compact), [told('LIST_ENTRIES', { changed: [{ ...record, name: 'New' }] })]],
  [push('activities', 'create', null), [told('ACTIVITIES', { reloadNeeded: true })]],
  [push('activities', 'create', []), []],
  [
    push('activities', 'create', [record], { listIdentifier: undefined, workspaceIdentifier: 1 }),
    [forwarded('voxnik-activities-added', [record])],
  ],
  [push('views', 'delete', [record]), [told('VIEWS', { removed: [record], user })]],
  [push('views', 'sort', [renamed]), []],
  [push('filters', 'update', [renamed]), [told('LIST_FILTERS', { changed: [renamed], user })]],
  [push('filters', 'delete', [record]), [told('LIST_FILTERS', { removed: [record], user })]],
  [push('listelements', 'delete', [record]), [told('LIST_ELEMENTS', { removed: [record], user })]],
  [push('lists', 'delete', list), [told('LIST', { removed: list, user })]],
  [
    push('lists', 'sort', list, { sortData: { beforeAnchorId: 3 } }),
    [told('LIST', { reordered: list, sortData: { beforeAnchorId: 3 } })],
  ],
  [
    push('workspace', 'update', { id: 1, name: 'Home' }),
    [told('WORKSPACE', { changed: { name: 'Home', lists: [list] } }), forwarded('socket::push::workspace-users', {})],
  ],
  [
    push('workspace', 'delete', { id: 1 }),
    [told('WORKSPACE', { removed: { id: 1 } }), told('LIST', { removed: list }), { name: 'legacyEvent' }],
  ],
  [push('list-accesses', 'delete', { access: record }), [{ resource: 'ACCESSES_PER_LIST', accesses: [] }]],
  [push('tags', 'create', record), [{ resource: 'USER_TAGS', userTags: [record] }]],
  [push('reminders', 'activate', record), [told('REMINDERS', { activated: [record] })]],
  [push('reminders', 'update', null), [told('REMINDERS', { reloadNeeded: true })]],
  [
    push('recurrence-rule', 'create', record),
    [told('RECURRENCE_RULES', { added: [record] }), forwarded('voxnik-recurrence-rule-added', record, user)],
  ],
  [push('constructor', 'create', record), []],
  [
    { messagetype: 'sync', modelName: 'organization', organizationId: 4 },
    [forwarded('voxnik-organization-changed', 4)],
  ],
  [
    { messagetype: 'error', data: { name: 'Refused', description: 'No.' } },
    [{ name: 'workerError', error: { type: 'SOCKET_ERROR', name: 'Refused', message: 'No.' } }],
  ],
])('message %#', async (message, expected) => {
  expect(await eventsAfter(message)).toMatchObject(expected);
});

test('messages that make no sense change nothing, and do not hinder the next', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const nonsense = [
    null,
    {},
    push('minimal-entries', 'update', '{'),
    push('views', 'update', [renamed, null]),
    push('lists', 'update', null),
  ];
  const events = await eventsAfter(...nonsense, push('entries', 'update', [renamed]));
  expect(events).toMatchObject([told('LIST_ENTRIES', { changed: [renamed] })]);
});

test('an order of columns that arrives late does not undo a later one', async () => {
  const order = (updated_at: string, ...sortedCategoryIds: number[][]) =>
    push('categories-sort-order', 'update', { listId: 7, elementId: 5, sortedCategoryIds, updated_at });
  const events = await eventsAfter(order(late, [2], [1]), order(early, [1], [2]));
  expect(events).toMatchObject([told('CATEGORY_SORT_ORDER', { changed: { sortedCategoryIds: [[2], [1]] } })]);
});
