import { apps } from '@/shared/constants/apps';
import type { List } from '@/shared/records/list';
import type { Context } from '../core/Context';
import { originOfApp } from '../http/sites';
import { appTypesOf } from '../notifications/notifications';

/** The address of the app that shows the list: the to-do app's own ones open there, all others in the general app. */
export const originOfList = ({ settings }: Context, list: List): string =>
  originOfApp(settings, appTypesOf(list).includes(apps.todos.type) ? apps.todos.type : apps.base.type);
