import type { AllId } from '@/shared/records/base';
import { type UserRow, users } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { identifiedBy } from '../core/table';
import { reachOf } from './reach';
import { accessesOf, listsOf, membersOfList, membersOfWorkspace } from './rights';

type Person = Context & { user: UserRow };

/** The caller, and everybody who shares a list or a workspace with them. */
export function acquaintancesOf(c: Person): number[] {
  const workspaceIds = accessesOf(c, c.user.id).flatMap(access => access.workspaceId ?? []);
  return [
    c.user.id,
    ...listsOf(c, c.user.id).flatMap(list => membersOfList(c, list)),
    ...workspaceIds.flatMap(id => membersOfWorkspace(c, id)),
  ];
}

/**
 * Numeric ids can be counted through, so one names only an acquaintance or the owner of a folder that the caller sees.
 * A stranger is named by the uuid or short id that a search for their address gives.
 */
export function knownPerson(c: Person, allId: AllId): UserRow {
  const person = users(c).get(allId);
  const isKnown =
    !('id' in identifiedBy(allId)) ||
    acquaintancesOf(c).includes(person.id) ||
    reachOf(c, c.user.id).workspaces.some(({ created_by }) => created_by === person.id);
  if (!isKnown) throw new Refusal('NOT_FOUND');
  return person;
}
