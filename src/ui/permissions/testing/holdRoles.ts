import { expect } from 'vitest';
import type { RoleId } from '@/shared/constants/roles';
import type { AccessType, OwnAccess } from '@/shared/records/access';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { VoxnikStore } from '@/shell/services';

/** Ends when the person has these roles, and no others. */
export async function holdRoles(...roles: [AccessType, id: number, RoleId][]): Promise<void> {
  const held = roles.map(([resourceType, resourceId, roleId]) => ({ resourceType, resourceId, roleId }) as OwnAccess);
  const quiet = () => () => {};
  const store = {
    accesses: () => ({ load: async () => held, subscribe: quiet }),
    accessToken: () => ({ subscribe: quiet }),
    onConnectionChanged: quiet,
  };
  VoxnikStore.provide(() => store as never);
  await expect.poll(() => ownAccesses$().getValue()).toEqual(held);
}
