/*
 * The owner is whoever holds the organization's organizationOwner access; one must exist.
 */
import type { Context } from '../core/Context';
import { accesses } from '../sharing/rights';

export const ownerOf = (c: Context, organizationId: number): number =>
  accesses(c).first({ organizationId, roleId: 'organizationOwner' })!.userId!;
