import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';

/** The entry that an activity says was deleted for good, as a list of one or none. */
export function deletedEntryOf({ type, created_in, changedData, listId }: Activity) {
  if (type !== activityTypes.TYPE.DELETED_AT || created_in !== activityTypes.CREATED_IN.LIST_ENTRY) return [];
  const uuid = (changedData as { deleted?: { listEntryUuid?: string } } | null)?.deleted?.listEntryUuid;
  return uuid && listId ? [{ uuid, listId }] : [];
}
