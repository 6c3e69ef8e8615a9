import type { AllId } from '@/shared/records/base';
import type { SavedEntry } from '@/shared/records/entry';
import { newShortId } from '../core/secrets';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { identifiedBy, isUuid } from '../core/table';
import type { SqlValue } from '../database';

/** Straight from the database, without bringing their list into memory. `clause` is the SQL after WHERE. */
export const storedEntries = (c: Context, clause: string, values: SqlValue[]): SavedEntry[] =>
  c.db
    .column<string>(`SELECT record FROM entries WHERE ${clause}`, values)
    .map(record => Object.freeze(JSON.parse(record)));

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

/** Gives a new entry its row and its ids. Refuses a uuid that any entry has or has had. */
export function reserveEntry(c: Context, listId: number, uuid: string): Pick<SavedEntry, 'id' | 'shortId'> {
  if (!isUuid(uuid)) throw new Refusal('BAD_REQUEST', 'The uuid is malformed.');
  const shortId = newShortId();
  const sql = 'INSERT INTO entries (shortId, uuid, listId) VALUES (?, ?, ?) ON CONFLICT (uuid) DO NOTHING RETURNING id';
  const [id] = wasDeleted(c, uuid) ? [] : c.db.column<number>(sql, [shortId, uuid, listId]);
  if (id === undefined) throw new Refusal('RESOURCE_ALREADY_EXISTS');
  return { id, shortId };
}

export function storeEntry(c: Context, entry: SavedEntry): void {
  const values = [entry.updated_at, entry.deprecated_at, JSON.stringify(entry), entry.id];
  c.db.run('UPDATE entries SET updated_at = ?, deprecated_at = ?, record = ? WHERE id = ?', values);
}

export function eraseEntry(c: Context, { id, uuid }: SavedEntry): void {
  c.db.run('DELETE FROM entries WHERE id = ?', [id]);
  c.db.run('INSERT INTO deletedEntries VALUES (?)', [uuid]);
}
