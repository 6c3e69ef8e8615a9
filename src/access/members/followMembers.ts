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

/** The people who hold these accesses, by role and name. A failed load leaves those who are known. */
export function followMembers(scope: Scope, source: Accesses) {
  const voxnik = VoxnikStore();
  const users$ = new ObservableValue<Member[] | null>(null);
  const error$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();

  async function show(coming: Access[] | Promise<Access[]>) {
    const isNewest = begin();
    try {
      const held = new Map((await coming).flatMap(access => (access.userId ? [[access.userId, access] as const] : [])));
      const users = await voxnik.users().loadByIds([...held.keys()]);
      if (isNewest()) users$.setValue(sortUsersByRole(users.map(user => ({ ...user, access: held.get(user.id)! }))));
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  function load() {
    error$.setValue(null);
    return show(source.load());
  }

  scope.add(source.subscribe(accesses => void show(accesses)));
  // What was pushed during a break is lost.
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && load()));
  void load();

  return { /** Null until they are known. */ users$: users$.readOnly(), error$: error$.readOnly(), load };
}
