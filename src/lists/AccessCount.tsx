import { uniq } from 'es-toolkit';
import type { Subscribe } from '@/sdk/core/facade/Subscriptions';
import type { Access } from '@/shared/records/access';
import type { List } from '@/shared/records/list';
import { followRead } from '@/shell/followRead';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { describeAccesses } from './describeAccesses';
import { showsWorkspaceMembers } from './workspaces/showsWorkspaceMembers';

interface Accesses {
  load(): Promise<Access[]>;
  subscribe: Subscribe<Access[]>;
}

/** "3 users", for a row's subtitle. Until that is known it keeps its line, so that the rows below do not move. */
export function AccessCount({ of, and = nobody }: { of: Accesses; and?: Accesses }) {
  const [own, around] = [useController(followRead, of), useController(followRead, and)].map(read =>
    read.value$.getValue(),
  );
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
