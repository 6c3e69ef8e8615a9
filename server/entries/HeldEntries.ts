import { sumBy } from 'es-toolkit';
import { sortOrderOf } from '@/shared/entries/entryOrder';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues, FileRecord, SavedEntry } from '@/shared/records/entry';
import { compileOrder } from '@/shared/sorting/compileOrder';
import type { OrderBy } from '@/shared/sorting/getListEntrySortingHandler';
import { KeptOrder } from '@/shared/sorting/KeptOrder';
import { perChange } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { lengthInJson } from '../core/lengthInJson';
import { Refusal } from '../core/Refusal';
import type { SqlValue } from '../database';
import type { EntryChange } from './entryEvents';
import { ListMemory } from './ListMemory';
import { sizeOfEntries, sizeOfValues, storedEntries, storedInParts } from './storedEntries';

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

/** All entries of one list, the trash included. What is looked up often is found without a walk over them. */
export class HeldEntries {
  lastUsed = 0;
  /** An edit that runs may have written entries here that are not in the database yet. */
  isInEdit = false;
  readonly #byUuid: Map<string, SavedEntry>;
  /** Undefined while unknown. */
  #bounds?: { lowest: number; highest: number };
  #referrers?: Map<string, Set<string>>;
  #orders = new Map<string, KeptOrder<SavedEntry>>();
  #schemaOfOrders?: ListSchema;

  constructor(entries: SavedEntry[]) {
    this.#byUuid = new Map(entries.map(entry => [entry.uuid, entry]));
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

const tooLarge = () => new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_STORE');

const memory = perServer(server => new ListMemory<HeldEntries>(server));

/** How often the running change has read a list in. */
const readings = perChange(() => new Map<number, number>());

/** Two lists that do not fit in together could push each other out thousands of times, once for each of their entries. */
const mostReadings = 3;

function readIn(c: Context, listId: number, most = mostReadings): HeldEntries | undefined {
  const count = readings(c).get(listId) ?? 0;
  if (count >= most) return undefined;
  readings(c).set(listId, count + 1);
  const read = (size: number) => new HeldEntries(storedInParts(c, 'listId = ?', [listId], size));
  return memory(c).take(listId, read);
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

/** A part of a list for a single answer, straight from the database. `clause` is the SQL after WHERE. */
export function pageOfList(c: Context, listId: number, clause: string, values: SqlValue[]): SavedEntry[] {
  const size = sizeOfEntries(c, clause, values);
  if (size > memory(c).bound('reading') || !memory(c).makeRoom(size)) throw tooLarge();
  return storedInParts(c, clause, values, size);
}

/** To read so many entries one by one takes less time than to read a large list. */
const mostSingles = 1000;

/** How many the running change has read of a list that way. */
const singles = perChange(() => new Map<number, number>());

/** One entry of any list. Where the whole list would push others out of memory, or does not fit, only this entry is read. */
export function entryOf(c: Context, listId: number, uuid: string): SavedEntry | undefined {
  const count = singles(c).get(listId) ?? 0;
  const isWorthReading = count >= mostSingles || memory(c).hasRoomFor(listId);
  const entries = memory(c).get(listId) ?? (isWorthReading ? readIn(c, listId, 1) : undefined);
  if (entries) return use(c, entries).get(uuid);
  singles(c).set(listId, count + 1);
  return storedEntries(c, 'uuid = ? AND listId = ?', [uuid, listId])[0];
}

/** For so few changed entries the database is asked who holds them. Many belong to a long change, which asks again and again. */
const mostAskedFor = 20;

/** False only where no entry holds any of these in the field. To find that out, no list is pushed out of memory. */
export function mayBeHeld(c: Context, { listId, uuid }: Element, uuids: readonly string[]): boolean {
  if (!uuids.length || uuids.length > mostAskedFor || memory(c).hasRoomFor(listId)) return uuids.length > 0;
  const sql = `SELECT 1 FROM entries, json_each(record, ?) AS held
    WHERE listId = ? AND held.value IN (SELECT value FROM json_each(?)) LIMIT 1`;
  return c.db.column(sql, [`$."${uuid}_references"`, listId, JSON.stringify(uuids)]).length > 0;
}

/** Whatever looks at several lists passes over those for which this is false, and serves the others. */
export const isReadable = (c: Context, listId: number): boolean => !memory(c).exceeds(listId, 'reading');

/** Without reading the list. */
export function refuseUnreadable(c: Context, listId: number): void {
  if (!isReadable(c, listId)) throw tooLarge();
}

/** An entry takes up to so much more in memory than its JSON text is long: long texts twice, many short values thrice. */
const mostBytesPerLetter = 3;

/**
 * For a question across lists: what it finds stays in memory also when the list where it was found is let go. To be
 * called with all that was found so far, after each list.
 */
export function refuseTooMuch(c: Context) {
  let read = 0;
  return (listId: number, found: readonly Entry[]): void => {
    read += memory(c).sizeOf(listId);
    // To add up the findings takes a moment, and those of a single list are in memory with it.
    const mayBeTooMuch = read > memory(c).bound('reading');
    if (mayBeTooMuch && sumBy(found, lengthInJson) * mostBytesPerLetter > memory(c).bound('findings')) throw tooLarge();
  };
}

/** The list is read from the database when it is next wanted. */
export const forgetEntries = (c: Context, listId: number): void => memory(c).forget(listId);

/** Where a list has taken all that it may. */
export function refuseNewEntries(c: Context, listId: number): void {
  if (memory(c).exceeds(listId, 'newEntries')) throw tooLarge();
}

/** Where a list has no room for values that all its entries are to get. Halfway, some would have them and others not. */
export function refuseForAll(c: Context, listId: number, values: EntryValues): void {
  const [count = 0] = c.db.column<number>('SELECT count(*) FROM entries WHERE listId = ?', [listId]);
  if (memory(c).exceeds(listId, 'growth', count * lengthInJson(values) * 1.5)) throw tooLarge();
}

/** The same for a copy of all that the entries hold in a field. With it, the list takes at most twice as much. */
export function refuseCopyOf(c: Context, field: Element): void {
  const lacks = (bytes: number) => memory(c).exceeds(field.listId, 'growth', bytes);
  if (lacks(memory(c).sizeOf(field.listId)) && lacks(sizeOfValues(c, field))) throw tooLarge();
}

/** In a list that has no room left, a word may still grow, but no more is added. */
const roomForAnEdit = 1000;

/** Whether so many more letters in `count` of a list's entries will be refused. */
export const lacksRoomFor = (c: Context, listId: number, letters: number, count: number): boolean =>
  letters > roomForAnEdit * count && memory(c).exceeds(listId, 'growth', letters);

/** Counts what an edit has stored in a list, or refuses it. To be called after deletions too: there may be room again. */
export function countChanges(c: Context, listId: number, changes: readonly EntryChange[]): void {
  const added = sumBy(changes, ({ entry, before }) => lengthInJson(entry) - (before ? lengthInJson(before) : 0));
  memory(c).grow(listId, added > 0 ? added * mostBytesPerLetter : added);
  if (added <= 0 || !memory(c).exceeds(listId, 'growth')) return;
  if (added > roomForAnEdit * changes.length || !isReadable(c, listId)) throw tooLarge();
}
