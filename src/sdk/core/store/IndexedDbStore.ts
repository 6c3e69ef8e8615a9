import { openDB, type DBSchema, type IDBPDatabase } from 'idb';
import type { Chunk, Commit, Contents, Head, OfflineStore, QueueRow } from './OfflineStore';

interface Layout extends DBSchema {
  keyValue: { key: 'head'; value: Head };
  chunks: { key: IDBValidKey; value: Chunk; indexes: { revision: number } };
  queue: { key: string; value: QueueRow };
}

const STORES = ['keyValue', 'chunks', 'queue'] as const;

/** The browser's offline store. Clearing it is a commit like any other, so that no other window can block it. */
export class IndexedDbStore implements OfflineStore {
  #connection: Promise<IDBPDatabase<Layout>> | undefined;
  #isClosed = false;
  #onCutOff: (() => void) | undefined;

  constructor(private readonly name = 'voxnik-offline-storage') {
    // Opens the database while the host is still being built. A failure is reported by the first operation.
    this.#using(async () => {}).catch(() => {});
  }

  read(which: Parameters<OfflineStore['read']>[0]): Promise<Contents> {
    return this.#using(async database => {
      const transaction = database.transaction(STORES);
      const stored = transaction.objectStore('chunks');
      const [head = null, queue, chunks] = await Promise.all([
        transaction.objectStore('keyValue').get('head'),
        transaction.objectStore('queue').getAll(),
        'shelf' in which
          ? stored.getAll(IDBKeyRange.bound([which.shelf], [which.shelf + 1], false, true))
          : stored.index('revision').getAll(IDBKeyRange.lowerBound(which.afterRevision, true)),
        transaction.done,
      ]);
      return { head, queue, chunks };
    });
  }

  commit({ head, clear, chunks = [], queued = [], unqueued = [] }: Commit): Promise<boolean> {
    return this.#using(async database => {
      // Only the queue must survive a power cut. All else can be fetched again.
      const durability = clear || queued.length || unqueued.length ? 'strict' : 'relaxed';
      const transaction = database.transaction(STORES, 'readwrite', { durability });
      // A failed request aborts the transaction, and is reported through that.
      const send = (request: Promise<unknown>) => void request.catch(() => {});
      send(transaction.done);

      const stored = await transaction.objectStore('keyValue').get('head');
      if (head.revision !== (stored?.revision ?? 0) + 1) return false;
      try {
        if (clear) for (const name of STORES) send(transaction.objectStore(name).clear());
        send(transaction.objectStore('keyValue').put(head, 'head'));
        for (const chunk of chunks) send(transaction.objectStore('chunks').put(chunk));
        for (const row of queued) send(transaction.objectStore('queue').put(row));
        for (const uuid of unqueued) send(transaction.objectStore('queue').delete(uuid));
      } catch (error) {
        transaction.abort();
        throw error;
      }
      await transaction.done.catch((error: unknown) => Promise.reject(transaction.error ?? error));
      return true;
    });
  }

  onCutOff(listener: () => void): void {
    this.#onCutOff = listener;
  }

  close(): void {
    this.#isClosed = true;
    this.#disconnect();
  }

  /** Browsers lose connections without notice, so after a failure the next operation opens a new one. */
  async #using<Result>(work: (database: IDBPDatabase<Layout>) => Promise<Result>): Promise<Result> {
    if (this.#isClosed) throw new Error('The offline store is closed.');
    try {
      return await work(await (this.#connection ??= this.#open()));
    } catch (error) {
      this.#disconnect();
      throw error;
    }
  }

  #open(): Promise<IDBPDatabase<Layout>> {
    return openDB<Layout>(this.name, 1, {
      upgrade(database) {
        database.createObjectStore('keyValue');
        database.createObjectStore('chunks', { keyPath: 'key' }).createIndex('revision', 'revision');
        database.createObjectStore('queue', { keyPath: 'uuid' });
      },
      blocking: () => this.#disconnect(),
      terminated: () => {
        this.#connection = undefined;
        this.#onCutOff?.();
      },
    });
  }

  #disconnect(): void {
    this.#connection?.then(
      database => database.close(),
      () => {},
    );
    this.#connection = undefined;
  }
}
