import { sortBy } from 'es-toolkit';
import { MINUTE } from '@/shared/dates/zonedTime';
import type { Context } from '../core/Context';
import { sizeOfEntries } from './storedEntries';

/** Of the memory that Node may use. What lists leave is for requests, their answers and everything else. */
const shares = {
  allLists: 1 / 2,
  /** A little more than a list can grow to, because who has trashed a task is noted there too. */
  reading: 0.35,
  growth: 1 / 3,
  newEntries: 1 / 4,
  /** What a question has found in lists that may have been let go since. */
  findings: 1 / 3,
};

type Share = keyof typeof shares;

const idleTime = 30 * MINUTE;

interface List {
  lastUsed: number;
  /** An edit that runs may have written entries here that are not in the database yet. */
  isInEdit: boolean;
}

/**
 * The lists that are held in memory. All of them together, and each by itself, keep to a share of what Node may use.
 * Without a bound the server would end, and again at each start that goes on with what had filled it.
 */
export class ListMemory<Held extends List> {
  readonly #lists = new Map<number, Held>();
  /** In bytes, also of lists that are not held: nothing changes those. */
  readonly #sizes = new Map<number, number>();
  /** The lists whose size was counted along with edits. They may be smaller. */
  readonly #estimated = new Set<number>();
  /** Of the lists that are held. */
  #total = 0;

  constructor(private readonly server: Context) {}

  get(listId: number): Held | undefined {
    return this.#lists.get(listId);
  }

  /** Makes room for what `read` gives, and holds it. Undefined where the list is too large for that. */
  take(listId: number, read: (size: number) => Held): Held | undefined {
    const idleSince = this.server.clock.now() - idleTime;
    for (const [id, { lastUsed }] of this.#lists) if (lastUsed < idleSince) this.#letGo(id);
    const size = this.#exactSizeOf(listId);
    if (size > this.bound('reading') || !this.makeRoom(size)) return undefined;
    const held = read(size);
    this.#lists.set(listId, held);
    this.#total += size;
    return held;
  }

  forget(listId: number): void {
    this.#letGo(listId);
    this.#sizes.delete(listId);
  }

  bound(share: Share): number {
    return this.server.settings.memory * shares[share];
  }

  sizeOf(listId: number): number {
    return this.#sizes.get(listId) ?? this.#measure(listId);
  }

  /** Whether the list is held, or can be without letting go of others. */
  hasRoomFor(listId: number): boolean {
    return this.#lists.has(listId) || this.#total + this.sizeOf(listId) <= this.bound('allLists');
  }

  /** `further` bytes are to be added to the list. */
  exceeds(listId: number, share: Share, further = 0): boolean {
    const most = this.bound(share) - further;
    return this.sizeOf(listId) > most && this.#exactSizeOf(listId) > most;
  }

  /** Counts along with an edit. */
  grow(listId: number, bytes: number): void {
    this.#resize(listId, this.sizeOf(listId) + bytes);
    this.#estimated.add(listId);
    this.makeRoom(0);
  }

  /** Lets go of the lists that were used longest ago, as far as it takes. False where that is not enough. */
  makeRoom(bytes: number): boolean {
    const most = this.bound('allLists') - bytes;
    if (this.#total <= most) return true;
    for (const [id, { isInEdit }] of sortBy([...this.#lists], [([, list]) => list.lastUsed])) {
      if (isInEdit) continue;
      this.#letGo(id);
      if (this.#total <= most) return true;
    }
    for (const id of this.#lists.keys()) this.#exactSizeOf(id);
    return this.#total <= most;
  }

  #letGo(listId: number) {
    if (this.#lists.delete(listId)) this.#total -= this.#sizes.get(listId)!;
  }

  #resize(listId: number, size: number) {
    if (this.#lists.has(listId)) this.#total += size - this.#sizes.get(listId)!;
    this.#sizes.set(listId, size);
  }

  #exactSizeOf(listId: number): number {
    return this.#estimated.has(listId) ? this.#measure(listId) : this.sizeOf(listId);
  }

  #measure(listId: number): number {
    const size = sizeOfEntries(this.server, 'listId = ?', [listId]);
    this.#resize(listId, size);
    this.#estimated.delete(listId);
    return size;
  }
}
