import { userAddons } from '@/shared/constants/addons';
import { apps } from '@/shared/constants/apps';
import { userViewModi } from '@/shared/constants/viewTypes';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { storeSettings } from '../accounts/ownUser';
import { users } from '../accounts/users';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { views } from '../lists/tables';

/** Switches the personal calendar on, with these lists in their own colours. */
export function addSamplePersonalCalendar(outer: Context, userId: number, lists: { list: List; date: Element }[]) {
  change(outer, { user: users(outer).get(userId), appType: apps.base.type }, c => {
    const view = views(c).first({ userId, listId: null, type: userViewModi.USER_CALENDAR })!;
    const sources = lists.map(({ list, date }) => ({
      listId: list.id,
      dateElementId: date.id,
      color: list.iconColor,
      visible: true,
    }));
    views(c).update(view.id, { settings: { ...view.settings, viewMode: 'Month', sources } });
    storeSettings(c, userId, { [userAddons.USER_CALENDAR.key]: {} });
  });
}
