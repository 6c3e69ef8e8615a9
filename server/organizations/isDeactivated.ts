import type { Context } from '../core/Context';

/** By their organization. Such a person keeps all roles, but neither they nor anything in their name may use them. */
export const isDeactivated = (c: Context, userId: number): boolean =>
  c.db
    .remember('organizationMembers', 'deactivated', () =>
      c.db.column<number>('SELECT id FROM organizationMembers WHERE NOT isActive'),
    )
    .includes(userId);
