import type { OrganizationFlags } from '@/shared/records/access';
import type { UserRow } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { members, organizations } from './tables';

/** Whether the caller may change this about themselves, as far as their organization decides it. */
export function requireFreedom(
  c: Context & { user: UserRow },
  flag: Extract<keyof OrganizationFlags, `canUsers${'Delete' | 'Change'}${string}`>,
): void {
  const member = members(c).find(c.user.id);
  if (member && !organizations(c).get(member.organizationId)[flag])
    throw new Refusal('FORBIDDEN', 'REFUSALS.ORGANIZATION_FORBIDS');
}
