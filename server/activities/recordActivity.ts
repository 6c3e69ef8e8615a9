import { memoize, pick } from 'es-toolkit';
import { authorOf } from '@/shared/activities/authorOf';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import type { IsoTime } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import { type PushAction, rooms } from '@/shared/requests/socketMessages';
import { users } from '../accounts/users';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { table } from '../core/table';
import { workspaces } from '../lists/tables';
import { push, pushActivities } from '../live/pushes';
import { membersOfWorkspace } from '../sharing/rights';

const { CREATED_IN } = activityTypes;

/** The audit log of an organization keeps the names of its time. */
function showPresentAuthors(server: Context, recorded: Activity[]): void {
  const findAuthor = memoize((id: number) => users(server).find(id));
  for (const activity of recorded) {
    const author = activity.userId && !activity.organizationId && findAuthor(activity.userId);
    if (author) Object.assign(activity, authorOf(author));
  }
}

/** An entry that has moved to another list does not lie in the trash. One that was deleted for good stays as it was. */
function showPresentTrash(server: Context, recorded: Activity[]): void {
  const entries = server.db.all<{ id: number; trashedAt: IsoTime | null }>(
    `SELECT entries.id, iif(EXISTS (SELECT 1 FROM entryMoves WHERE fromUuid = uuid), NULL, deprecated_at) AS trashedAt
     FROM json_each(?) CROSS JOIN entries ON entries.id = value`,
    [JSON.stringify(recorded.flatMap(({ listEntryId }) => listEntryId ?? []))],
  );
  const known = new Map(entries.map(entry => [entry.id, entry]));
  for (const activity of recorded) {
    const entry = known.get(activity.listEntryId!);
    if (entry) activity.listEntryDeprecated_at = entry.trashedAt;
  }
}

export const activities = table<Activity, 'isBulk' | 'userIsImagePreferred'>('activities', {
  refresh(server, recorded) {
    showPresentAuthors(server, recorded);
    showPresentTrash(server, recorded);
  },
});

/** `list` is null for those of a workspace itself. */
export const activitiesRecorded = event<{ list: List | null; activities: Activity[] }>();

/** What happened. It was made in the entry if one is named, else in the field, else in the list or workspace. */
export type Happening = Partial<Activity> & { type: number; entry?: SavedEntry; element?: Element };

export const ofWorkspace = (workspace: Workspace) => ({
  workspaceId: workspace.id,
  workspaceShortId: workspace.shortId,
  workspaceUUID: workspace.uuid,
  workspaceName: workspace.name,
  workspaceDeprecated_at: workspace.deprecated_at,
});

export const ofList = (list: List) => ({
  listId: list.id,
  listShortId: list.shortId,
  listUUID: list.uuid,
  listName: list.name,
  listDeprecated_at: list.deprecated_at,
});

export const ofEntry = (entry: SavedEntry) => ({
  listEntryId: entry.id,
  listEntryShortId: entry.shortId,
  listEntryUUID: entry.uuid,
  listEntryDisplayString: entry.displayString,
  listEntryDeprecated_at: entry.deprecated_at,
});

const ofElement = (element: Element) => ({
  changedDataElementId: element.id,
  elementName: element.name,
  elementData: pick(element.elementData, ['format', 'currencyFormat']),
});

/** Pushes activities of the workspace itself. Without `data`, its members' devices read their feeds again. */
export function pushWorkspaceActivities(c: Change, id: number, action: PushAction, data: Activity[] | null): void {
  const names = membersOfWorkspace(c, id).map(rooms.userActivities);
  push(c, names, { modelName: 'activities', action, data, workspaceIdentifier: id });
}

/** Stores what the caller did in a list or workspace, under the names of this moment, and pushes it. */
export function recordActivities(c: Change, place: List | Workspace, happenings: Happening[]): Activity[] {
  if (!happenings.length) return [];
  const list = 'workspaceId' in place ? place : null;
  const workspace = 'workspaceId' in place ? workspaces(c).get(place.workspaceId) : place;
  const common = { ...ofWorkspace(workspace), ...(list && ofList(list)), ...(c.user && authorOf(c.user)) };
  const recorded = activities(c).insertAll(
    happenings.map(({ entry, element, ...given }) => ({
      created_in: CREATED_IN[entry ? 'LIST_ENTRY' : element ? 'LIST_ELEMENT' : list ? 'LIST' : 'WORKSPACE'],
      ...(entry && ofEntry(entry)),
      ...(element && ofElement(element)),
      ...given,
    })),
    common,
  );
  if (list) pushActivities(c, list, 'create', recorded);
  else pushWorkspaceActivities(c, workspace.id, 'create', recorded);
  activitiesRecorded.emit(c, { list, activities: recorded });
  return recorded;
}

export const recordActivity = (c: Change, place: List | Workspace, happening: Happening): Activity =>
  recordActivities(c, place, [happening])[0]!;
