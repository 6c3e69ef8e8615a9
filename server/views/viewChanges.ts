/*
 * Creates and updates the views of a list and tells its members. Both functions write through
 * `listViews` and hand the stored row to `announce` together with the row as it was before, or
 * null for a new one, since only the two together tell who gains, keeps or loses sight of the
 * view.
 */
import { viewTypes } from '@/shared/constants/viewTypes';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import type { Change, UserChange } from '../core/change';
import type { Context } from '../core/Context';
import type { Table } from '../core/table';
import { views } from '../lists/tables';
import { announce, lastPlace } from './ownOrShared';

/** The table of views, for use with a `listId`. */
export const listViews = (c: Context) => views(c) as unknown as Table<View, 'isPublic' | 'settings'>;

const defaultViewName = (type: number): string => {
  const [key = ''] = Object.entries(viewTypes).find(([, value]) => value === type) ?? [];
  // `MINDMAP_V2` becomes "Mindmap"; a number that `viewTypes` lacks gives an empty name.
  return key.charAt(0) + key.slice(1).replace('_V2', '').toLowerCase();
};

export function createView(c: UserChange & { list: List }, values: Partial<View> & { type: number }): View {
  const place = { listId: c.list.id, userId: c.user.id, sortOrder: lastPlace(c, 'views') };
  // `place` is spread after `values`, so that those cannot choose another list, maker or position.
  const view = listViews(c).insert({ ...values, ...place, name: values.name ?? defaultViewName(values.type) });
  return announce(c, c.list, 'views', view, null);
}

export const updateView = (c: Change & { list: List }, view: View, changes: Partial<View>): View =>
  announce(c, c.list, 'views', listViews(c).update(view.id, changes), view);
