import { chunk, sum } from 'es-toolkit';
import type { AllId } from '@/shared/records/base';
import type { SavedEntry } from '@/shared/records/entry';
import { atOnce } from '../core/atOnce';
import { newShortId } from '../core/secrets';
import { type Context, perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { Refusal } from '../core/Refusal';
import { identifiedBy, isUuid } from '../core/table';
import type { SqlValue } from '../database';
import type { EntryChange } from './entryEvents';

/**
 * A text and what is searched of it are stored as two texts, which are the same. In memory they are one. The copy takes a
 * sixth of the memory if there are many fields, on Node 20 only with a key before the spread.
 */
function asEntry(record: string): SavedEntry {
  const entry = JSON.parse(record);
  for (const key in entry) {
    if (!key.endsWith('_searchText')) continue;
    const text = entry[key.replace('_searchText', '_text')];
    if (entry[key] === text) entry[key] = text;
  }
  return Object.freeze({ occurrence: null, ...entry });
}

/** Straight from the database, without bringing their list into memory. `clause` is the SQL after WHERE. */
export const storedEntries = (c: Context, clause: string, values: SqlValue[]): SavedEntry[] =>
  c.db.column<string>(`SELECT record FROM entries WHERE ${clause}`, values).map(asEntry);

const inTheirOrder = 'FROM json_each(?) CROSS JOIN entries ON entries.id = value';

const entriesWithIds = (c: Context, ids: number[]): SavedEntry[] =>
  c.db.column<string>(`SELECT record ${inTheirOrder}`, [JSON.stringify(ids)]).map(asEntry);

/** For answers with many entries that may be long. It ends early where others would have to wait for it. */
export function pageOfEntries(c: Context, clause: string, values: SqlValue[]) {
  const sql = `SELECT id, octet_length(record) AS length FROM entries WHERE ${clause}`;
  const asked = c.db.all<{ id: number; length: number }>(sql, values);
  const [fitting = []] = inGroups(asked, atOnce.bytes, ({ length }) => length);
  const page = entriesWithIds(
    c,
    fitting.map(({ id }) => id),
  );
  return { page, isWhole: fitting.length === asked.length };
}

/** Those of these entries that still exist, each as it is when its part is read. */
function* partsWithIds(c: Context, ids: number[]): Generator<SavedEntry[]> {
  for (const some of chunk(ids, 1000)) {
    const sql = `SELECT entries.id, octet_length(record) AS length ${inTheirOrder}`;
    const sized = c.db.all<{ id: number; length: number }>(sql, [JSON.stringify(some)]);
    for (const part of inGroups(sized, atOnce.letters, ({ length }) => length))
      yield entriesWithIds(
        c,
        part.map(({ id }) => id),
      );
  }
}

/** All entries that the list has now. */
export const partsOfList = (c: Context, listId: number) =>
  partsWithIds(c, c.db.column<number>('SELECT id FROM entries WHERE listId = ?', [listId]));

export function partsWithUuids(c: Context, uuids: string[]) {
  const sql = 'SELECT entries.id FROM json_each(?) CROSS JOIN entries ON uuid = value';
  return partsWithIds(c, c.db.column<number>(sql, [JSON.stringify(uuids)]));
}

/** The bytes of a list's entries in the database, of some thousand at a time, so that others can be served in between. */
export function* lengthsInList(c: Context, listId: number): Generator<number> {
  const most = 5000;
  const sql = `SELECT count(*) AS count, total(length) AS length
    FROM (SELECT octet_length(record) AS length FROM entries WHERE listId = ? LIMIT ? OFFSET ?)`;
  for (let skip = 0; ; skip += most) {
    const { count, length } = c.db.get<{ count: number; length: number }>(sql, [listId, most, skip])!;
    yield length;
    if (count < most) return;
  }
}

export const lengthOfList = (c: Context, listId: number): number => sum([...lengthsInList(c, listId)]);

/** By id, short id or uuid, in whatever list it is. */
export function findStoredEntry(c: Context, allId: AllId): SavedEntry | undefined {
  const [[column, value]] = Object.entries(identifiedBy(allId)) as [[string, SqlValue]];
  return storedEntries(c, `${column} = ?`, [value])[0];
}

/** By id or short id. */
export function findStoredUuid(c: Context, allId: AllId): string | undefined {
  const [[column, value]] = Object.entries(identifiedBy(allId)) as [[string, SqlValue]];
  return c.db.column<string>(`SELECT uuid FROM entries WHERE ${column} = ?`, [value])[0];
}

export const wasDeleted = (c: Context, uuid: string): boolean =>
  c.db.column('SELECT 1 FROM deletedEntries WHERE uuid = ?', [uuid]).length > 0;

const ids = perServer(({ db }) => {
  const [last = 0] = db.column<number>("SELECT seq FROM sqlite_sequence WHERE name = 'entries'");
  return { last };
});

export function newEntryIds(c: Context, uuid: string): Pick<SavedEntry, 'id' | 'shortId'> {
  if (!isUuid(uuid)) throw new Refusal('BAD_REQUEST', 'The uuid is malformed.');
  return { id: ++ids(c).last, shortId: newShortId() };
}

const entriesAtOnce = 50;

/** Refuses a uuid that any entry has, or has had before it moved or was deleted. */
function insertEntries(c: Context, entries: SavedEntry[]) {
  const taken = `SELECT 1 FROM json_each(?) AS given WHERE EXISTS (SELECT 1 FROM entries WHERE uuid = given.value)
    OR EXISTS (SELECT 1 FROM deletedEntries WHERE uuid = given.value)
    OR EXISTS (SELECT 1 FROM entryMoves WHERE fromUuid = given.value) LIMIT 1`;
  if (c.db.column(taken, [JSON.stringify(entries.map(({ uuid }) => uuid))]).length)
    throw new Refusal('RESOURCE_ALREADY_EXISTS');
  const insert = (some: SavedEntry[]) =>
    c.db.run(
      `INSERT INTO entries (id, shortId, uuid, listId, updated_at, deprecated_at, record)
       VALUES ${some.map(() => '(?, ?, ?, ?, ?, ?, ?)').join()}`,
      some.flatMap(entry => {
        const { id, shortId, uuid, listId, updated_at, deprecated_at } = entry;
        return [id, shortId, uuid, listId, updated_at, deprecated_at, JSON.stringify(entry)];
      }),
    );
  // Only full groups, so that the number of prepared statements stays small.
  for (const some of chunk(entries, entriesAtOnce))
    if (some.length === entriesAtOnce) insert(some);
    else for (const entry of some) insert([entry]);
}

export function storeEntries(c: Context, changes: EntryChange[]): void {
  const created = changes.flatMap(({ entry, before }) => (before ? [] : [entry]));
  if (created.length) insertEntries(c, created);
  for (const { entry, before } of changes) {
    const values = [entry.updated_at, entry.deprecated_at, JSON.stringify(entry), entry.id];
    if (before) c.db.run('UPDATE entries SET updated_at = ?, deprecated_at = ?, record = ? WHERE id = ?', values);
  }
}

export function eraseEntry(c: Context, { id, uuid }: SavedEntry): void {
  c.db.run('DELETE FROM entries WHERE id = ?', [id]);
  c.db.run('INSERT INTO deletedEntries VALUES (?)', [uuid]);
}
