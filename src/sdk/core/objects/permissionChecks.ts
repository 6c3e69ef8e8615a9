import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { roleById, type PermissionName } from '@/shared/constants/roles';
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

/** A role that this version does not know gives false, negated or not. */
export function answerQuestion(accesses: OwnAccess[], question: PermissionQuestion): boolean {
  const { permissions, operator = 'and', negated = false } = question;
  const access = governingAccess(accesses, question);
  if (!access) return negated;
  const granted = roleById(access.roleId)?.permissions;
  return !!granted && permissions[operator === 'and' ? 'every' : 'some'](name => granted.includes(name)) !== negated;
}

/** Decided on the page from the user's own accesses. A malformed question throws at once. */
export function permissionChecks(loadAccesses: () => Promise<OwnAccess[]>, changes: Subscribe<unknown>[]) {
  function checkPermissions(question: PermissionQuestion): Promise<void> {
    validateParameters(question, questionSchema);
    return loadAccesses()
      .catch(() => [])
      .then(accesses => {
        if (!answerQuestion(accesses, question)) throw VoxnikErrorCodes.MISSING_PERMISSIONS;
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
