import type { Change } from '../core/change';
import { askToSync } from '../live/pushes';
import { members } from './tables';

/** These people's devices read their organizations again. */
export const tellOfOrganization = (c: Change, organizationId: number, userIds: Iterable<number>): void =>
  askToSync(c, userIds, { messagetype: 'sync', modelName: 'organization', organizationId });

/** After a change of its name or rules. */
export const tellMembers = (c: Change, organizationId: number): void =>
  tellOfOrganization(
    c,
    organizationId,
    members(c)
      .all({ organizationId })
      .map(member => member.id),
  );
