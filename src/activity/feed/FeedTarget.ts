import type { Activity } from '@/shared/records/activity';
import type { Entry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';

export const VOXNIK_UI_ACTIVITY_MODI = {
  USER: 'USER',
  LIST_ENTRY: 'LIST_ENTRY',
  LIST: 'LIST',
  WORKSPACE: 'WORKSPACE',
} as const;

export type FeedModus = keyof typeof VOXNIK_UI_ACTIVITY_MODI;

/** Whose activities a feed lists. */
export type FeedTarget =
  | { modus: 'USER'; list?: undefined; listEntry?: undefined }
  | { modus: 'WORKSPACE'; workspace: Pick<Workspace, 'id'>; list?: undefined; listEntry?: undefined }
  | { modus: 'LIST'; list: List; listEntry?: undefined }
  | { modus: 'LIST_ENTRY'; list: List; listEntry: Entry };

/** An activity, and the feed in which it stands. */
export interface ShownActivity {
  activity: Activity;
  modus: FeedModus;
  list?: List;
}

export function belongsTo(target: FeedTarget, activity: Activity): boolean {
  if (target.modus === 'LIST_ENTRY')
    return activity.listId === target.list.id && activity.listEntryUUID === target.listEntry.uuid;
  // Of a change to many entries, the other feeds show only the count.
  if (activity.isBulk && activity.listEntryId) return false;
  if (target.modus === 'LIST') return activity.listId === target.list.id;
  return target.modus === 'USER' || activity.workspaceId === target.workspace.id;
}
