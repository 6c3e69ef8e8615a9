import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { Access } from '@/shared/records/access';
import { sortUsersByRole } from '@/shared/sortByRole';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

interface Accesses {
  load(): Promise<Access[]>;
  subscribe: Subscribe<Access[]>;
}

export type Members = ReturnType<typeof followMembers>;

/** The people who hold these accesses, by role and name; null until they are known. A failed load takes nobody away. */
export function followMembers(scope: Scope, source: Accesses) {
  const voxnik = VoxnikStore();
  const users$ = new ObservableValue<Member[] | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const beginLoading = scope.newestOnly();
  const beginLookUp = scope.newestOnly();
  let known: Access[] | undefined;

  async function lookUpHolders() {
    if (!known) return;
    const isNewest = beginLookUp();
    const held = new Map(known.flatMap(access => (access.userId ? [[access.userId, access] as const] : [])));
    const users = await voxnik.users().loadByIds([...held.keys()]);
    if (isNewest()) users$.setValue(sortUsersByRole(users.map(user => ({ ...user, access: held.get(user.id)! }))));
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
  // Somebody who follows an invitation, or takes another name, keeps their access as it is.
  scope.add(voxnik.users().subscribe(() => lookUpHolders().catch(console.warn)));
  // What was pushed during a break is lost.
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && load()));
  void load();

  return { users$: users$.readOnly(), error$: error$.readOnly(), load };
}
