import type { AccessWithHolders } from '../records/access';
import type { Activity, Notification, Subscription } from '../records/activity';
import type { CategorySortOrder, Element } from '../records/element';
import type { SavedEntry } from '../records/entry';
import type { List, Workspace } from '../records/list';
import type { DueReminder, RecurrenceRule, Reminder } from '../records/schedule';
import type { PublicUser } from '../records/user';
import type { UserTag, UserTagAssignment } from '../records/userTag';
import type { Filter, UserView, View } from '../records/view';

/** The one event that carries every message, both ways. */
export const socketEvent = 'message';

export const rooms = {
  user: (userId: number) => `voxnik_room_user_${userId}`,
  userEntries: (userId: number) => `voxnik_room_userlistentries_${userId}`,
  userActivities: (userId: number) => `voxnik_room_useractivities_${userId}`,
  listEntries: (listId: number) => `voxnik_room_list_${listId}_listentries`,
  listActivities: (listId: number) => `voxnik_room_list_${listId}_activities`,
  listElements: (listUuid: string) => `voxnik_room_listUUID_${listUuid}_listelements`,
};

export interface RoomRequest {
  messagetype: 'rooms';
  action: 'join' | 'leave';
  rooms: string[];
  /** Null for a guest, who may join the rooms of published lists only. */
  accessToken: string | null;
}

/** What each kind of push carries; null asks the client to read again. */
export interface PushData {
  entries: SavedEntry[] | null;
  /** Partial entries in their compact text form. The local server always sends whole ones. */
  'minimal-entries': string;
  activities: Activity[] | null;
  views: View[];
  filters: Filter[];
  'user-views': UserView;
  listelements: Element[];
  lists: List;
  workspace: Workspace;
  'categories-sort-order': CategorySortOrder;
  tags: UserTag;
  tagAssignments: UserTagAssignment[];
  reminders: Reminder | DueReminder | null;
  remindertemplates: null;
  'recurrence-rule': RecurrenceRule;
  'list-accesses': AccessWithHolders;
  'workspace-accesses': AccessWithHolders;
  /** For those who see an organization's groups and roles. */
  'organization-accesses': AccessWithHolders;
  notifications: Notification[] | null;
  subscriptions: Subscription[];
}

export type PushModel = keyof PushData;

export type PushAction = 'create' | 'update' | 'delete' | 'sort' | 'activate';

export type Push<Model extends PushModel = PushModel> = {
  [M in Model]: {
    messagetype: 'push';
    modelName: M;
    action: PushAction;
    data: PushData[M];
    /** Who did it. */
    user?: PublicUser | null;
    listIdentifier?: number;
    workspaceIdentifier?: number;
    beforeAnchorId?: number;
    sortData?: { beforeAnchorId: number };
  };
}[Model];

/** Asks the client to read something again. */
export type SyncMessage =
  | { messagetype: 'sync'; modelName: 'accesses' | 'backgrounds' | 'installations' }
  | { messagetype: 'sync'; modelName: 'organization'; organizationId: number };

export interface ErrorMessage {
  messagetype: 'error';
  data?: { name: string; message?: string; description?: string };
  /** Stands in for `data` when the error is not meant for the person. */
  error?: unknown;
}

/** `moment`: see `momentHeader`. */
export type ServerMessage = (Push | SyncMessage | ErrorMessage) & { moment?: string };
