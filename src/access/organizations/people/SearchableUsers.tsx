/*
 * Fits an organization's users to SearchablePage by naming the texts to search through, one per
 * address beside the full name and username, and the texts to show when there is nothing to list.
 */
import type { ComponentChildren } from 'preact';
import type { OrganizationUser } from '@/shared/records/access';
import type { TextKey } from '@/shared/texts/TextKey';
import type { Followed } from '@/shell/followRead';
import { SearchablePage } from './SearchablePage';

interface Props {
  /**
   * An empty list shows the noRecords text until something is typed.
   */
  users: Followed<OrganizationUser[]>;
  explanation?: TextKey;
  children(user: OrganizationUser): ComponentChildren;
}

/** By their names and all their addresses. */
export const SearchableUsers = ({ users, ...props }: Props) => (
  <SearchablePage
    records={users}
    icon="vx vx-members"
    noMatch="ADD_MEMBER_DIALOG.NO_MEMBERS_FOUND"
    noRecords="ADD_MEMBER_DIALOG.SEARCH_CONTENT_PLACEHOLDER"
    textsOf={({ fullname, username, emails }) => [fullname, username, ...emails.map(({ email }) => email)]}
    {...props}
  />
);
