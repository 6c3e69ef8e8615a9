import { authorOf } from '@/shared/activities/authorOf';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import { activities } from '../activities/recordActivity';
import type { UserRow } from '../accounts/users';
import type { Change } from '../core/change';

/** An outside source that changes an organization without a user. */
export type Source = 'saml' | 'scim';

type Event = Extract<keyof typeof activityTypes.TYPE, `${'ADDED' | 'REMOVED'}_${string}`>;

interface Names {
  user?: UserRow;
  group?: { name: string };
  subgroup?: { name: string };
}

/** Under the names of this moment, which outlive people and groups. `by` names the source where there is no user. */
export function record(c: Change, organizationId: number, event: Event, names: Names, by?: Source): void {
  const changedData = {
    userDisplayname: names.user?.fullname,
    groupName: names.group?.name,
    subgroupName: names.subgroup?.name,
  };
  // Without a signed-in caller, the person has acted for themselves, as when they join.
  const actor = c.user ?? names.user;
  activities(c).insert({
    organizationId,
    type: activityTypes.TYPE[event],
    created_in: activityTypes.CREATED_IN.ORGANIZATION,
    // The type describes old and new values of an entry. In the audit log this holds only names.
    changedData: changedData as unknown as Activity['changedData'],
    ...(by ? { originProvider: by } : actor && authorOf(actor)),
  });
}
