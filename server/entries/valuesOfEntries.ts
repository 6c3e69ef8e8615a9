import type { SavedEntry } from '@/shared/records/entry';
import { atOnce } from '../core/atOnce';
import type { Context } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { nextTurn } from '../core/turns';

const heldValues = `SELECT json_group_object(key, CASE
    WHEN type IN ('true', 'false') THEN json(type)
    WHEN type IN ('array', 'object') THEN json(value)
    ELSE value END)
  FROM json_each(record) WHERE key IN (SELECT value FROM json_each(?))`;

/**
 * What entries of any list hold under these keys, by entry id. To read long entries whole would take ten times as long.
 * Where there are many of them, others are served in between.
 */
export async function valuesOfEntries<Held extends Partial<SavedEntry>>(
  c: Context,
  ids: number[],
  keys: string[],
): Promise<Map<number, Held>> {
  const sized = c.db.all<{ id: number; size: number }>(
    'SELECT id, octet_length(record) AS size FROM entries WHERE id IN (SELECT value FROM json_each(?))',
    [JSON.stringify(ids)],
  );
  const found = new Map<number, Held>();
  for (const group of inGroups(sized, atOnce.bytes, ({ size }) => size)) {
    if (found.size) await nextTurn(c);
    const rows = c.db.all<{ id: number; held: string }>(
      `SELECT entries.id, (${heldValues}) AS held
       FROM json_each(?) AS wanted CROSS JOIN entries ON entries.id = wanted.value`,
      [JSON.stringify(keys), JSON.stringify(group.map(({ id }) => id))],
    );
    for (const { id, held } of rows) found.set(id, JSON.parse(held));
  }
  return found;
}
