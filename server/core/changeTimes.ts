import type { IsoTime } from '@/shared/records/base';
import type { Change } from './change';
import type { Context } from './Context';
import { stamp } from './stamp';

/**
 * When something of a kind last changed for its owner. Devices compare these times to learn what they missed; unlike
 * the newest record's own time they also move on when something is removed.
 */
function changeTimes<Kind extends string>(tableName: string, owner: string, kinds: readonly Kind[]) {
  return {
    /** `at` is the changed record's own time, where there is one. */
    mark(c: Change, ownerIds: number | Iterable<number>, kind: Kind, at: IsoTime = stamp(c)): void {
      const sql = `INSERT INTO ${tableName} VALUES (?, ?, ?)
        ON CONFLICT DO UPDATE SET changed_at = max(changed_at, excluded.changed_at)`;
      for (const id of typeof ownerIds === 'number' ? [ownerIds] : ownerIds) c.db.run(sql, [id, kind, at]);
    },
    /** Every kind, null where nothing ever happened. */
    of(c: Context, ownerId: number) {
      const sql = `SELECT kind, changed_at FROM ${tableName} WHERE ${owner} = ?`;
      const times = Object.fromEntries(kinds.map(kind => [kind, null])) as Record<Kind, IsoTime | null>;
      for (const row of c.db.all<{ kind: Kind; changed_at: IsoTime }>(sql, [ownerId])) times[row.kind] = row.changed_at;
      return times;
    },
  };
}

export const userChanges = changeTimes('userChanges', 'userId', [
  'notifications',
  'accesses',
  'workspaces',
  'lists',
  'userViews',
  'userTags',
  'userTagAssignments',
]);

export const listChanges = changeTimes('listChanges', 'listId', [
  'listEntries',
  'listElements',
  'categorySortOrders',
  'views',
  'filters',
  'recurrenceRules',
  'deletions',
  'comments',
  'listAccesses',
]);
