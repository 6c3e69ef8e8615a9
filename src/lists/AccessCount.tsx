import { uniq } from 'es-toolkit';
import { useLayoutEffect, useState } from 'preact/hooks';
import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import type { Access } from '@/shared/records/access';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { describeAccesses } from './describeAccesses';
import { showsWorkspaceMembers } from './workspaces/showsWorkspaceMembers';

interface Accesses {
  load(): Promise<Access[]>;
  subscribe: Subscribe<Access[]>;
}

function useAccesses({ load, subscribe }: Accesses): Access[] | undefined {
  const [accesses, setAccesses] = useState<Access[]>();
  useLayoutEffect(() => {
    load().then(
      loaded => setAccesses(published => published ?? loaded),
      () => {},
    );
    return subscribe(setAccesses);
  }, []);
  return accesses;
}

/** "3 users", for a row's subtitle. Until that is known it keeps its line, so that the rows below do not move. */
export function AccessCount({ of, and = nobody }: { of: Accesses; and?: Accesses }) {
  const [own, around] = [useAccesses(of), useAccesses(and)];
  if (!own || !around) return <>&nbsp;</>;
  const countOf = (holder: 'userId' | 'groupId') =>
    uniq([...own, ...around].flatMap(access => access[holder] ?? [])).length;
  return <>{describeAccesses(countOf('userId'), countOf('groupId'))}</>;
}

const nobody: Accesses = { load: async () => [], subscribe: () => () => {} };

/** Whom the list is open to. */
export function ListAccessCount({ list }: { list: List }) {
  const voxnik = VoxnikStore();
  const around = showsWorkspaceMembers(list) ? voxnik.workspaceAccesses({ workspaceId: list.workspaceId }) : undefined;
  return <AccessCount key={String(!!around)} of={voxnik.listAccesses({ listId: list.id })} and={around} />;
}
