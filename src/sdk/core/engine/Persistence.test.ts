import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { settle } from '../../testing/ManualClock';
import { MemoryStore } from '../store/MemoryStore';
import type { Chunk, Commit, Head } from '../store/OfflineStore';
import { copyOf, userOf, World } from './testing/startEngine';

const full = () => Promise.reject(Object.assign(new Error('Full'), { name: 'QuotaExceededError' }));
const entriesIn = (chunks: Chunk[] = []) => chunks.filter(chunk => chunk.key[1] === 'entries');
const storedUuids = async (world: World, listId: number) =>
  entriesIn((await world.device.store.read({ shelf: listId })).chunks).flatMap(chunk =>
    (chunk.records as Entry[]).map(entry => entry.uuid),
  );

beforeEach(() => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

describe('the offline copy', () => {
  test('lies in chunks, of which a change rewrites one, together with the shortened queue', async () => {
    const { world, host, device, service } = await World.create();
    const commits: Commit[] = [];
    device.beforeCommit = commit => commits.push(commit);
    const listEntries = Array.from({ length: 600 }, (_, n) => service.put({ uuid: `e${n}`, listId: 1 }));
    await host.merges.onListEntriesArrived({ listId: 1, listEntries });
    expect(commits.splice(0).map(commit => commit.chunks!.map(chunk => chunk.records.length))).toEqual([
      [256, 256, 90],
    ]);

    await host.update('e300', { displayString: 'new' });
    await settle();
    expect(commits.filter(commit => commit.chunks!.length)).toMatchObject([
      { chunks: [{ key: [1, 'entries', 1, 1] }], unqueued: [expect.any(String)] },
    ]);
    await host.write(draft => draft.entries(1).delete('e0'));
    host.kill();
    const next = await world.start();
    expect([next.data.entries(1).size, next.title('e300')]).toEqual([601, 'new']);
  });

  test('of a list exists exactly while the list has a synchronization record', async () => {
    const { world, host, service } = await World.create();
    const arrive = (uuid: string) =>
      host.merges.onListEntriesArrived({ listId: 3, listEntries: [service.put({ uuid, listId: 3 })] });
    await arrive('x');
    expect(await storedUuids(world, 3)).toEqual([]);
    await host.write(draft => draft.listSynchronizations.set(copyOf(3)));
    expect(await storedUuids(world, 3)).toEqual(['x']);

    host.told();
    await host.dropOfflineCopy(3, { isLost: true });
    await arrive('late');
    expect([await storedUuids(world, 3), host.data.entries(3).size, host.told()]).toEqual([[], 0, []]);
  });

  test('is not damaged by a write to a list that has not been read yet', async () => {
    const { world, host, service } = await World.create();
    const stale = service.entries.get('a')!;
    await host.write(draft => draft.entries(1).set(service.put({ uuid: 'a', displayString: 'newer' })));
    host.kill();
    const next = world.launch();
    await next.write(draft =>
      [stale, service.put({ uuid: 'x', listId: 1 })].forEach(entry => draft.entries(1).set(entry)),
    );
    expect([await storedUuids(world, 1), next.title('a')]).toEqual([['a', 'b', 'x'], 'newer']);
  });

  test('holds no access to other services, and takes none from a window that has it', async () => {
    const { world, host, device } = await World.create();
    const tokens = { trello_token: 'let me in' };
    await host.write(draft => draft.currentUser.set({ ...userOf(1), tokens }));
    expect(JSON.stringify(await device.store.read({ shelf: 0 }))).not.toContain('let me in');
    const next = await world.start();
    await next.write(draft => draft.currentUser.set({ ...draft.currentUser.get()!, fullname: 'Renamed' }));
    await settle();
    expect(host.data.currentUser.get()).toMatchObject({ fullname: 'Renamed', tokens });
  });

  test('gives the first page before the entries are read, unless they have changed since', async () => {
    const { world, host, device, clock } = await World.create();
    const ask = (of: typeof host, compute: () => unknown = () => of.title('a')) =>
      of.firstPages.answer({ question: 'first', listIds: [1], compute });
    const restart = async (of: typeof host) => {
      of.kill();
      const next = world.launch();
      await next.initialLoad;
      return next;
    };
    await ask(host);
    await clock.advance(1000);

    const reads = vi.fn();
    device.beforeRead = reads;
    const second = await restart(host);
    expect(await ask(second, () => 'differs by now')).toBe('a');
    expect(reads).not.toHaveBeenCalledWith({ shelf: 1 });
    await clock.advance(100);
    expect(second.told()).toContain('reloadNeeded');

    device.setOnline(false);
    await second.update('a', { displayString: 'new' });
    expect(await ask(await restart(second))).toBe('new');
  });
});

describe('a store in trouble', () => {
  test('that is full still takes the queue, and the rest when there is room again', async () => {
    const { world, host, device, service, clock } = await World.create();
    device.beforeCommit = ({ chunks }) => chunks?.length && full();
    device.setOnline(false);
    await host.merges.onListEntriesArrived({ listId: 1, listEntries: [service.put({ uuid: 'x', listId: 1 })] });
    await host.update('a', { displayString: 'new' });
    expect(host.told().filter(name => name === 'workerError')).toHaveLength(1);
    expect([host.data.entries(1).size, (await device.store.read({ shelf: 0 })).queue.length]).toEqual([3, 1]);

    device.beforeCommit = () => {};
    await clock.advance(5000);
    expect(await storedUuids(world, 1)).toContain('x');
  });

  test.each(['there is room again', 'the server has them'])(
    'that takes nothing says that changes are in memory only, until %s',
    async way => {
      const { host, device, clock } = await World.create();
      const isTold = () => host.events.findLast(event => event.name === 'queueChanged')?.isInMemoryOnly === true;
      device.setOnline(false);
      await host.update('a', { displayString: 'stored' });
      expect(isTold()).toBe(false);
      device.beforeCommit = full;
      await host.update('b', { displayString: 'unstored' });
      expect([host.title('b'), isTold()]).toEqual(['unstored', true]);

      if (way === 'there is room again') device.beforeCommit = () => {};
      else device.setOnline(true);
      await host.connection.checkConnection();
      await clock.advance(15_000);
      expect([host.title('b'), isTold()]).toEqual(['unstored', false]);
    },
  );

  test('that takes nothing does not keep changes from the server, nor make a later one look like a repetition', async () => {
    const { world, host, device, service } = await World.create();
    device.beforeCommit = full;
    await host.update('a', { displayString: 'unstored' });
    await settle();
    host.kill();
    device.beforeCommit = () => {};
    await (await world.start()).update('b', { displayString: 'later' });
    await settle();
    expect(service.applied.map(request => request.body.displayString)).toEqual(['unstored', 'later']);
  });

  test('that cannot note a save does not let the next start undo later changes with it', async () => {
    const { world, host, device, service, clock } = await World.create();
    device.setOnline(false);
    await host.connection.checkConnection();
    await host.update('a', { displayString: 'stored' });
    device.beforeCommit = full;
    device.setOnline(true);
    await host.update('a', { displayString: 'later' });
    await clock.advance(15_000);
    host.kill();
    device.beforeCommit = () => {};
    const next = await world.start();
    expect(service.applied.map(request => request.body.displayString)).toEqual(['stored', 'later']);
    expect([next.title('a'), next.getQueue()]).toEqual(['later', []]);
  });

  test.each([
    ['is read again', 2, true],
    ['is left alone if it stays so', Infinity, false],
  ])('that cannot be read %s', async (_, failures, isSupported) => {
    const { world, host, device, clock } = await World.create();
    device.setOnline(false);
    await host.update('a', { displayString: 'unsent' });
    host.kill();
    device.beforeRead = () => failures-- > 0 && Promise.reject(new Error('Unreadable'));
    const next = world.launch();
    const answer = next.create('n', { displayString: 'new' });
    await clock.advance(2000);
    await answer;
    expect(next.isStoreSupported()).toBe(isSupported);
    expect((await device.store.read({ shelf: 0 })).queue).toHaveLength(isSupported ? 2 : 1);
  });

  test('that the browser has thrown away gets the sign-in and the unsent work back, but no watermark', async () => {
    const { world, host, device } = await World.create();
    device.setOnline(false);
    await host.update('a', { displayString: 'before' });
    await settle();
    device.store = new MemoryStore();
    await host.update('b', { displayString: 'after' });
    host.kill();
    const next = await world.start();
    expect([next.data.accessToken.get(), next.getQueue().length, next.isListAvailableOffline(1)]).toEqual([
      'first-token',
      2,
      false,
    ]);
  });

  test.each<[string, Partial<Head>, Chunk['key']?]>([
    ['another layout', { layout: 16 }],
    ['a damaged record', {}, [0, 'lists', 0, 0]],
    ['a damaged entry', {}, [1, 'entries', 1, 0]],
  ])('with %s starts anew, keeping the sign-in and the unsent work', async (_, changes, key) => {
    const { world, host, device, service, clock } = await World.create();
    device.setOnline(false);
    await host.update('a', { displayString: 'unsent' });
    await settle();
    host.kill();
    const stored = (await device.store.read({ shelf: 0 })).head!;
    const head = { ...stored, ...changes, revision: stored.revision + 1 };
    await device.store.commit({
      head,
      chunks: key && [{ key, revision: head.revision, isKnown: true, records: [null] }],
    });

    (await world.start()).kill();
    const next = await world.start();
    expect([next.data.accessToken.get(), next.isListAvailableOffline(1), next.title('b')]).toEqual([
      'first-token',
      false,
      undefined,
    ]);
    device.setOnline(true);
    await clock.advance(15_000);
    expect(service.entries.get('a')?.displayString).toBe('unsent');
  });
});

describe('hosts on one store', () => {
  test('show each other’s waiting changes, and one of them sends each', async () => {
    const { world, host, device, service, clock } = await World.create();
    const other = await world.start();
    device.setOnline(false);
    await Promise.all([host.update('a', { displayString: 'here' }), other.create('n', { displayString: 'there' })]);
    await settle();
    expect(other.told()).toContain('changed a:here');
    expect(host.told()).toContain('added n:there');

    device.setOnline(true);
    await clock.advance(15_000);
    expect(service.applied).toHaveLength(2);
    for (const each of [host, other]) expect(each.serverData.entries(1).get('n')).toEqual(service.entries.get('n'));
  });

  test('tell an entry that was deleted from one whose list is no longer kept offline', async () => {
    const { world, host, service } = await World.create();
    const other = await world.start();
    await host.write(draft => draft.entries(1).delete('a'));
    await host.dropOfflineCopy(2);
    await settle();
    expect(other.told()).toEqual(['removed a:a']);

    await other.write(draft => {
      draft.listSynchronizations.set(copyOf(2));
      for (const entry of service.entries.values()) draft.entries(entry.listId).set({ ...entry });
    });
    expect([await storedUuids(world, 1), await storedUuids(world, 2)]).toEqual([['b'], ['c']]);
  });

  test('end a question together', async () => {
    const { world, host, service } = await World.create();
    const other = await world.start();
    service.fate = () => ({ code: 'C1', statusCode: 400, name: '', description: '' });
    await host.update('a', { displayString: 'refused' });
    await settle();
    other.told();
    host.answerQuestion('drop');
    await settle();
    expect([other.getOpenQuestion(), other.title('a')]).toEqual([undefined, 'a']);
    expect(other.told()).toContain('actionDropped');
  });

  test('sign out together, and a late write of the last user stays out of the store', async () => {
    const { world, host, device, service } = await World.create();
    const other = await world.start();
    let letThrough!: () => void;
    const gate = new Promise<void>(resolve => (letThrough = resolve));
    device.beforeCommit = ({ queued }) => queued?.length && gate;
    void other.update('a', { displayString: 'late' });
    await settle();
    await host.signIn({ user: userOf(2), token: 'second-token' });
    letThrough();
    await settle();
    expect([other.data.currentUser.get()?.id, other.getQueue(), other.title('a')]).toEqual([2, [], undefined]);
    expect(other.told()).toContain('CURRENT_USER');
    expect([service.arrivals, (await device.store.read({ shelf: 0 })).queue]).toEqual([[], []]);
  });
});
