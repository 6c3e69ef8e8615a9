import { resolveUsersForAccesses, type Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import type { Access } from '@/shared/records/access';
import { sortGroupsByRole, sortUsersByRole } from '@/shared/sortByRole';
import { followRead } from '@/shell/followRead';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { MemberGroup } from './Holder';

interface Accesses {
  load(): Promise<Access[]>;
  subscribe: Subscribe<Access[]>;
}

export type Members = ReturnType<typeof followMembers>;

async function holdersOf(accesses: Access[]): Promise<{ users: Member[]; groups: MemberGroup[] }> {
  const voxnik = VoxnikStore();
  const ofGroups = new Map(accesses.flatMap(access => (access.groupId ? [[access.groupId, access] as const] : [])));
  const [users, groups] = await Promise.all([
    resolveUsersForAccesses(voxnik, accesses),
    ofGroups.size ? voxnik.groups().loadByIds([...ofGroups.keys()]) : [],
  ]);
  return {
    users: sortUsersByRole(users),
    groups: sortGroupsByRole(groups.map(group => ({ ...group, access: ofGroups.get(group.id)! }))),
  };
}

/**
 * Everybody whom these accesses let in, directly or through a group, and the groups themselves. The people are null
 * until they are known.
 */
export function followMembers(scope: Scope, source: Accesses) {
  const voxnik = VoxnikStore();
  const accesses = followRead(scope, source);
  const holders = followRead(scope, {
    async load() {
      const known = accesses.value$.getValue();
      return known && holdersOf(known);
    },
    // People and groups are read again when their records change, since their accesses stay the same when somebody
    // accepts an invitation or changes their name.
    subscribe(onChange) {
      const changed = () => onChange();
      const ends = [
        accesses.value$.onChange(changed),
        voxnik.users().subscribe(changed),
        voxnik.groups().subscribe(changed),
      ];
      return () => ends.forEach(end => end());
    },
  });
  const { value$ } = holders;

  return {
    users$: scope.ComputedObservableValue([value$], value => value?.users ?? null),
    groups$: scope.ComputedObservableValue([value$], value => value?.groups ?? []),
    error$: scope.ComputedObservableValue([accesses.error$, holders.error$], (first, second) => first ?? second),
    load: accesses.load,
  };
}
