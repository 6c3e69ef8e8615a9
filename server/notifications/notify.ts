import { apps } from '@/shared/constants/apps';
import type { Activity, NotificationType } from '@/shared/records/activity';
import type { SavedEntry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import { type UserRow, users } from '../accounts/users';
import type { Change } from '../core/change';
import { workspaces } from '../lists/tables';
import { isDeactivated } from '../organizations/isDeactivated';
import { mailNotification } from './mailNotification';
import {
  announceNotifications,
  appTypesOf,
  type Details,
  inShort,
  type NotificationRow,
  notifications,
} from './notifications';

interface News extends Partial<NotificationRow> {
  entry?: SavedEntry;
  activity?: Activity;
}

const ofActivity = (activity: Activity): Partial<Details> => ({
  activityMessage: activity.message,
  activityChangedData: activity.changedData,
  activityCreated_in: activity.created_in,
  activityBulk_rowcount: activity.bulk_rowcount,
  listEntryShortId: activity.listEntryShortId,
  listEntryDisplayString: activity.listEntryDisplayString,
  elementName: activity.elementName,
  elementData: activity.elementData,
});

/** The general app shows every list, so it gets the news of an app that the receiver does not have. */
function appTypesFor({ appTypes: installed }: UserRow, place: List | Workspace): string[] {
  const { type } = apps.base;
  const ofPlace = appTypesOf(place);
  return installed.includes(type) && !ofPlace.some(each => installed.includes(each)) ? [...ofPlace, type] : ofPlace;
}

/** Tells somebody who may see `place` what the caller did there. Never the caller, nor a person who cannot sign in. */
export function notify(
  c: Change,
  receiverId: number,
  notificationType: NotificationType,
  place: List | Workspace,
  { entry, activity, details, ...columns }: News = {},
): void {
  const receiver = users(c).get(receiverId);
  if (receiverId === c.user?.id || !receiver.registered_at || isDeactivated(c, receiverId)) return;
  const list = 'workspaceId' in place ? place : null;
  const workspace = 'workspaceId' in place ? workspaces(c).get(place.workspaceId) : place;
  const row = notifications(c).insert({
    notificationType,
    receiverId,
    appTypes: appTypesFor(receiver, place),
    workspaceId: workspace.id,
    listId: list?.id,
    listEntryId: entry?.id ?? activity?.listEntryId,
    elementId: activity?.changedDataElementId,
    activityId: activity?.id,
    activityType: activity?.type,
    ...columns,
    details: inShort({
      workspaceShortId: workspace.shortId,
      workspaceName: workspace.name,
      ...(list && { listShortId: list.shortId, listName: list.name }),
      ...(entry && { listEntryShortId: entry.shortId, listEntryDisplayString: entry.displayString }),
      senderId: c.user?.id ?? null,
      ...(activity && ofActivity(activity)),
      ...details,
    }),
  });
  mailNotification(c, receiver, announceNotifications(c, 'create', [row])[0]!);
}
