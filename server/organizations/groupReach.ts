import type { Context } from '../core/Context';

const remembered = (c: Context, name: string, sql: string, id: number): readonly number[] =>
  c.db.remember('groupMembers', `${name} ${id}`, () => c.db.column<number>(sql, [id]));

/** The groups that a person belongs to, directly or through subgroups at any depth. */
export const groupsOf = (c: Context, userId: number): readonly number[] =>
  remembered(
    c,
    'groupsOf',
    `SELECT id FROM (
       WITH RECURSIVE reached (id) AS (
         SELECT groupId FROM groupMembers WHERE userId = ?
         UNION SELECT groupId FROM groupMembers JOIN reached ON subgroupId = reached.id)
       SELECT id FROM reached) ORDER BY id`,
    userId,
  );

/** A group and its subgroups at any depth. */
export const groupsWithin = (c: Context, groupId: number): readonly number[] =>
  remembered(
    c,
    'groupsWithin',
    `SELECT id FROM (
       WITH RECURSIVE reached (id) AS (
         SELECT ? UNION SELECT subgroupId FROM groupMembers JOIN reached ON groupId = reached.id
         WHERE subgroupId IS NOT NULL)
       SELECT id FROM reached)`,
    groupId,
  );

/** Everybody in a group and its subgroups. */
export const usersOfGroup = (c: Context, groupId: number): readonly number[] =>
  c.db.remember('groupMembers', `usersOfGroup ${groupId}`, () =>
    c.db.column<number>(
      `SELECT DISTINCT userId FROM groupMembers
       WHERE userId IS NOT NULL AND groupId IN (SELECT value FROM json_each(?)) ORDER BY userId`,
      [JSON.stringify(groupsWithin(c, groupId))],
    ),
  );
