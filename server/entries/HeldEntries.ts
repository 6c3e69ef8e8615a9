import { chunk, compact, sumBy } from 'es-toolkit';
import { sortOrderOf } from '@/shared/entries/entryOrder';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { Element } from '@/shared/records/element';
import type { FileRecord, SavedEntry } from '@/shared/records/entry';
import { compileOrder } from '@/shared/sorting/compileOrder';
import type { OrderBy } from '@/shared/sorting/getListEntrySortingHandler';
import { KeptOrder } from '@/shared/sorting/KeptOrder';
import { atOnce } from '../core/atOnce';
import { perChange } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { heldUpFor, nextTurn } from '../core/turns';
import { roomForAnEdit, tooLarge } from '../core/withinSize';
import { bytesInMemory } from './bytesInMemory';
import type { EntryChange } from './entryEvents';
import { ListMemory } from './ListMemory';
import { partsOfList, partsWithUuids, storedEntries } from './storedEntries';

const keptOrders = 8;

/** All entries of a list are asked at once, and each has dozens of values: `Object.entries` would take five times as long. */
function linksOf(entry: SavedEntry | undefined): string[] {
  const links: string[] = [];
  for (const key in entry) {
    if (key.endsWith('_references')) for (const uuid of (entry[key] ?? []) as string[]) links.push(uuid);
    if (key.endsWith('_filesData')) for (const file of (entry[key] ?? []) as FileRecord[]) links.push(file.uuid);
  }
  return links;
}

/** With its place in what finds and sorts the entries of its list. */
const bytesOf = (entry: SavedEntry | undefined) => (entry ? bytesInMemory(entry) + 100 : 0);

/** All entries of one list, the trash included. What is looked up often is found without a walk over them. */
export class HeldEntries {
  lastUsed = 0;
  /** An edit that runs may have written entries here that are not in the database yet. */
  isInEdit = false;
  /** False while it is still being read. */
  isWhole = true;
  /** In bytes. */
  size = 0;
  readonly #byUuid = new Map<string, SavedEntry>();
  /** Undefined while unknown. */
  #bounds?: { lowest: number; highest: number };
  #referrers?: Map<string, Set<string>>;
  #orders = new Map<string, KeptOrder<SavedEntry>>();
  #schemaOfOrders?: ListSchema;

  /** To be called before anything is asked. */
  add(entries: SavedEntry[]): void {
    for (const entry of entries) this.#byUuid.set(entry.uuid, entry);
    this.size += sumBy(entries, bytesOf);
  }

  get(uuid: string): SavedEntry | undefined {
    return this.#byUuid.get(uuid);
  }

  uuids(): string[] {
    return [...this.#byUuid.keys()];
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
    this.size += bytesOf(entry) - bytesOf(before);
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

const memory = perServer(server => new ListMemory<HeldEntries>(server));

/** How often the running change has read a list in. */
const readings = perChange(() => new Map<number, number>());

/** Two lists that do not fit in together could push each other out thousands of times, once for each of their entries. */
const mostReadings = 3;

function readIn(c: Context, listId: number, most = mostReadings): HeldEntries | undefined {
  const count = readings(c).get(listId) ?? 0;
  if (count >= most || !isReadable(c, listId)) return undefined;
  readings(c).set(listId, count + 1);
  const entries = new HeldEntries();
  for (const part of partsOfList(c, listId)) {
    entries.add(part);
    if (!memory(c).makeRoom(entries.size)) return undefined;
  }
  memory(c).hold(listId, entries);
  return entries;
}

function use(c: Context, entries: HeldEntries): HeldEntries {
  entries.lastUsed = c.clock.now();
  return entries;
}

/** A list's entries, from memory. Ask for them anew after each edit: reading another list in may have let go of them. */
export function entriesOf(c: Context, listId: number): HeldEntries {
  const entries = memory(c).get(listId) ?? readIn(c, listId);
  if (!entries) throw tooLarge();
  return use(c, entries);
}

export const isHeld = (c: Context, listId: number): boolean => !!memory(c).get(listId);

/** For what a question keeps of a list. While that is in memory, or being read into it, both are the same entries. */
export function makeRoomForFound(c: Context, listId: number, bytes: number): void {
  if (!memory(c).hasAny(listId)) memory(c).makeRoom(bytes);
}

/** Those of these entries that the list still has. */
function partsNow(c: Context, listId: number, uuids: string[]): Iterable<SavedEntry[]> {
  const held = memory(c).get(listId);
  return held ? [compact(uuids.map(uuid => held.get(uuid)))] : partsWithUuids(c, uuids);
}

function* partsOfHeld(c: Context, listId: number, uuids: string[]): Generator<SavedEntry[]> {
  for (const some of chunk(uuids, 1000)) yield* partsNow(c, listId, some);
}

function uuidsInMemory(c: Context, listId: number): string[] | undefined {
  const held = memory(c).get(listId);
  return held && use(c, held).uuids();
}

function beginCopy(c: Context, listId: number): WeakRef<HeldEntries> {
  const copy = new HeldEntries();
  copy.isWhole = false;
  memory(c).hold(listId, copy);
  return new WeakRef(copy);
}

/** Does nothing once others have needed the copy's room, have read the list themselves or have changed it. */
function withCopy(
  c: Context,
  listId: number,
  copy: WeakRef<HeldEntries> | undefined,
  work: (entries: HeldEntries) => void,
): void {
  const entries = copy?.deref();
  if (entries && memory(c).holds(listId, entries)) work(entries);
}

/**
 * All entries of a list of any size, in parts with turns for others in between. It is held from then on if that pushes
 * out no other. No variable here may refer to the held list or to all of its entries: a slow question would keep them in
 * memory after the list was let go.
 */
export async function* entriesInTurns(c: Context, listId: number): AsyncGenerator<SavedEntry[]> {
  const uuids = uuidsInMemory(c, listId);
  const copy = uuids ? undefined : beginCopy(c, listId);
  try {
    for (const part of uuids ? partsOfHeld(c, listId, uuids) : partsOfList(c, listId)) {
      withCopy(c, listId, copy, entries => {
        entries.add(part);
        if (!memory(c).hasRoom(0)) memory(c).letGo(listId);
      });
      yield part;
      if (heldUpFor(c) > atOnce.timeOfQuestion) await nextTurn(c);
    }
    withCopy(c, listId, copy, entries => void (use(c, entries).isWhole = true));
  } finally {
    // Whoever asks may stop halfway.
    withCopy(c, listId, copy, entries => {
      if (!entries.isWhole) forgetEntries(c, listId);
    });
  }
}

/** To read so many entries one by one takes less time than to read a large list. */
const mostSingles = 1000;

/** How many the running change has read of a list that way. */
const singles = perChange(() => new Map<number, number>());

const hasRoomFor = (c: Context, listId: number) => isHeld(c, listId) || memory(c).hasRoom(memory(c).sizeOf(listId));

/** One entry of any list. Where the whole list would push others out of memory, or does not fit, only this entry is read. */
export function entryOf(c: Context, listId: number, uuid: string): SavedEntry | undefined {
  const count = singles(c).get(listId) ?? 0;
  const isWorthReading = count >= mostSingles || hasRoomFor(c, listId);
  const entries = memory(c).get(listId) ?? (isWorthReading ? readIn(c, listId, 1) : undefined);
  if (entries) return use(c, entries).get(uuid);
  singles(c).set(listId, count + 1);
  return storedEntries(c, 'uuid = ? AND listId = ?', [uuid, listId])[0];
}

/** For so few changed entries the database is asked who holds them. Many belong to a long change, which asks again and again. */
const mostAskedFor = 20;

/** False only where no entry holds any of these in the field. To find that out, no list is pushed out of memory. */
export function mayBeHeld(c: Context, { listId, uuid }: Element, uuids: readonly string[]): boolean {
  if (!uuids.length || uuids.length > mostAskedFor || hasRoomFor(c, listId)) return uuids.length > 0;
  const sql = `SELECT 1 FROM entries, json_each(record, ?) AS held
    WHERE listId = ? AND held.value IN (SELECT value FROM json_each(?)) LIMIT 1`;
  return c.db.column(sql, [`$."${uuid}_references"`, listId, JSON.stringify(uuids)]).length > 0;
}

/** Whatever changes several lists passes over those for which this is false, and serves the others. */
export const isReadable = (c: Context, listId: number): boolean => memory(c).sizeOf(listId) <= memory(c).bound('list');

/** The list is read from the database when it is next wanted. */
export const forgetEntries = (c: Context, listId: number): void => memory(c).forget(listId);

/** Where a list has no room for what all its entries are to get. Halfway, some would have it and others not. */
export function refuseForAll(c: Context, listId: number, growthOf: (entry: SavedEntry) => number): void {
  const entries = entriesOf(c, listId);
  if (entries.size + sumBy(entries.all(), growthOf) > memory(c).bound('growingList')) throw tooLarge();
}

/** Refuses an edit by which a list has grown beyond its share. A series may go on all the same. */
export function refuseOvergrowth(c: Context, listId: number, changes: readonly EntryChange[]): void {
  memory(c).makeRoom(0);
  const { size } = entriesOf(c, listId);
  if (size <= memory(c).bound('growingList')) return;
  const growthBy = ({ entry, before }: EntryChange) => bytesInMemory(entry) - bytesInMemory(before);
  const isAdded = ({ entry, before }: EntryChange) => !before && !entry.occurrence;
  const grown = sumBy(changes, growthBy);
  if (changes.some(isAdded) || grown > roomForAnEdit * changes.length || (grown > 0 && !isReadable(c, listId)))
    throw tooLarge();
}
