import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import { resolveUsersForAccesses, type Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { Access } from '@/shared/records/access';
import { sortGroupsByRole, sortUsersByRole } from '@/shared/sortByRole';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { MemberGroup } from './Holder';

interface Accesses {
  load(): Promise<Access[]>;
  subscribe: Subscribe<Access[]>;
}

export type Members = ReturnType<typeof followMembers>;

/**
 * Everybody whom these accesses let in, directly or through a group, and the groups themselves. The people are null
 * until they are known. A failed load takes nobody away.
 */
export function followMembers(scope: Scope, source: Accesses) {
  const voxnik = VoxnikStore();
  const users$ = new ObservableValue<Member[] | null>(null);
  const groups$ = new ObservableValue<MemberGroup[]>([]);
  const error$ = new ObservableValue<unknown>(null);
  const beginLoading = scope.newestOnly();
  const beginLookUp = scope.newestOnly();
  let known: Access[] | undefined;

  async function lookUpHolders() {
    if (!known) return;
    const isNewest = beginLookUp();
    const ofGroups = new Map(known.flatMap(access => (access.groupId ? [[access.groupId, access] as const] : [])));
    const [users, groups] = await Promise.all([
      resolveUsersForAccesses(voxnik, known),
      ofGroups.size ? voxnik.groups().loadByIds([...ofGroups.keys()]) : [],
    ]);
    if (!isNewest()) return;
    groups$.setValue(sortGroupsByRole(groups.map(group => ({ ...group, access: ofGroups.get(group.id)! }))));
    users$.setValue(sortUsersByRole(users));
  }

  async function take(coming: Access[] | Promise<Access[]>) {
    const isNewest = beginLoading();
    error$.setValue(null);
    try {
      const accesses = await coming;
      if (!isNewest()) return;
      known = accesses;
      await lookUpHolders();
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  const load = () => take(source.load());

  scope.add(source.subscribe(take));
  // Reads people and groups again when their records change, since their accesses stay the same when somebody accepts
  // an invitation or changes their name.
  const lookAgain = () => lookUpHolders().catch(console.warn);
  scope.add(voxnik.users().subscribe(lookAgain));
  scope.add(voxnik.groups().subscribe(lookAgain));
  // Changes that the server announces while the connection is down are lost.
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && load()));
  void load();

  return { users$: users$.readOnly(), groups$: groups$.readOnly(), error$: error$.readOnly(), load };
}
