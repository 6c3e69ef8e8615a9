import type { List, Workspace } from './records/list';

/**
 * Uninstalling an app deletes a list only if this holds for the list and for its folder. The page offers the hand-over
 * by the same rule, so no list goes that was not on offer.
 */
export const goesWithApp = (record: List | Workspace, userId: number, appType: string): boolean =>
  record.created_by === userId && record.resourceTags.some(tag => tag.appType === appType && tag.isOwner);
