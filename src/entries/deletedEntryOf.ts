import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';

/**
 * The entry that was deleted for good, if the activity is such a deletion. As an array, it can be used with `flatMap`.
 */
export function deletedEntryOf({ type, created_in, changedData, listId }: Activity) {
  if (type !== activityTypes.TYPE.DELETED_AT || created_in !== activityTypes.CREATED_IN.LIST_ENTRY) return [];
  const uuid = (changedData as { deleted?: { listEntryUuid?: string } } | null)?.deleted?.listEntryUuid;
  return uuid && listId ? [{ uuid, listId }] : [];
}
