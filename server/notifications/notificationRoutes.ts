import { notificationTypes } from '@/shared/constants/notifications';
import { valueOf } from '@/shared/records/entry';
import { settingsOf } from '../accounts/ownUser';
import { users } from '../accounts/users';
import { ofEntry, ofList } from '../activities/recordActivity';
import { commentChanged } from '../comments/commentRoutes';
import { atOnce, lettersPerRecord } from '../core/atOnce';
import type { UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import { inGroups } from '../core/inGroups';
import { count, flag, integer, integers, nullable, oneOf, optional, record, time } from '../core/shapes';
import type { SqlValue } from '../database';
import { entriesChanged, entriesDeleting, entriesMoved, entryRepeated } from '../entries/entryEvents';
import { companions } from '../entries/inPortions';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { longRoute, route } from '../http/route';
import { lists, workspaces } from '../lists/tables';
import { accessGranted } from '../sharing/accessChanges';
import { reachChanged } from '../sharing/reach';
import { holdersOf, mayInList } from '../sharing/rights';
import {
  changeNotifications,
  notificationRecord,
  type NotificationRow,
  notifications,
  notificationSenders,
  removeNotifications,
} from './notifications';
import { notify } from './notify';
import { notifyOfActivities, tellFollowers } from './notifyOfActivities';
import { subscribeToEntry, subscriptions } from './subscriptions';

/**
 * SQL for the caller's, in the caller's app, newest first. The keys of `where` are columns; one without a value is left out.
 */
function ownNotifications(
  c: UserChange,
  where: Record<string, unknown>,
  { limit = -1, skip = 0, since = '', direction = 'desc' } = {},
): [clause: string, values: SqlValue[]] {
  const given = Object.entries(where).filter(([, value]) => value != null);
  const terms = given.map(([column]) => `AND ${column} IN (SELECT value FROM json_each(?))`).join(' ');
  return [
    `WHERE receiverId = ? AND ? IN (SELECT value FROM json_each(appTypes)) ${terms} ${since && 'AND updated_at >= ?'}
     ORDER BY id ${direction === 'asc' ? 'ASC' : 'DESC'} LIMIT ? OFFSET ?`,
    [
      c.user.id,
      c.appType,
      ...given.map(([, value]) => JSON.stringify([value].flat())),
      ...(since ? [since] : []),
      limit,
      skip,
    ],
  ];
}

const idOrIds = {
  type: ['number', 'array'],
  customCheck: (ids: unknown) => integers.customCheck([ids].flat()),
} as const;

const selectionShape = {
  notificationId: nullable(idOrIds),
  workspaceId: nullable(integer),
  listId: nullable(integer),
  listEntryId: nullable(integer),
  activityType: nullable(integer),
  isRead: nullable(flag),
  reminderId: nullable(idOrIds),
};

const readMarks = (update: unknown) => checked(update, { isNew: optional(flag), isRead: optional(flag) });

const notifyOfAssignments = entriesChanged.on((c, { list, changes, isQuiet }) => {
  if (isQuiet || !c.user) return;
  for (const field of schemaOf(c, list.id).elements.filter(each => isOfType(each, 'Persons')))
    for (const { entry, before } of changes)
      // The next task of a series has the same people as the one before, so nobody is told of an assignment.
      for (const userId of (before || !entry.occurrence ? valueOf(entry, field, 'persons') : []) ?? []) {
        if (valueOf(before ?? {}, field, 'persons')?.includes(userId)) continue;
        if (!mayInList(c, userId, list, 'getListEntries')) continue;
        const details = { elementName: field.name };
        notify(c, userId, notificationTypes.PERSON_ADDED, list, { entry, elementId: field.id, details });
        if (settingsOf(users(c).get(userId), c.appType).createEntrySubscriptionWhenAssigned)
          subscribeToEntry(c, userId, entry);
      }
});

export const notificationRoutes = [
  route('GET users/me/notifications', c => {
    const {
      skip = 0,
      limit = 15,
      direction,
      updatedOrCreatedSince: since,
      isSystemNotification,
      ...where
    } = c.query({
      skip: optional(count),
      limit: optional(count),
      isRead: optional(flag),
      listId: optional(integer),
      notificationType: optional(oneOf(Object.values(notificationTypes))),
      isSystemNotification: optional(flag),
      updatedOrCreatedSince: optional(time),
      direction: optional(oneOf(['asc', 'desc'])),
    });
    // This server makes no system notifications: each comes from what a person did, or from a reminder.
    if (isSystemNotification) return { notifications: [], thereAreMoreResults: false };
    const page = { limit: limit + 1, skip, direction, since: since && isoTime(Date.parse(since)) };
    const { rows, isWhole } = notifications(c).page(...ownNotifications(c, where, page));
    return {
      notifications: rows.slice(0, limit).map(row => notificationRecord(c, row)),
      thereAreMoreResults: !isWhole || rows.length > limit,
    };
  }),

  route('GET users/me/new-notifications-in-minimal-format', c => {
    const [clause, values] = ownNotifications(c, { isNew: true });
    return c.db.all(
      `SELECT id, shortId, uuid, workspaceId, listId, listEntryId, elementId, activityId, activityType
       FROM notifications ${clause}`,
      values,
    );
  }),

  longRoute('PUT users/me/notifications', {
    plan(c) {
      const body = c.body({ update: record, where: nullable(record) });
      const marks = readMarks(body.update);
      const { notificationId: id, ...where } = checked(body.where, selectionShape);
      const [clause, values] = ownNotifications(c, { ...where, id });
      const found = c.db.all<{ id: number; isNew: 0 | 1; isRead: 0 | 1; length: number }>(
        `SELECT id, isNew, isRead, octet_length(details) AS length FROM notifications ${clause}`,
        values,
      );
      const differs = (mark: boolean | undefined, held: 0 | 1) => mark !== undefined && mark !== !!held;
      const differing = found.filter(row => differs(marks.isNew, row.isNew) || differs(marks.isRead, row.isRead));
      return inGroups(differing, atOnce.bytes, row => row.length + lettersPerRecord).map(some =>
        some.map(row => row.id),
      );
    },
    make: (c, ids) => changeNotifications(c, ids, readMarks(c.body({ update: record }).update)),
  }),

  notifyOfActivities,
  tellFollowers,
  notifyOfAssignments,
  ...notificationSenders,
  companions('notifications', 'listEntryId'),
  companions('subscriptions', 'listEntryId'),

  accessGranted.on((c, access) => {
    const { listId, workspaceId } = access;
    for (const userId of holdersOf(c, access))
      if (listId !== null) notify(c, userId, notificationTypes.LIST_SHARE, lists(c).get(listId));
      else notify(c, userId, notificationTypes.WORKSPACE_SHARE, workspaces(c).get(workspaceId!));
  }),

  commentChanged.on((c, { id, listEntryId, message, deprecated_at }) => {
    const where = { listEntryId, activityId: id };
    if (deprecated_at) removeNotifications(c, where);
    else changeNotifications(c, notifications(c).column('id', where), {}, { activityMessage: message });
  }),

  // News of a task lead to where it is now, for those who may go there.
  entriesMoved.on((c, { moves }) => {
    const list = lists(c).get(moves[0]!.to.listId);
    const successors = new Map(moves.map(({ from, to }) => [from.id, to]));
    const listEntryId = [...successors.keys()];
    const mayFollow = (userId: number) => mayInList(c, userId, list, 'getListEntries');
    const followed = subscriptions(c).all({ listEntryId });
    for (const row of followed)
      if (mayFollow(row.userId)) subscribeToEntry(c, row.userId, successors.get(row.listEntryId!)!);
    if (followed.length) subscriptions(c).delete({ id: followed.map(({ id }) => id) });

    const { listId, listShortId, listName } = ofList(list);
    const news = c.db.all<Pick<NotificationRow, 'id' | 'receiverId' | 'listEntryId'>>(
      `SELECT id, receiverId, listEntryId FROM notifications
       WHERE listEntryId IN (SELECT value FROM json_each(?)) ORDER BY id`,
      [JSON.stringify(listEntryId)],
    );
    for (const row of news) {
      if (!mayFollow(row.receiverId)) continue;
      const { listEntryId: id, listEntryShortId } = ofEntry(successors.get(row.listEntryId!)!);
      const place = { workspaceId: list.workspaceId, listId, listEntryId: id };
      changeNotifications(c, [row.id], place, { listShortId, listName, listEntryShortId });
    }
  }),

  entryRepeated.on((c, { from, to }) => {
    const list = lists(c).get(to.listId);
    for (const { userId } of subscriptions(c).all({ listEntryId: from.id }))
      if (mayInList(c, userId, list, 'getListEntries')) subscribeToEntry(c, userId, to);
  }),

  entriesDeleting.on((c, { entries }) => removeNotifications(c, { listEntryId: entries.map(entry => entry.id) })),
  reachChanged.on((c, { userId, lost }) =>
    removeNotifications(c, { receiverId: userId, listId: lost.map(list => list.id) }),
  ),
];
