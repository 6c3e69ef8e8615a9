import { afterEach, beforeEach, describe, expect, expectTypeOf, onTestFinished, test, vi } from 'vitest';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { scriptedHost } from '../ports/testing/scriptedHost';
import type { ActionObject, DispatchRequest } from '../protocol/actions';
import type { PublishedResource } from '../protocol/events';
import type { Voxnik } from './createVoxnik';
import { followNewLists } from './followNewLists';
import { forwardEvents } from './forwardEvents';
import { connectFacade, memoryStorage } from './testing/connectFacade';
import { heldOperation, scriptedFacade } from './testing/scriptedFacade';

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => vi.restoreAllMocks());

describe('caches', () => {
  test.each<[PublishedResource, loadsAgain: boolean]>([
    ['LIST', true],
    ['WORKSPACE', true],
    ['ACCESS_TOKEN', true],
    ['VIEWS', false],
  ])('a list is loaded once; again after a change of %s: %s', async (resource, loadsAgain) => {
    const load = vi.fn(({ id }: { id: number }) => ({ id }));
    const { voxnik, publish } = await scriptedFacade({ loaders: { LIST: { load } } });
    const lists = await Promise.all([1, 1, 2].map(id => voxnik.list({ id }).load()));
    expect(lists).toEqual([{ id: 1 }, { id: 1 }, { id: 2 }]);

    await publish(resource, { id: 9 }, { changes: {} });
    await voxnik.list({ id: 1 }).load();
    expect(load).toHaveBeenCalledTimes(loadsAgain ? 3 : 2);
  });

  test('whoever reads again after missed pushes is not answered from the caches', async () => {
    const load = vi.fn(() => []);
    const { voxnik, emit } = await scriptedFacade({ loaders: { ACCESSES_PER_WORKSPACE: { load } } });
    const accesses = voxnik.workspaceAccesses({ workspaceId: 7 });
    await accesses.load();
    const answers: unknown[] = [];
    voxnik.onLegacyEvent(() => answers.push(accesses.load()));
    await emit({ name: 'legacyEvent', args: ['voxnik-pushes-missed'] });
    await Promise.all(answers);
    expect(load).toHaveBeenCalledTimes(2);
  });

  test('a failed load is asked again, but a late failure does not drop the load that replaced it', async () => {
    const held = heldOperation();
    const { voxnik, publish, roundTrip } = await scriptedFacade({ loaders: { VIEWS: { load: held.run } } });
    const { load } = voxnik.listViews({ listId: 5 });

    const failing = load();
    await roundTrip();
    held.calls[0]!.reject({ code: 'S1' });
    await expect(failing).rejects.toEqual({ code: 'S1' });

    const old = load();
    await publish('VIEWS', { listId: 5 }, { changes: {} });
    const fresh = load();
    await roundTrip();
    held.calls[2]!.resolve(['fresh']);
    held.calls[1]!.reject({ code: 'S1' });
    await Promise.allSettled([old, fresh]);
    expect(await load()).toEqual(['fresh']);
    expect(held.calls).toHaveLength(3);
  });

  test('only equal searches share a request, and only while it runs', async () => {
    const search = vi.fn((_: unknown, { query }: { query: string }) => [query]);
    const { voxnik } = await scriptedFacade({ loaders: { USERS: { search } } });
    const find = (query: string) => voxnik.users().search({ query });

    expect(await Promise.all(['a', 'b', 'a'].map(find))).toEqual([['a'], ['b'], ['a']]);
    await find('a');
    expect(search).toHaveBeenCalledTimes(3);
  });
});

describe('subscriptions', () => {
  test('a change reaches the subscribers whom it concerns, past a failing one, and then the application', async () => {
    const { voxnik, publish } = await scriptedFacade();
    const heard: unknown[] = [];
    const hear = (who: string) => (value: unknown) => void heard.push([who, value]);
    voxnik.onLegacyEvent(([name]) => heard.push(name));
    voxnik.entries({ listId: 5 }).subscribe(() => {
      endA();
      throw new Error('A broken screen');
    });
    const a = { listId: 5, uuid: 'a', displayString: 'Milk' };
    const endA = voxnik.entry(a).subscribe(hear('a'));
    voxnik.entry({ listId: 5, uuid: 'b' }).subscribe(hear('b'));
    voxnik.entries({ listId: 6 }).subscribe(hear('other list'));
    voxnik.entries({ listId: 5 }).onReloadNeeded(hear('reload'));

    await publish('LIST_ENTRIES', { listId: 5 }, { changes: { changed: [a] } });
    await publish('LIST_ENTRIES', { listId: 5 }, { changes: { removed: [a] } });
    await publish('LIST_ENTRIES', { listId: 5 }, { changes: { reloadNeeded: true, user: { id: 1 } } });
    expect(heard).toEqual([
      ['a', a],
      'voxnik-collection-listentries-changed',
      'voxnik-collection-listentries-removed',
      ['reload', { id: 1 }],
    ]);
    expect(console.error).toHaveBeenCalledTimes(2);
  });

  test('subscribers that load again share a fresh load, hear in the order of the changes, and not after the end', async () => {
    const held = heldOperation();
    const { voxnik, publish, roundTrip } = await scriptedFacade({ loaders: { LIST_ELEMENTS: { load: held.run } } });
    const [staying, leaving] = [vi.fn(), vi.fn()];
    voxnik.elements({ listId: 5 }).subscribe(staying);
    const leave = voxnik.elements({ listId: 5 }).subscribe(leaving);
    const [a, b] = [{ uuid: 'a' }, { uuid: 'b' }];

    await publish('LIST_ELEMENTS', { listId: 5 }, { changes: { added: [a] } });
    await publish('LIST_ELEMENTS', { listId: 5 }, { changes: { added: [b] } });
    await roundTrip();
    leave();
    held.calls[1]!.resolve([a, b]);
    await roundTrip();
    held.calls[0]!.resolve([a]);

    await expect
      .poll(() => staying.mock.calls.flat())
      .toEqual([
        { added: [a], elements: [a], elementsMap: { a } },
        { added: [b], elements: [a, b], elementsMap: { a, b } },
      ]);
    expect(held.calls).toHaveLength(2);
    expect(leaving).not.toHaveBeenCalled();
  });

  const [one, two, user] = [{ id: 1 }, { id: 2 }, { id: 9 }];

  test.each<[PublishedResource, object, unknown[][]]>([
    ['LIST_ENTRIES', { added: [], removed: [one], user }, [['voxnik-collection-listentries-removed', [one], user]]],
    ['ACTIVITIES', { added: [one], user }, [['voxnik-activities-added', [one]]]],
    ['WORKSPACE', { changed: one, user }, [['voxnik-workspace-changed', one]]],
    ['LIST_FILTERS', { added: [one] }, []],
    [
      'LIST',
      { removed: one, reordered: two, added: one, sortData: { beforeAnchorId: -1 }, user },
      [
        ['voxnik-list-added', { list: one, user }],
        ['voxnik-list-changed', { list: two, beforeAnchorId: -1, user }],
        ['voxnik-list-removed', { list: one, user }],
      ],
    ],
  ])('the application events of %s %j', async (resource, changes, expected) => {
    const { voxnik, publish } = await scriptedFacade();
    const heard = vi.fn();
    voxnik.onLegacyEvent(heard);
    await publish(resource, {}, { changes });
    expect(heard.mock.calls.map(([event]) => event)).toEqual(expected);
  });

  test('a new list joins the rooms of those kinds that the device follows for all lists', async () => {
    const requestSocketRoom = vi.fn();
    const { voxnik, publish, roundTrip } = await scriptedFacade({
      loaders: { CURRENT_USER: { load: () => user } },
      commands: { requestSocketRoom, isSocketRoomActive: (room: string) => room === 'voxnik_room_userlistentries_9' },
    });
    onTestFinished(forwardEvents(voxnik));
    onTestFinished(
      eventBus.on('voxnik-list-added', () => {
        throw new Error('A broken screen');
      }),
    );
    onTestFinished(followNewLists(voxnik));

    await publish('LIST', {}, { changes: { added: { name: 'Being imported' } } });
    await publish('LIST', { id: 2 }, { changes: { added: two } });
    await expect.poll(() => requestSocketRoom).toHaveBeenCalled();
    await roundTrip();
    expect(requestSocketRoom.mock.calls).toEqual([['voxnik_room_list_2_listentries']]);
  });
});

describe('dispatch', () => {
  test('the change has been heard when the dispatch completes, and times arrive as dates', async () => {
    const requests: DispatchRequest[] = [];
    const { host, emit } = scriptedHost({
      dispatch(request: DispatchRequest) {
        requests.push(request);
        const changes = { changed: [request.identifiers as Entry] };
        emit({ name: 'resourceChanged', resource: 'LIST_ENTRIES', identifiers: { listId: 5 }, changes });
      },
    });
    const voxnik = connectFacade(host);
    const entry = voxnik.entry({ listId: 5, uuid: 'a' });
    const heard = vi.fn();
    entry.subscribe(heard);

    await voxnik.dispatch(entry.deprecate(), { failSilently: true });
    expect(heard).toHaveBeenCalledOnce();
    await voxnik.dispatch(entry.restore());
    expect(requests).toMatchObject([
      { payload: { deprecated_at: expect.any(Date) }, failSilently: true },
      { payload: {} },
    ]);
    expect(requests[0]!.uuid).not.toBe(requests[1]!.uuid);
  });

  test('a failure reaches the caller, and no password reaches the log', async () => {
    const { voxnik } = await scriptedFacade({ dispatch: () => Promise.reject({ code: 'A2' }) });
    await expect(voxnik.dispatch(voxnik.currentUser().delete({ password: 'hunter2' }))).rejects.toEqual({ code: 'A2' });
    const log = JSON.stringify(vi.mocked(console.error).mock.calls);
    expect(log).toContain('DELETE_CURRENT_USER');
    expect(log).not.toContain('hunter2');
  });

  test('builders fill in only what the caller left out', () => {
    const voxnik = connectFacade(scriptedHost().host);
    const entry = voxnik.entry({ listId: 5, uuid: 'a' });
    const now = expect.any(Date);
    expect(entry.create({ created_at: 'then' }).payload).toEqual({ created_at: 'then', updated_at: now });
    expect(entry.update({ updated_at: 'then' }).payload).toEqual({ updated_at: 'then' });

    const created = voxnik.elements({ listId: 5 }).create({ elementcategory: 1 });
    expect(created.identifiers).toEqual({ listId: 5, uuid: created.payload.uuid });
    const copy = voxnik.element({ listId: 5, uuid: 'old' }).copy(Object.freeze({ newElementParams: { name: 'Copy' } }));
    expect(copy.payload).toEqual({
      uuidOfElementToCopy: 'old',
      newElementParams: { name: 'Copy', uuid: copy.identifiers.uuid },
    });
    expect(copy.identifiers.uuid).not.toBe('old');

    const elsewhere = { name: 'Trip', workspaceId: 9 };
    expect(voxnik.workspace({ id: 7 }).createList(elsewhere).payload).toEqual({ name: 'Trip', workspaceId: 7 });
  });

  test('a wrong payload does not compile', () => {
    type Visibility<Value> = {
      action: 'UPDATE_LIST_VISIBILITY';
      identifiers: { id: 1 };
      payload: { visibility: Value };
    };
    expectTypeOf<Visibility<1>>().toExtend<ActionObject>();
    expectTypeOf<Visibility<2>>().not.toExtend<ActionObject>();
    expectTypeOf<ReturnType<Voxnik['list']>['transferOwnership']>().parameters.toEqualTypeOf<[{ userId: number }]>();
    expectTypeOf<ReturnType<Voxnik['entry']>['load']>().returns.resolves.toEqualTypeOf<Entry>();
  });
});

test("a list's own choice to be kept offline wins over the device's", async () => {
  const createListSynchronization = vi.fn();
  const storage = memoryStorage({ 'voxnik-synchronization-disabled-for-list-id-11': 'no' });
  const voxnik = connectFacade(scriptedHost({ commands: { createListSynchronization } }).host, storage);
  const enabled = () => [11, 12, 13].filter(listId => voxnik.isListSyncOnOpenEnabledForList({ listId }));

  expect(enabled()).toEqual([]);
  await voxnik.activateListSyncForList({ listId: 12 });
  expect(createListSynchronization).toHaveBeenCalledWith({ listId: 12 });
  expect(enabled()).toEqual([12]);
  voxnik.setListSyncOnOpenEnabled(true);
  expect(enabled()).toEqual([12, 13]);
});
