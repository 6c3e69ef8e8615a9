import type { ErrorRecord } from './messages';
import type { Access, Organization, OrganizationGroup } from '@/shared/records/access';
import type { Activity } from '@/shared/records/activity';
import type { CategorySortOrder, Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import type { DueReminder, RecurrenceRule, Reminder } from '@/shared/records/schedule';
import type { PublicUser, User } from '@/shared/records/user';
import type { UserTag, UserTagAssignment } from '@/shared/records/userTag';
import type { Filter, UserView, View } from '@/shared/records/view';
import type { DispatchRequest, QueuedAction } from './actions';
import type { ApplicationEvent } from './applicationEvents';
import type { ResourceIdentifiers } from './resources';

/** Always the records themselves, never their ids. */
export interface Changes<T> {
  added?: T;
  changed?: T;
  removed?: T;
  /** The author, where a push of the server names one. */
  user?: PublicUser;
}

export interface ReloadableChanges<T> extends Changes<T[]> {
  /** Too much has changed to tell: load again. */
  reloadNeeded?: boolean;
}

export interface ListRecordChanges extends Changes<List> {
  reordered?: List;
  beforeAnchorId?: number | null;
  sortData?: { beforeAnchorId?: number | null };
}

/** The resources that are published, with what their event carries. One record is published in its collection. */
export interface Publications {
  ACCESSES: unknown;
  LIST_ENTRIES: {
    changes: ReloadableChanges<Entry> & {
      /** What the changed entries were before, in the same order. */
      former?: Entry[];
    };
  };
  LIST_ELEMENTS: { changes: ReloadableChanges<Element> };
  ACTIVITIES: { changes: ReloadableChanges<Activity> };
  VIEWS: { changes: Changes<View[]> };
  LIST_FILTERS: { changes: Changes<Filter[]> };
  RECURRENCE_RULES: { changes: Changes<RecurrenceRule[]> };
  GROUPS: { changes: Changes<OrganizationGroup[]> };
  REMINDERS: { changes: ReloadableChanges<Reminder> & { activated?: DueReminder[] } };
  LIST: { changes: ListRecordChanges };
  WORKSPACE: { changes: Changes<Workspace & { lists?: List[] }> };
  CATEGORY_SORT_ORDER: { changes: Changes<CategorySortOrder> };
  ORGANIZATION: { changes: { changed: Organization; user?: PublicUser } };
  USER: { changes: { changed: PublicUser } };
  USERS: { users: PublicUser[] };
  CURRENT_USER: { user: User | null };
  ACCESS_TOKEN: { token: string | null };
  ACCESSES_PER_LIST: { accesses: Access[] };
  ACCESSES_PER_WORKSPACE: { accesses: Access[] };
  ACCESSES_PER_ORGANIZATION: { accesses: Access[] | null };
  USER_VIEWS: { changes: Changes<UserView[]> };
  USER_TAGS: { userTags: UserTag[] };
  USER_TAG_ASSIGNMENTS: { userTagAssignments: UserTagAssignment[] };
}

export type PublishedResource = keyof Publications;

export type ResourceChangedEvent<R extends PublishedResource = PublishedResource> = {
  [Name in R]: { name: 'resourceChanged'; resource: Name; identifiers: ResourceIdentifiers[Name] } & Publications[Name];
}[R];

export interface ActionFailedError {
  translateId?: string;
  translateValues?: Record<string, string | number | undefined>;
  /** Stands in where an action has no text of its own. */
  message?: string;
  code?: string;
  serverSideErrorMessage?: string;
  /** The same with its text's key, for people of all languages. */
  serverSideError?: ErrorRecord;
  /** The change is older than the server's return to a backup, which may lack what it belongs to. */
  isAfterRestore?: true;
}

/** The host's question about a refused save; it waits for `retryAction` or `dropAction`. */
export interface ActionFailedEvent {
  name: 'actionFailed';
  /** Without its secrets. */
  action: DispatchRequest | QueuedAction;
  error: ActionFailedError;
  /** The change comes from the queue, and exists nowhere else. */
  actionIsAvailableOffline: boolean;
  /** The answer was lost: the server may have made the change, or still make it. Only told of changes to many entries. */
  isOutcomeUnknown?: boolean;
  /** The list of a change that the person has no right to, by the name under which they knew it. */
  listName?: string;
  /** They have lost that list. */
  isListLost?: boolean;
  /** The others that were refused for want of a right. One answer holds for all. */
  alike?: ActionFailedEvent[];
}

/** The list synchronization, in list ids. */
export interface SyncStatus {
  inProgress: boolean;
  current?: number;
  todo: number[];
  done: number[];
  failed: number[];
}

export interface Connection {
  onLine: boolean;
  /** The probe's HTTP status; 408 when it timed out, -1 on a network failure. */
  status: number;
}

export type WorkerError = { type: 'QUOTA_EXCEEDED' } | { type: 'SOCKET_ERROR'; name: string; message: string };

export type HostEvent =
  | ResourceChangedEvent
  | ActionFailedEvent
  | { name: 'actionRetrySucceeded' }
  | { name: 'actionDropped' }
  | { name: 'syncStatusChanged'; syncStatus: SyncStatus }
  | ({ name: 'onlineStatusChanged' } & Connection)
  /** `isInMemoryOnly`: the offline store could not take some of the actions. */
  | { name: 'queueChanged'; queue: readonly QueuedAction[]; isInMemoryOnly?: true }
  | { name: 'reconnectSucceeded' }
  | { name: 'reconnectFailed' }
  | { name: 'workerError'; error: WorkerError }
  | { name: 'legacyEvent'; args: ApplicationEvent };
