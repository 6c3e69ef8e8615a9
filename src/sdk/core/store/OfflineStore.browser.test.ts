import { deleteDB } from 'idb';
import { describe, expect, onTestFinished, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import { IndexedDbStore } from './IndexedDbStore';
import { MemoryStore } from './MemoryStore';
import type { Chunk, OfflineStore } from './OfflineStore';

const head = (revision: number) => ({ layout: 17, revision, clearedAt: 0, name: 'store', lastSaveNumber: 0 });
const chunk = (shelf: number, revision: number, ...records: unknown[]): Chunk => ({
  key: [shelf, 'entries', shelf, 0],
  revision,
  isKnown: false,
  records,
});
const row = (uuid: string) => ({ uuid, position: 1, action: { uuid } });

/** Each gives the same store as two hosts see it. */
const kinds: Record<string, () => [OfflineStore, OfflineStore]> = {
  MemoryStore() {
    const store = new MemoryStore();
    return [store, store];
  },
  IndexedDbStore() {
    const name = newUuid();
    onTestFinished(() => deleteDB(name));
    return [new IndexedDbStore(name), new IndexedDbStore(name)];
  },
};

describe.each(Object.entries(kinds))('%s', (_, open) => {
  test('reads by shelf and by revision what was committed', async () => {
    const [store, other] = open();
    expect(await store.read({ shelf: 0 })).toEqual({ head: null, queue: [], chunks: [] });
    await store.commit({
      head: head(1),
      chunks: [chunk(1, 1, 'a'), chunk(2, 1, 'b'), chunk(10, 1)],
      queued: [row('x'), row('y')],
    });
    await store.commit({ head: head(2), chunks: [chunk(2, 2, 'c')], unqueued: ['x'] });
    expect(await other.read({ shelf: 1 })).toEqual({ head: head(2), queue: [row('y')], chunks: [chunk(1, 1, 'a')] });
    expect((await other.read({ afterRevision: 1 })).chunks).toEqual([chunk(2, 2, 'c')]);
  });

  test('takes one of two commits on the same revision', async () => {
    const stores = open();
    const outcomes = await Promise.all(
      stores.map((store, n) => store.commit({ head: head(1), queued: [row(`${n}`)] })),
    );
    expect(outcomes.toSorted()).toEqual([false, true]);
    expect((await stores[0].read({ shelf: 0 })).queue).toEqual([row(`${outcomes.indexOf(true)}`)]);
  });

  test('keeps nothing of a commit that fails', async () => {
    const [store] = open();
    await store.commit({ head: head(1), queued: [row('x')] });
    const chunks = [chunk(1, 2, 'fine'), chunk(2, 2, () => 'cannot be stored')];
    await expect(store.commit({ head: head(2), clear: true, chunks })).rejects.toThrow();
    expect(await store.read({ afterRevision: 0 })).toEqual({ head: head(1), queue: [row('x')], chunks: [] });
  });

  test('is emptied while another host has it open, and fails once it is closed', async () => {
    const [store, other] = open();
    await other.commit({ head: head(1), chunks: [chunk(1, 1, 'old')], queued: [row('x')] });
    await store.commit({ head: head(2), clear: true, chunks: [chunk(0, 2, 'kept')] });
    expect(await other.read({ afterRevision: 0 })).toEqual({ head: head(2), queue: [], chunks: [chunk(0, 2, 'kept')] });
    store.close();
    await expect(store.read({ shelf: 0 })).rejects.toThrow('closed');
  });
});
