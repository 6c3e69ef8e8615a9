import type { Activity } from '@/shared/records/activity';
import type { IsoTime } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import type { RecurrenceRule } from '@/shared/records/schedule';
import type { PublicUser } from '@/shared/records/user';
import type { View } from '@/shared/records/view';
import type { Push } from '@/shared/requests/socketMessages';

type ByUser<T> = [changed: T, user?: PublicUser];
type OfList = [change: { list: List; beforeAnchorId?: number | null; user?: PublicUser }];
type OfWorkspace = [workspace: Workspace & { lists?: List[] }];

/** What the data layer says on the root event bus. */
export interface ApplicationEvents {
  'voxnik-collection-listentries-added': ByUser<Entry[]>;
  'voxnik-collection-listentries-changed': [...ByUser<Entry[]>, former?: Entry[]];
  'voxnik-collection-listentries-removed': ByUser<Entry[]>;
  'voxnik-activities-added': [activities: Activity[]];
  'voxnik-activities-changed': [activities: Activity[]];
  'voxnik-activities-removed': [activities: Activity[]];
  /** Pushes may have been missed, and recorded changes are in no copy that could catch up: open feeds load again. */
  'voxnik-activities-outdated': [];
  /**
   * Other pushes may have been missed too. The copies have caught up by now; what is in none, such as a folder's members,
   * is read again by whoever shows it.
   */
  'voxnik-pushes-missed': [];
  'voxnik-list-elements-added': ByUser<Element[]>;
  'voxnik-list-elements-changed': ByUser<Element[]>;
  'voxnik-list-elements-removed': ByUser<Element[]>;
  'voxnik-list-views-added': [views: View[]];
  'voxnik-list-views-changed': [views: View[]];
  'voxnik-list-views-removed': [views: View[]];
  'voxnik-list-added': OfList;
  'voxnik-list-changed': OfList;
  'voxnik-list-removed': OfList;
  'voxnik-workspace-added': OfWorkspace;
  'voxnik-workspace-changed': OfWorkspace;
  'voxnik-workspace-removed': OfWorkspace;
  'voxnik-user-changed': [user: PublicUser];

  /** The server goes on from a backup, and the data layer has let go of all that the screens have read. */
  'voxnik-server-restored': [];
  'voxnik-notifications-updated-at': [time: IsoTime | null];
  'voxnik-recurrence-rule-added': ByUser<RecurrenceRule>;
  'voxnik-recurrence-rule-removed': ByUser<RecurrenceRule>;
  'voxnik-organization-changed': [organizationId: number];
  /** The catalogue, from which everybody chooses. */
  'voxnik-backgrounds-changed': [];
  /** Another device has installed or uninstalled an app. */
  'voxnik-installations-changed': [];
  'socket::push::workspace-users': [message: Push<'workspace'>];
  'socket::push::remindertemplates': [];
  'socket::push::notifications': [message: Push<'notifications'>];
  'socket::push::subscriptions': [message: Push<'subscriptions'>];
}

/** An event's name, followed by its arguments. */
export type ApplicationEvent = {
  [Name in keyof ApplicationEvents]: [Name, ...ApplicationEvents[Name]];
}[keyof ApplicationEvents];

declare module '@/shared/eventBus' {
  interface RootEvents extends ApplicationEvents {}
}
