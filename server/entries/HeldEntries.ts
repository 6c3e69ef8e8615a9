import { MINUTE } from '@/shared/dates/zonedTime';
import { sortOrderOf } from '@/shared/entries/entryOrder';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { FileRecord, SavedEntry } from '@/shared/records/entry';
import { compileOrder } from '@/shared/sorting/compileOrder';
import type { OrderBy } from '@/shared/sorting/getListEntrySortingHandler';
import { KeptOrder } from '@/shared/sorting/KeptOrder';
import { type Context, perServer } from '../core/Context';
import { storedEntries } from './storedEntries';

const keptOrders = 8;
const idleTime = 30 * MINUTE;

/** All entries of a list are asked at once, and each has dozens of values: `Object.entries` would take five times as long. */
function linksOf(entry: SavedEntry | undefined): string[] {
  const links: string[] = [];
  for (const key in entry) {
    if (key.endsWith('_references')) for (const uuid of (entry[key] ?? []) as string[]) links.push(uuid);
    if (key.endsWith('_filesData')) for (const file of (entry[key] ?? []) as FileRecord[]) links.push(file.uuid);
  }
  return links;
}

/** All entries of one list, the trash included. What is looked up often is found without a walk over them. */
export class HeldEntries {
  lastUsed = 0;
  readonly #byUuid: Map<string, SavedEntry>;
  /** Undefined while unknown. */
  #bounds?: { lowest: number; highest: number };
  #referrers?: Map<string, Set<string>>;
  #orders = new Map<string, KeptOrder<SavedEntry>>();
  #schemaOfOrders?: ListSchema;

  constructor(entries: SavedEntry[]) {
    this.#byUuid = new Map(entries.map(entry => [entry.uuid, entry]));
  }

  get size(): number {
    return this.#byUuid.size;
  }

  get(uuid: string): SavedEntry | undefined {
    return this.#byUuid.get(uuid);
  }

  /** A copy, so that entries may be written during a walk. */
  all(): SavedEntry[] {
    return [...this.#byUuid.values()];
  }

  /** The trash included; valid until the next write. Without criteria (null) the manual order. */
  inOrder(orderBy: OrderBy, schema: ListSchema): readonly SavedEntry[] {
    if (schema !== this.#schemaOfOrders) this.#orders = new Map();
    this.#schemaOfOrders = schema;
    const key = JSON.stringify(orderBy ?? null);
    const scope = { listElements: schema.elements, taskData: schema.taskData };
    const kept = this.#orders.get(key) ?? new KeptOrder(compileOrder(orderBy, scope), this.#byUuid);
    this.#orders.delete(key);
    this.#orders.set(key, kept);
    if (this.#orders.size > keptOrders) this.#orders.delete(this.#orders.keys().next().value!);
    return kept.read();
  }

  sortOrderBounds() {
    if (!this.#bounds) {
      this.#bounds = { lowest: Infinity, highest: -Infinity };
      for (const entry of this.#byUuid.values()) this.#widenBounds(entry);
    }
    return this.#byUuid.size ? this.#bounds : null;
  }

  /** The entries of this list that name an entry's or a file's uuid in any of their fields. */
  referrersOf(uuid: string): SavedEntry[] {
    if (!this.#referrers) {
      this.#referrers = new Map();
      for (const entry of this.#byUuid.values()) this.#relink(entry.uuid, undefined, entry);
    }
    return [...(this.#referrers.get(uuid) ?? [])].map(referrer => this.#byUuid.get(referrer)!);
  }

  /** Only the memory; writes go through `editEntries`. Undefined removes the entry. */
  put(uuid: string, entry: SavedEntry | undefined): void {
    const before = this.#byUuid.get(uuid);
    if (entry) this.#byUuid.set(uuid, entry);
    else this.#byUuid.delete(uuid);
    for (const order of this.#orders.values()) order.note(before, entry);
    this.#relink(uuid, before, entry);

    const leftPlace = before && before.sortOrder !== entry?.sortOrder ? sortOrderOf(before) : NaN;
    if (leftPlace === this.#bounds?.lowest || leftPlace === this.#bounds?.highest) this.#bounds = undefined;
    if (entry) this.#widenBounds(entry);
  }

  #widenBounds(entry: SavedEntry) {
    if (!this.#bounds) return;
    const { lowest, highest } = this.#bounds;
    const place = sortOrderOf(entry);
    if (place < lowest || place > highest)
      this.#bounds = { lowest: Math.min(lowest, place), highest: Math.max(highest, place) };
  }

  #relink(uuid: string, before: SavedEntry | undefined, entry: SavedEntry | undefined) {
    const referrers = this.#referrers;
    if (!referrers) return;
    for (const target of linksOf(before)) {
      referrers.get(target)?.delete(uuid);
      if (!referrers.get(target)?.size) referrers.delete(target);
    }
    for (const target of linksOf(entry)) referrers.set(target, (referrers.get(target) ?? new Set<string>()).add(uuid));
  }
}

const held = perServer(() => new Map<number, HeldEntries>());

/** A list's entries, from memory. Reading one in lets go of the lists that nobody has used for half an hour. */
export function entriesOf(c: Context, listId: number): HeldEntries {
  const now = c.clock.now();
  let entries = held(c).get(listId);
  if (!entries) {
    for (const [id, { lastUsed }] of held(c)) if (lastUsed < now - idleTime) held(c).delete(id);
    entries = new HeldEntries(storedEntries(c, 'listId = ?', [listId]));
    held(c).set(listId, entries);
  }
  entries.lastUsed = now;
  return entries;
}

/** The list is read from the database when it is next wanted. */
export const forgetEntries = (c: Context, listId: number): void => void held(c).delete(listId);
