import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { organizations } from './tables';

/** Where an identity provider alone decides on users and groups, nobody does so by hand. */
export function requireManualProvisioning(c: Context, organizationId: number): void {
  if (!organizations(c).get(organizationId).allowManualProvisioning)
    throw new Refusal('FORBIDDEN', 'REFUSALS.NO_CHANGES_BY_HAND');
}
