import { roleById } from './constants/roles';

interface RoleHolder {
  id: number;
  access?: { roleId?: string | null } | null;
  roleId?: string | null;
}

const ascending = <T extends number | string>(a: T, b: T) => (a < b ? -1 : a > b ? 1 : 0);

const rankOf = (holder: RoleHolder) => roleById((holder.access ?? holder).roleId)?.sortOrder ?? Infinity;

function byRoleNameAndId<T extends RoleHolder>(nameOf: (holder: T) => string | null | undefined) {
  const lowerName = (holder: T) => nameOf(holder)?.toLowerCase() ?? '';
  return (a: T, b: T) =>
    ascending(rankOf(a), rankOf(b)) || ascending(lowerName(a), lowerName(b)) || ascending(a.id, b.id);
}

/** Owners first, people without a known role last. */
export const sortUsersByRole = <T extends RoleHolder & { fullname?: string | null }>(users: readonly T[]): T[] =>
  users.toSorted(byRoleNameAndId(user => user.fullname));

/** Like the users, behind the group of all users. */
export function sortGroupsByRole<T extends RoleHolder & { name?: string | null; isAllUsers?: boolean }>(
  groups: readonly T[],
): T[] {
  const compare = byRoleNameAndId<T>(group => group.name);
  return groups.toSorted((a, b) => Number(!a.isAllUsers) - Number(!b.isAllUsers) || compare(a, b));
}
