import type { Identified, IsoTime, Stamped } from './base';
import type { ElementData } from './element';
import type { EntryOrigin } from './entry';
import type { List } from './list';

/** A comment or a recorded change, with the names of its time, but its author as they are now. */
export interface Activity extends Identified, Stamped {
  type: number;
  created_in: number;
  message: string | null;
  isBulk: boolean;
  bulk_rowcount: number | null;
  changedData: Record<string, Record<string, unknown>> | null;
  originProvider: string | null;
  originData: EntryOrigin | null;
  origin_created_at: IsoTime | null;
  changedDataElementId: number | null;
  elementName: string | null;
  elementData: ElementData | null;

  userId: number | null;
  userDisplayname: string | null;
  userFullname: string | null;
  userUsername: string | null;
  userInitials: string | null;
  userEmail: string | null;
  userImagelink: string | null;
  userIsImagePreferred: boolean;

  workspaceId: number | null;
  workspaceShortId: string | null;
  workspaceUUID: string | null;
  workspaceName: string | null;
  workspaceDescription: string | null;
  workspaceDeprecated_at: IsoTime | null;

  listId: number | null;
  listShortId: string | null;
  listUUID: string | null;
  listName: string | null;
  listDescription: string | null;
  listDeprecated_at: IsoTime | null;

  listEntryId: number | null;
  listEntryShortId: string | null;
  listEntryUUID: string | null;
  listEntryDisplayString: string | null;
  listEntryDescription: string | null;
  listEntryDeprecated_at: IsoTime | null;

  /** Set for those of an organization's audit log alone. */
  organizationId?: number | null;
}

export interface ActivityFeed {
  total: number;
  activities: Activity[];
}

export type NotificationType = 'personAdded' | 'listShare' | 'workspaceShare' | 'subscription' | 'reminder' | 'mention';

/** What the unread counts need of a notification. */
export interface MinNotification extends Identified {
  workspaceId: number | null;
  listId: number | null;
  listEntryId: number | null;
  elementId: number | null;
  activityId: number | null;
  activityType: number | null;
}

export interface Notification extends MinNotification {
  notificationType: NotificationType;
  receiverId: number;
  appTypes: string[];
  isNew: boolean;
  isRead: boolean;
  status: string | null;
  activityMessage: string | null;
  activityChangedData: Activity['changedData'];
  activityCreated_in: number | null;
  activityBulk_rowcount: number | null;
  workspaceShortId: string | null;
  workspaceName: string | null;
  listShortId: string | null;
  listName: string | null;
  listEntryShortId: string | null;
  listEntryDisplayString: string | null;
  elementName: string | null;
  elementData: ElementData | null;
  senderId: number | null;
  senderDisplayname: string | null;
  senderFullname: string | null;
  senderUsername: string | null;
  senderInitials: string | null;
  senderImageLink: string | null;
  senderIsImagePreferred: boolean;
  reminderTitle: string | null;
  reminderDate: IsoTime | null;
  reminderChecked_at: IsoTime | null;
  created_at: IsoTime;
  updated_at: IsoTime;
}

export interface Subscription {
  id: number;
  listId: number;
  filterId?: number | null;
  listEntryId?: number | null;
  list: List;
  filter?: { name: string };
  listEntry?: { displayString: string };
}
