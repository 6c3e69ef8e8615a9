/*
 * Types the requests around activity: feeds and comments, tags, reminders, notifications,
 * subscriptions and webhooks. Each key of the table is an HTTP method and an address whose colon
 * segments are parameters. Each value fixes the types of the answer, the body and the query, in
 * that order, and names the right that the request needs, with "signedIn" where no list or
 * workspace right is named. The interfaces above the table describe the larger bodies and queries.
 */
import type { Edit } from '../edits/Edit';
import type { Webhook } from '../records/access';
import type { Activity, ActivityFeed, MinNotification, Notification, Subscription } from '../records/activity';
import type { IsoTime } from '../records/base';
import type { DueReminder, Reminder, ReminderTemplate } from '../records/schedule';
import type { UserTag, UserTagAssignment } from '../records/userTag';
import { request, type EmptyBody, type NoAnswer, type Paging } from './request';

/**
 * The query of the feeds of an account, a workspace, a list and an entry. It stands third among
 * the type arguments, so `undefined` has to hold the place of the body.
 */
export interface FeedPage extends Paging {
  /** 0 all, 1 changes, 2 comments, 3 deletions. */
  filter?: number;
}

/**
 * The path says whether the comment goes to an entry, a list or a workspace, so the body names no
 * target. A later change of a list's comment takes `message` alone.
 */
export interface NewComment {
  /**
   * Lets the caller choose the identifier itself and refer to the comment before the answer
   * arrives.
   */
  uuid?: string;
  message: string;
  created_at?: IsoTime;
}

/**
 * `Pick` keeps the list and the entry as the record declares them, while `Partial` makes the rest
 * optional, so a reader can count on neither `alarmDate` nor `offset`. In the POST body `set_at`
 * belongs to each reminder, not to the array, so reminders set at different times can travel
 * together.
 */
export type NewReminder = Pick<Reminder, 'listId' | 'entryId'> &
  Partial<Pick<Reminder, 'uuid' | 'elementId' | 'alarmDate' | 'offset'>>;

/** When the person set the reminder. A time that has passed only since then is not refused, and rings at once. */
type SetAt = { set_at?: IsoTime };

/**
 * The type rules out no combination: every field may be missing, and `reminder` may come along
 * with `timeToPostpone`.
 */
export interface ReminderChanges extends SetAt {
  reminder?: Partial<Reminder>;
  /** A duration, or "forever". */
  timeToPostpone?: string;
  buildAlarmDates?: boolean;
  /**
   * Absent, null and a time are three different things here. JSON drops undefined keys but keeps
   * null, so a caller that means null has to send it. `reminder` can carry an `alarmDate` of its
   * own as well.
   */
  alarmDate?: IsoTime | null;
}

/**
 * `update` holds the new marks and `where` the conditions: `{ update: { isRead: true }, where: {
 * listId: 7, isRead: false } }` marks the unread notifications of list 7 as read.
 */
export interface NotificationMarks {
  /**
   * Picked down to the two marks, so the type lets no other field of a notification be changed
   * this way.
   */
  update: Partial<Pick<Notification, 'isNew' | 'isRead'>>;
  /**
   * Four of the keys take one number; `notificationId` and `reminderId` also take an array.
   * `isRead` is the present state here, not the one to set.
   */
  where?: Partial<
    Record<'workspaceId' | 'listId' | 'listEntryId' | 'activityType', number> &
      Record<'notificationId' | 'reminderId', number | number[]>
  > & { isRead?: boolean };
}

/**
 * Left without a type annotation so that TypeScript infers the literal keys and each request's own
 * types; a wide `Record` would lose both. Tagging and subscribing ask only for a right to read,
 * even with POST and DELETE.
 */
export const activityRequests = {
  'GET users/me/activities': request<ActivityFeed, undefined, FeedPage>('signedIn'),
  /** The address is misspelled, but outside apps were first told it like this and still use it. */
  'GET users/me/activites': request<ActivityFeed, undefined, FeedPage>('signedIn'),
  'GET workspaces/:workspaceAllId/activities': request<ActivityFeed, undefined, FeedPage>('getWorkspaceActivities'),
  'GET lists/:listAllId/activities': request<ActivityFeed, undefined, FeedPage>('getListActivities'),
  'GET lists/:listAllId/entries/:entryAllId/activities': request<ActivityFeed, undefined, FeedPage>(
    'getListActivities',
  ),
  'POST users/me/lists/:listAllId/entries/:entryAllId/activities': request<Activity, NewComment>(
    'createListActivities',
  ),
  'POST users/me/lists/:listAllId/activities': request<Activity, NewComment>('createListActivities'),
  'POST users/me/workspaces/:workspaceAllId/activities': request<Activity, NewComment>('createWorkspaceActivities'),
  'PUT lists/:listAllId/activities/:activityAllId': request<Activity, { message: string }>('updateListActivities'),
  'DELETE lists/:listAllId/activities/:activityAllId': request<Activity>('deprecateListActivities'),
  'DELETE workspaces/:workspaceAllId/activities/:activityAllId': request<Activity>('deprecateWorkspaceActivities'),

  'GET users/me/tags-and-assignments': request<{ tags: UserTag[]; tagAssignments: UserTagAssignment[] }>('signedIn'),
  'POST users/me/tags': request<UserTag, Pick<UserTag, 'name' | 'colorHex'> & { uuid?: string }>('signedIn'),
  'PUT users/me/tags': request<UserTag[], Edit<{ tags: Partial<UserTag>[] }>>('signedIn'),
  'POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId': request<UserTagAssignment>('getListEntries'),
  'DELETE users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId': request<UserTagAssignment>('getListEntries'),
  'DELETE users/me/lists/:listAllId/tags/': request<UserTagAssignment[]>('getListEntries'),

  'GET users/me/reminders': request<
    Reminder[] | { reminders: DueReminder[]; remainingReminderCount: number },
    undefined,
    Paging & { overdue?: boolean }
  >('signedIn'),
  'POST users/me/reminders': request<Reminder[], { reminders: (NewReminder & SetAt)[] }>('signedIn'),
  'PUT users/me/reminders': request<NoAnswer, { markAsDone: true }>('signedIn'),
  'DELETE users/me/reminders': request<NoAnswer, undefined, { elementId: number }>('signedIn'),
  'PUT reminders/:uuid': request<Reminder, ReminderChanges>('signedIn'),
  'DELETE reminders/:uuid': request<Reminder>('signedIn'),
  'GET users/me/reminders/templates': request<ReminderTemplate[]>('signedIn'),
  'POST users/me/reminders/templates': request<
    ReminderTemplate,
    { reminderTemplate: Partial<ReminderTemplate>; createReminderForExisting?: boolean }
  >('signedIn'),
  'PUT reminders/templates/:uuid': request<ReminderTemplate, { reminderTemplate: Partial<ReminderTemplate> }>(
    'signedIn',
  ),
  'DELETE reminders/templates/:uuid': request<NoAnswer>('signedIn'),

  'GET users/me/notifications': request<
    { notifications: Notification[]; thereAreMoreResults: boolean },
    undefined,
    Paging & {
      /**
       * Has three states, so test it against undefined: a check for truth would treat `false` like
       * a missing condition.
       */
      isRead?: boolean;
      listId?: number;
      notificationType?: string;
      isSystemNotification?: boolean;
      updatedOrCreatedSince?: IsoTime;
      direction?: 'asc' | 'desc';
    }
  >('signedIn'),
  'PUT users/me/notifications': request<Notification[], NotificationMarks>('signedIn'),
  'GET users/me/new-notifications-in-minimal-format': request<MinNotification[]>('signedIn'),

  'GET users/me/subscriptions': request<Subscription[]>('signedIn'),
  'GET users/me/subscriptions/lists/:listAllId': request<Subscription | null>('getList'),
  'POST users/me/subscriptions/lists/:listAllId': request<Subscription, EmptyBody>('getList'),
  'DELETE users/me/subscriptions/lists/:listAllId': request<Subscription | null>('getList'),
  'GET users/me/subscriptions/lists/:listAllId/filter/:filterAllId': request<Subscription | null>('getList'),
  'POST users/me/subscriptions/lists/:listAllId/filter/:filterAllId': request<Subscription, EmptyBody>('getList'),
  'DELETE users/me/subscriptions/lists/:listAllId/filter/:filterAllId': request<Subscription | null>('getList'),
  'GET users/me/subscriptions/lists/:listAllId/entries/:entryAllId': request<Subscription | null>('getList'),
  'POST users/me/subscriptions/lists/:listAllId/entries/:entryAllId': request<Subscription, EmptyBody>('getList'),
  'DELETE users/me/subscriptions/lists/:listAllId/entries/:entryAllId': request<Subscription | null>('getList'),

  'GET webhooks/list/:listAllId': request<Webhook[]>('getWebhooksForList'),
  'POST webhooks': request<Webhook, Partial<Webhook> & Pick<Webhook, 'triggerType' | 'url'>>('signedIn'),
  'GET webhooks/:webhookId': request<Webhook>('signedIn'),
  'DELETE webhooks/:webhookId': request<unknown>('signedIn'),
};
