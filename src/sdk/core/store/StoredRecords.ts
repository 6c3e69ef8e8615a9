import { isEqual, pick } from 'es-toolkit';
import { entryOf } from '../resources/entryOf';
import type { ListSynchronization } from '../resources/ListSynchronization';
import type { Partition } from '../resources/Partition';
import type { State } from '../resources/State';
import type { Step } from '../resources/Step';
import { listTableNames, tables, type Key, type TableName } from '../resources/tables';
import { ChunkLayout } from './ChunkLayout';
import { START_SHELF, type Chunk } from './OfflineStore';

const shelfOf = ({ rules, scope }: Partition) => (rules.isLazy ? scope : START_SHELF);

const asStored = ({ rules: { withheld } }: Partition, record: unknown) =>
  withheld && record ? { ...record, ...withheld } : record;

const withHeldSecrets = ({ rules: { withheld } }: Partition, stored: unknown, held: object) =>
  withheld ? { ...(stored as object), ...pick(held as Record<string, unknown>, Object.keys(withheld)) } : stored;

export const isSound = ({ key, records }: Chunk) =>
  Object.hasOwn(tables, key[1]) && Array.isArray(records) && records.every(record => record != null);

/**
 * How the server's layer of the state differs from the store: turns the difference into chunks to write, and chunks
 * that were read into the state. A list's records belong in the store exactly while it has a synchronization record.
 */
export class StoredRecords {
  #layouts = new Map<Partition, ChunkLayout>();
  #unstored = new Map<Partition, Set<Key>>();
  /** The lists that had a synchronization record after the last step. */
  #keptLists = new Set<number>();
  /** The step that brings chunks in: what it writes is stored already. */
  #absorbed: Step['written'] | undefined;

  constructor(private readonly state: State) {
    state.onWritten(written => {
      for (const [partition, keys] of written) {
        if (written !== this.#absorbed) this.#mark(partition, keys);
        if (partition.table === 'listSynchronizations') for (const listId of keys) this.#follow(listId as number);
      }
    });
  }

  /** The store holds nothing any more. */
  reset(): void {
    this.#layouts = new Map();
    this.#unstored = new Map();
    this.#keptLists = new Set();
  }

  /** These have to be read before their chunks can be written. */
  unstoredShelves(): number[] {
    return [...this.#unstored.keys()].map(shelfOf);
  }

  /** What the next commit has to write. Its outcome is told to `settle`. */
  takeUnstored(revision: number): { chunks: Chunk[]; settle(isStored: boolean): void } {
    const taken = this.#unstored;
    const unstored = (this.#unstored = new Map());
    const chunks: Chunk[] = [];
    const updates = [...taken].map(([partition, keys]) => {
      const layout = this.#layoutOf(partition);
      const isKept = this.#isKept(partition);
      const isKnown = isKept && partition.isKnown;
      const plan = isKept ? layout.plan(keys) : layout.planRemoval();
      for (const [index, keys] of plan) {
        const records = keys.map(key => asStored(partition, partition.base.get(key)));
        chunks.push({ key: [shelfOf(partition), partition.table, partition.scope, index], revision, isKnown, records });
      }
      return () => {
        layout.update(plan);
        layout.isKnown = isKnown;
      };
    });
    return {
      chunks,
      settle: isStored => {
        if (isStored) for (const update of updates) update();
        else if (unstored === this.#unstored) for (const [partition, keys] of taken) this.#mark(partition, keys);
      },
    };
  }

  /** Brings read chunks into the state. What this host has yet to write stays, unless it is older or was deleted. */
  absorb(step: Step, chunks: Chunk[]): void {
    this.#absorbed = step.written;
    const synchronizations = this.state.partition('listSynchronizations', 0);
    const copyOf = (listId: number) =>
      (synchronizations.base.get(listId) as ListSynchronization | undefined)?.created_at;
    const formerCopies = new Map([...this.#keptLists].map(listId => [listId, copyOf(listId)]));

    const byPartition = new Map<Partition, Chunk[]>([[synchronizations, []]]);
    for (const chunk of chunks.filter(isSound).sort((a, b) => a.key[3] - b.key[3])) {
      entryOf(byPartition, this.state.partition(chunk.key[1] as TableName, chunk.key[2]), () => []).push(chunk);
    }
    for (const [partition, own] of byPartition) {
      const { rules, scope } = partition;
      const layout = this.#layoutOf(partition);
      const gone = layout.update(new Map(own.map(({ key, records }) => [key[3], records.map(rules.keyOf)])));
      // Where a list's copy has ended or begun anew, records that left the store were not deleted.
      const isDeleted = rules.kind !== 'list' || formerCopies.get(scope) === copyOf(scope);
      if (this.#isKept(partition)) {
        for (const key of gone) {
          if (isDeleted) step.takeOut(partition, key);
          else if (partition.base.has(key)) step.put(partition, key, undefined);
        }
      }
      for (const chunk of own) for (const record of chunk.records) this.#takeIn(step, partition, record);
      if (own[0]?.key[3] === 0) {
        if (partition.isKnown === layout.isKnown) step.setKnown(partition, own[0].isKnown);
        layout.isKnown = own[0].isKnown;
      }
    }
  }

  #takeIn(step: Step, partition: Partition, stored: unknown): void {
    const key = partition.rules.keyOf(stored);
    const held = partition.base.get(key) as { updated_at?: string; created_at?: string } | undefined;
    const record = held ? withHeldSecrets(partition, stored, held) : stored;
    if (this.#unstored.get(partition)?.has(key)) {
      // Watermarks only count for the copy that they were reached in.
      const isOfOtherCopy =
        partition.table === 'listSynchronizations' && held?.created_at !== (record as ListSynchronization).created_at;
      if (!held || (!held.updated_at && !isOfOtherCopy)) return;
    }
    step.takeIn(partition, key, record);
    const now = partition.base.get(key);
    if (now !== record && !isEqual(now, record)) this.#mark(partition, [key]);
  }

  /** When a list gets or loses its synchronization record, all that is held of it enters or leaves the store. */
  #follow(listId: number): void {
    const isKept = Boolean(this.state.server.listSynchronizations.get(listId));
    if (isKept === this.#keptLists.has(listId)) return;
    if (isKept) this.#keptLists.add(listId);
    else this.#keptLists.delete(listId);
    for (const table of listTableNames) {
      const partition = this.state.partition(table, listId);
      const layout = this.#layoutOf(partition);
      const missing = [...partition.base.keys()].filter(key => !layout.has(key));
      if (!isKept || missing.length || partition.isKnown !== layout.isKnown) this.#mark(partition, missing);
    }
  }

  #isKept({ rules, scope }: Partition): boolean {
    return rules.kind !== 'list' || Boolean(this.state.server.listSynchronizations.get(scope));
  }

  #mark(partition: Partition, keys: Iterable<Key>): void {
    const unstored = entryOf(this.#unstored, partition, () => new Set());
    for (const key of keys) unstored.add(key);
  }

  #layoutOf(partition: Partition): ChunkLayout {
    return entryOf(this.#layouts, partition, () => new ChunkLayout(partition));
  }
}
