import { viewTypes } from '@/shared/constants/viewTypes';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { rooms } from '@/shared/requests/socketMessages';
import type { Change, UserChange } from '../core/change';
import { listChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import type { Table } from '../core/table';
import { views } from '../lists/tables';
import { push } from '../live/pushes';
import { membersOfList } from '../sharing/rights';
import { allSeen, isSeenBy, lastPlace } from './ownOrShared';

/** The table of views, for use with a `listId`. */
export const listViews = (c: Context) => views(c) as unknown as Table<View, 'isPublic' | 'settings'>;

const defaultViewName = (type: number): string => {
  const [key = ''] = Object.entries(viewTypes).find(([, value]) => value === type) ?? [];
  return key.charAt(0) + key.slice(1).replace('_V2', '').toLowerCase();
};

/** Pushes to each member that the view was added, changed or removed, by whether they saw it before and see it now. */
function announceView(c: Change, list: List, view: View, before: View | null): View {
  listChanges.mark(c, list.id, 'views', view.updated_at);
  push(c, membersOfList(c, list).map(rooms.user), userId => {
    const header = { modelName: 'views', listIdentifier: list.id } as const;
    const saw = before !== null && isSeenBy(before, userId);
    if (!view.deprecated_at && isSeenBy(view, userId))
      return { ...header, action: saw ? 'update' : 'create', data: [view] };
    const gone = { ...before!, updated_at: view.updated_at, deprecated_at: view.deprecated_at ?? view.updated_at };
    return saw ? { ...header, action: 'delete', data: [gone] } : null;
  });
  return view;
}

export function createView(c: UserChange & { list: List }, values: Partial<View> & { type: number }): View {
  const place = { listId: c.list.id, userId: c.user.id, sortOrder: lastPlace(allSeen<View>(c, listViews(c))) };
  const view = listViews(c).insert({ ...values, ...place, name: values.name ?? defaultViewName(values.type) });
  return announceView(c, c.list, view, null);
}

export const updateView = (c: Change & { list: List }, view: View, changes: Partial<View>): View =>
  announceView(c, c.list, listViews(c).update(view.id, changes), view);
