import type { Chunk, Commit, Contents, Head, OfflineStore, QueueRow } from './OfflineStore';

/** An offline store that lasts as long as the object does. */
export class MemoryStore implements OfflineStore {
  #head: Head | null = null;
  readonly #chunks = new Map<string, Chunk>();
  readonly #queue = new Map<string, QueueRow>();
  #isClosed = false;

  async read(which: Parameters<OfflineStore['read']>[0]): Promise<Contents> {
    this.#assertOpen();
    const chunks = [...this.#chunks.values()].filter(chunk =>
      'shelf' in which ? chunk.key[0] === which.shelf : chunk.revision > which.afterRevision,
    );
    return structuredClone({ head: this.#head, queue: [...this.#queue.values()], chunks });
  }

  async commit(commit: Commit): Promise<boolean> {
    this.#assertOpen();
    const { head, clear, chunks = [], queued = [], unqueued = [] } = structuredClone(commit);
    if (head.revision !== (this.#head?.revision ?? 0) + 1) return false;
    if (clear) for (const rows of [this.#chunks, this.#queue]) rows.clear();
    this.#head = head;
    for (const chunk of chunks) this.#chunks.set(chunk.key.join(), chunk);
    for (const row of queued) this.#queue.set(row.uuid, row);
    for (const uuid of unqueued) this.#queue.delete(uuid);
    return true;
  }

  close(): void {
    this.#isClosed = true;
  }

  #assertOpen(): void {
    if (this.#isClosed) throw new Error('The offline store is closed.');
  }
}
