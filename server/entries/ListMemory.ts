import { sortBy, sumBy } from 'es-toolkit';
import type { Context } from '../core/Context';
import { bytesInMemory } from './bytesInMemory';
import { lengthOfList, partsOfList } from './storedEntries';

/** Of the memory that Node may use. What lists leave is for requests, their answers and everything else. */
const shares = {
  allLists: 1 / 2,
  /** Of a list that takes more, only pages are read. */
  list: 1 / 3,
  /** A list that takes more does not grow. */
  growingList: 1 / 4,
};

interface List {
  /** In bytes. */
  readonly size: number;
  lastUsed: number;
  /** An edit that runs may have written entries here that are not in the database yet. */
  isInEdit: boolean;
  /** False while it is still being read. */
  isWhole: boolean;
}

/**
 * The lists that are held in memory. All of them together, and each by itself, keep to a share of what Node may use.
 * Without a bound the server would end, and again at each start that goes on with what had filled it.
 */
export class ListMemory<Held extends List> {
  readonly #lists = new Map<number, Held>();
  /** Of lists that are not held. Nothing changes those. */
  readonly #sizes = new Map<number, number>();
  #hasLackedRoom = false;

  constructor(private readonly server: Context) {}

  get(listId: number): Held | undefined {
    const list = this.#lists.get(listId);
    return list?.isWhole ? list : undefined;
  }

  /** Whole or as far as it was read. */
  hasAny(listId: number): boolean {
    return this.#lists.has(listId);
  }

  /** There must be room. */
  hold(listId: number, list: Held): void {
    this.#lists.set(listId, list);
  }

  /** False once others have needed the room, have read the list themselves or have changed it. */
  holds(listId: number, list: Held): boolean {
    return this.#lists.get(listId) === list;
  }

  forget(listId: number): void {
    this.#lists.delete(listId);
    this.#sizes.delete(listId);
  }

  bound(share: keyof typeof shares): number {
    return this.server.settings.memory * shares[share];
  }

  sizeOf(listId: number): number {
    const known = this.get(listId)?.size ?? this.#sizes.get(listId);
    if (known !== undefined) return known;
    let size = lengthOfList(this.server, listId);
    // Most lists take less in memory.
    if (size > this.bound('list')) size = this.#measure(listId);
    this.#sizes.set(listId, size);
    return size;
  }

  /** Whether these bytes can be held without letting go of any list. */
  hasRoom(bytes: number): boolean {
    return sumBy([...this.#lists.values()], list => list.size) + bytes <= this.bound('allLists');
  }

  /** Lets go of the lists that were used longest ago, as far as it takes. False where that is not enough. */
  makeRoom(bytes: number): boolean {
    if (this.hasRoom(bytes)) return true;
    for (const [id, { isInEdit }] of sortBy([...this.#lists], [([, list]) => list.lastUsed])) {
      if (isInEdit) continue;
      this.letGo(id);
      if (this.hasRoom(bytes)) return true;
    }
    return false;
  }

  /** For want of room. */
  letGo(listId: number): void {
    const list = this.get(listId);
    if (list) this.#sizes.set(listId, list.size);
    this.#lists.delete(listId);
    if (this.#hasLackedRoom) return;
    this.#hasLackedRoom = true;
    console.warn(
      'The lists no longer fit into memory together, so some answers take longer. README.md shows how to give Node more.',
    );
  }

  /** Not to the end where it is too much. */
  #measure(listId: number): number {
    let size = 0;
    for (const part of partsOfList(this.server, listId)) {
      size += sumBy(part, bytesInMemory);
      if (size > this.bound('list')) break;
    }
    return size;
  }
}
