import { activityTypes, originProviders } from '../constants/activityTypes';
import type { TextKey } from '../texts/TextKey';
import {
  describeActivity,
  type Description,
  type ToldActivity,
  type TranslationParams,
  withDefaults,
  type Wording,
} from './describeActivity';
import { textOrNothing } from './valueInWords';

const { TYPE, CREATED_IN } = activityTypes;

export type ActivityTextHead = `ACTIVITIES.${'ENTRY' | 'LIST' | 'WORKSPACE' | 'USER' | 'ORGANIZATION'}_ACTIVITIES.`;

const bulkTypes: unknown[] = [TYPE.BULK_COUNT, TYPE.COPIED_AT, TYPE.IMPORTED_AT];

const organizationTypes = [
  'ADDED_USER_TO_ORGANIZATION',
  'ADDED_GROUP_TO_ORGANIZATION',
  'ADDED_USER_TO_GROUP',
  'ADDED_SUBGROUP_TO_GROUP',
  'REMOVED_USER_FROM_ORGANIZATION',
  'REMOVED_GROUP_FROM_ORGANIZATION',
  'REMOVED_USER_FROM_GROUP',
  'REMOVED_SUBGROUP_FROM_GROUP',
] as const;

function actorOf({ userId, userDisplayname, originProvider }: ToldActivity): string {
  if (userId) return userDisplayname ?? '';
  if (!originProvider) return 'Unknown Provider';
  return Object.hasOwn(originProviders, originProvider)
    ? originProviders[originProvider]!.name
    : originProvider.toUpperCase();
}

function ofOrganization(activity: ToldActivity, wording: Wording): TranslationParams {
  const tail = organizationTypes.find(name => TYPE[name] === activity.type) ?? 'UNKNOWN';
  const named = (key: string) => textOrNothing(activity.changedData?.[key]);
  const names = { user: named('userDisplayname'), group: named('groupName'), subgroup: named('subgroupName') };
  return {
    translateId: `ACTIVITIES.ORGANIZATION_ACTIVITIES.${tail}`,
    translateValues: withDefaults({ from: actorOf(activity), ...names }, wording),
  };
}

/** A feed without a sentence for the activity borrows that of the next wider one. */
function keyUnder(head: ActivityTextHead, { feed, tail }: Description): TextKey {
  if (feed === 'none') return `NOTIFICATIONS.TEXTS.SUBSCRIPTION.${tail}`;
  const isOfEntry = head === 'ACTIVITIES.ENTRY_ACTIVITIES.';
  if (isOfEntry && feed === 'entry') return `ACTIVITIES.ENTRY_ACTIVITIES.${tail}`;
  if ((isOfEntry || head === 'ACTIVITIES.LIST_ACTIVITIES.') && feed !== 'workspace')
    return `ACTIVITIES.LIST_ACTIVITIES.${tail}`;
  return head === 'ACTIVITIES.USER_ACTIVITIES.'
    ? `ACTIVITIES.USER_ACTIVITIES.${tail}`
    : `ACTIVITIES.WORKSPACE_ACTIVITIES.${tail}`;
}

/**
 * The sentence for an activity in a feed: a key that always has a text, and plain values. The caller adds `entryName`
 * and `entryNamePlural`, and may put elements in the values' place.
 */
export function getTranslationParamsForActivity({
  activity,
  translateIdHead,
  ...wording
}: Wording & { activity: ToldActivity; translateIdHead: ActivityTextHead }): TranslationParams {
  if (activity.created_in === CREATED_IN.ORGANIZATION && !bulkTypes.includes(activity.type))
    return ofOrganization(activity, wording);
  const description = describeActivity(activity, wording);
  return { translateId: keyUnder(translateIdHead, description), translateValues: description.values };
}
