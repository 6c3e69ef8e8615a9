// What can be done with comments. Callers report failures.
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import { newUuid } from '@/shared/uuid';
import { ApiRestClient, AuthenticationService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { isComment } from './activityFilters';

/** A list, or one of its entries. */
export interface CommentPlace {
  listId: number;
  listEntryUuid?: string;
}

const { TYPE, CREATED_IN } = activityTypes;

export function postComment({ listId, listEntryUuid }: CommentPlace, message: string): Promise<Activity> {
  const uuid = newUuid();
  const payload = { uuid, message, created_at: new Date() };
  const voxnik = VoxnikStore();
  return listEntryUuid
    ? voxnik.dispatch({ action: 'CREATE_LIST_ENTRY_COMMENT', identifiers: { uuid, listId, listEntryUuid }, payload })
    : voxnik.dispatch({ action: 'CREATE_LIST_COMMENT', identifiers: { uuid, listId }, payload });
}

/** Comments on the activity's entry, or on its list if the activity reports that the entry was deleted for good. */
export async function replyToActivity(message: string, activity: Activity): Promise<Activity> {
  const { listId, listEntryUUID, workspaceId, created_in, type } = activity;
  const isInEntry = listEntryUUID && created_in === CREATED_IN.LIST_ENTRY && type !== TYPE.DELETED_AT;
  if (listId) return postComment({ listId, listEntryUuid: isInEntry ? listEntryUUID : undefined }, message);
  requireConnection();
  return ApiRestClient()('POST users/me/workspaces/:workspaceAllId/activities', {
    params: { workspaceAllId: workspaceId! },
    body: { message, created_at: new Date().toISOString() },
  });
}

const stored = ({ listId, uuid }: Activity) => VoxnikStore().activity({ listId: listId!, uuid });

export const editComment = (comment: Activity, message: string) =>
  VoxnikStore().dispatch(stored(comment).update({ message, listEntryUuid: comment.listEntryUUID ?? undefined }));

/** Asks first. */
export async function deprecateActivity(comment: Activity): Promise<void> {
  await VoxnikConfirmService().confirmDelete({
    title: t('ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TITLE'),
    text: t('ACTIVITIES.DELETE_COMMENT_CONFIRMATION.TEXT'),
  });
  await VoxnikStore().dispatch(stored(comment).deprecate());
}

export const isOwn = ({ userId }: Activity) => userId === AuthenticationService().currentUser$.getValue()?.id;

/** What to offer for an activity. Called in markup, it follows the user's roles. */
export function rightsOn(activity: Activity) {
  const place = { listId: activity.listId ?? undefined, workspaceId: activity.workspaceId ?? undefined };
  const may = (deed: 'create' | 'update' | 'deprecate') =>
    hasPermissions({ ...place, permissions: [`${deed}${place.listId ? 'List' : 'Workspace'}Activities`] });
  const isOwnComment = isComment(activity) && isOwn(activity);
  // No request changes or removes a comment on a workspace.
  const isChangeable = isOwnComment && !!place.listId;
  return {
    mayReply: !isOwnComment && may('create'),
    mayEdit: isChangeable && !!activity.id && may('update'),
    mayDelete: isChangeable && may('deprecate'),
  };
}

/** A reply to somebody else begins with their name, so that they hear of it. */
export const startOfReply = (activity: Activity) =>
  isOwn(activity) || !activity.userUsername ? '' : `@${activity.userUsername} `;
