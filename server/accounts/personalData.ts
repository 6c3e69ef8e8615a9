import { omitBy } from 'es-toolkit';
import type { UserChange } from '../core/change';
import { Table } from '../core/table';
import { members } from '../organizations/tables';
import { reachOf } from '../sharing/reach';

const tablesOfSecrets = ['sessions', 'saves', 'longChanges', 'devices'];

/** In any other table, a column with a secret is known by its name. */
const withoutSecrets = (row: Record<string, unknown>) => omitBy(row, (_, column) => /^sealed|Hash(es)?$/.test(column));

/** The person's record, their lists, and their rows of every table that has such; so no feature can be forgotten. */
export function personalData(c: UserChange): Record<string, unknown> {
  const owned = c.db.all<{ name: string; owner: string }>(
    `SELECT tables.name, columns.name AS owner FROM sqlite_schema AS tables, pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table' AND columns.name IN ('userId', 'receiverId', 'uploaderId')`,
  );
  const rows = owned
    .filter(({ name }) => !tablesOfSecrets.includes(name))
    .map(({ name, owner }) => [name, new Table(c, name).select(`WHERE ${owner} = ?`, [c.user.id]).map(withoutSecrets)]);
  const membership = members(c).find(c.user.id) ?? null;
  return { user: c.user, membership, workspaces: reachOf(c, c.user.id).workspaces, ...Object.fromEntries(rows) };
}
