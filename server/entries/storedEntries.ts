import { chunk } from 'es-toolkit';
import type { AllId } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import { newShortId } from '../core/secrets';
import { type Context, perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { Refusal } from '../core/Refusal';
import { identifiedBy, isUuid } from '../core/table';
import type { SqlValue } from '../database';
import type { EntryChange } from './entryEvents';

/** A text and what is searched of it are stored as two texts, which are the same. In memory they are one. */
function asEntry(record: string): SavedEntry {
  const entry = JSON.parse(record);
  for (const key in entry) {
    if (!key.endsWith('_searchText')) continue;
    const text = entry[key.replace('_searchText', '_text')];
    if (entry[key] === text) entry[key] = text;
  }
  return Object.freeze(entry);
}

/** Straight from the database, without bringing their list into memory. `clause` is the SQL after WHERE. */
export const storedEntries = (c: Context, clause: string, values: SqlValue[]): SavedEntry[] =>
  c.db.column<string>(`SELECT record FROM entries WHERE ${clause}`, values).map(asEntry);

/**
 * The bytes that an entry's record, or a part of it, takes in memory. A single letter beyond Latin makes all of a text
 * take two bytes a letter; only long records are looked through for such letters.
 */
const bytesOf = (part: string) => `iif(octet_length(record) > 10000 AND length(record) < octet_length(record),
  2 * length(${part}), octet_length(${part}))`;

/**
 * What the entry takes: the texts, and beside them so much for the entry and for each quotation mark, since every key,
 * text and link has two.
 */
const size = `${bytesOf('record')} + 1000 + 7 * (octet_length(record) - octet_length(replace(record, '"', '')))`;

/** The bytes that these entries take in memory, without reading them. */
export const sizeOfEntries = (c: Context, clause: string, values: SqlValue[]): number =>
  // Within a part of its own, the clause's LIMIT holds for what is added up.
  c.db.column<number>(`SELECT total(size) FROM (SELECT ${size} AS size FROM entries WHERE ${clause})`, values)[0]!;

/** The bytes of all that a list's entries hold in a field. */
export const sizeOfValues = (c: Context, { listId, uuid }: Element): number =>
  c.db.column<number>(
    `SELECT total(${bytesOf('held.value')}) FROM entries, json_each(record) AS held
     WHERE listId = ? AND held.key LIKE ? || '%'`,
    [listId, uuid],
  )[0]!;

/** The same as `storedEntries` for any number of them: with all their records beside them, they would take twice the room. */
export function storedInParts(c: Context, clause: string, values: SqlValue[], sizeOfAll: number): SavedEntry[] {
  const largestPart = c.settings.memory / 32;
  if (sizeOfAll <= largestPart) return storedEntries(c, clause, values);
  const sized = c.db.all<{ id: number; size: number }>(
    `SELECT id, ${size} AS size FROM entries WHERE ${clause}`,
    values,
  );
  const sql = 'SELECT record FROM json_each(?) CROSS JOIN entries ON entries.id = value';
  return inGroups(sized, largestPart, each => each.size).flatMap(part =>
    c.db.column<string>(sql, [JSON.stringify(part.map(({ id }) => id))]).map(asEntry),
  );
}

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
