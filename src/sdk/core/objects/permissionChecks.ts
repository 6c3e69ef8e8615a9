import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { roles, type PermissionName } from '@/shared/constants/roles';
import { newestOnly } from '@/shared/newestOnly';
import type { AccessType, OwnAccess } from '@/shared/records/access';
import { validateParameters } from '@/shared/validateParameters';
import type { Subscribe } from '../facade/Subscriptions';

export interface AccessTarget {
  listId?: number | null;
  workspaceId?: number | null;
  organizationId?: number | null;
}

export interface PermissionQuestion extends AccessTarget {
  permissions: readonly PermissionName[];
  /** All of the permissions, or at least one. */
  operator?: 'and' | 'or';
  negated?: boolean;
}

const optionalId = { type: ['number', 'null', 'undefined'] } as const;

const questionSchema = {
  listId: optionalId,
  workspaceId: optionalId,
  organizationId: optionalId,
  permissions: { type: 'array' },
  operator: { type: 'string', default: 'and' },
  negated: { type: 'boolean', default: false },
} as const;

/** An access to the list itself wins over the one to its workspace, even when it is the weaker one. */
export function governingAccess(accesses: OwnAccess[], { listId, workspaceId, organizationId }: AccessTarget) {
  const find = (type: AccessType, id: number | null | undefined) =>
    accesses.find(access => access.resourceType === type && access.resourceId === id);
  return organizationId
    ? find('Organization', organizationId)
    : (find('List', listId) ?? find('Workspace', workspaceId));
}

/** Decided on the page from the user's own accesses. A malformed question throws at once. */
export function permissionChecks(loadAccesses: () => Promise<OwnAccess[]>, changes: Subscribe<unknown>[]) {
  function checkPermissions(question: PermissionQuestion): Promise<void> {
    const { permissions, operator, negated } = validateParameters(question, questionSchema);
    return loadAccesses()
      .then(accesses => governingAccess(accesses, question))
      .catch(() => undefined)
      .then(access => {
        const granted = access && roles[access.roleId].permissions;
        const isGranted =
          !!granted && permissions[operator === 'and' ? 'every' : 'some'](name => granted.includes(name));
        if (isGranted === negated) throw VoxnikErrorCodes.MISSING_PERMISSIONS;
      });
  }

  const hasPermissions = (question: PermissionQuestion) =>
    checkPermissions(question).then(
      () => true,
      () => false,
    );

  function hasPermissionsStream(question: PermissionQuestion): { subscribe: Subscribe<boolean> } {
    validateParameters(question, questionSchema);
    return {
      subscribe(callback) {
        const begin = newestOnly();
        let delivered: boolean | undefined;

        async function evaluate() {
          const isNewest = begin();
          const answer = await hasPermissions(question);
          if (isNewest() && answer !== delivered) callback((delivered = answer));
        }

        const ends = changes.map(subscribe => subscribe(() => evaluate().catch(console.error)));
        evaluate().catch(console.error);
        return () => {
          begin();
          ends.forEach(end => end());
        };
      },
    };
  }

  return { checkPermissions, hasPermissions, hasPermissionsStream };
}
