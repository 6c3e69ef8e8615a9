import { apps } from '@/shared/constants/apps';
import type { List } from '@/shared/records/list';
import type { Context } from '../core/Context';
import { addressOfSite } from '../http/sites';
import { appTypesOf } from '../notifications/notifications';

/** The address of the app that shows the list: the to-do app's own ones open there, all others in the general app. */
export function originOfList({ settings }: Context, list: List): string {
  const site = appTypesOf(list).includes(apps.todos.type) ? 'todos' : 'base';
  return addressOfSite(settings, site) ?? settings.publicUrl;
}
