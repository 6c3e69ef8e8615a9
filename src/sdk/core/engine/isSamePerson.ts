import type { User } from '@/shared/records/user';

/** A number alone does not tell: after the server has gone back to a backup, somebody else may get it. */
export const isSamePerson = (a: User, b: User): boolean => a.id === b.id && a.uuid === b.uuid;
