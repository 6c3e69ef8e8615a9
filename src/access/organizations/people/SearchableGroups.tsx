import type { ComponentChildren } from 'preact';
import type { OrganizationGroup } from '@/shared/records/access';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikOrganizationService } from '@/shell/services';
import type { Followed } from '@/shell/followRead';
import { SearchablePage } from './SearchablePage';

interface Props {
  groups: Followed<OrganizationGroup[]>;
  explanation?: TextKey;
  children(group: OrganizationGroup): ComponentChildren;
}

/** By the names that are shown, so also the group of all users in the person's language. */
export const SearchableGroups = ({ groups, ...props }: Props) => (
  <SearchablePage
    records={groups}
    icon="vx vx-3members"
    noMatch="GLOBAL_SEARCH.NO_RESULTS"
    textsOf={group => [VoxnikOrganizationService().getGroupName(group)]}
    {...props}
  />
);
