import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import type { Access, OrganizationGroup } from '@/shared/records/access';
import { VoxnikOrganizationService } from '@/shell/services';

export interface MemberGroup extends OrganizationGroup {
  access: Access;
}

/** Who holds a role. For a person it may be the role of one of their groups. */
export type Holder = Member | MemberGroup;

export const isGroup = (holder: Holder): holder is MemberGroup => 'isAllUsers' in holder;

export const nameOf = (holder: Holder): string =>
  isGroup(holder) ? VoxnikOrganizationService().getGroupName(holder) : holder.fullname;
