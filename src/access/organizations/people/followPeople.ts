import { throttle } from 'es-toolkit';
import { followRead } from '@/shell/followRead';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

export const followGroups = (scope: Scope, organizationId: number) =>
  followRead(scope, VoxnikStore().organizationGroups({ organizationId }));

export const followAccesses = (scope: Scope, organizationId: number) =>
  followRead(scope, VoxnikStore().organizationAccesses({ organizationId }));

/**
 * All users of an organization. They are read again whenever the group of all users changes, but at most once a second,
 * since a directory may be adding hundreds.
 */
export const followUsers = (scope: Scope, organizationId: number) =>
  followRead(scope, {
    load: () => VoxnikStore().getOrganizationUsers({ organizationId }),
    subscribe(onChange) {
      const reload = throttle(() => onChange(), 1000);
      scope.add(reload.cancel);
      return VoxnikStore().organizationGroups({ organizationId }).subscribe(reload);
    },
  });

/** Whom the device knows, which includes all members of an organization whose groups have been read. */
export const followKnownUsers = (scope: Scope) => followRead(scope, VoxnikStore().users());
