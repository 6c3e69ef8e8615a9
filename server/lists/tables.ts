/*
 * Declares the tables of folders, lists, elements, views and user tags. Each is called with a
 * context before its rows are read or written, as in `lists(c).find(id)`.
 */
import type { Element } from '@/shared/records/element';
import type { List, Workspace } from '@/shared/records/list';
import type { UserTag } from '@/shared/records/userTag';
import type { UserView } from '@/shared/records/view';
import { table } from '../core/table';

export const workspaces = table<Workspace, 'isDefault' | 'resourceTags'>('workspaces', { isRemembered: true });

/**
 * A deleted list keeps its row with `deprecated_at` set, so a query for live lists has to ask for
 * null there.
 */
export const lists = table<
  List,
  'defaultViewModus' | 'settings' | 'visibility' | 'isPublic' | 'isBuilding' | 'isMigrating' | 'resourceTags'
>('lists', { isRemembered: true });

export const elements = table<
  Element,
  'isPrimary' | 'businessData' | 'elementData' | 'visibleInPublicList' | 'resourceTags'
>('elements');

/** The views of lists. The personal views across lists have no `listId`. */
export const views = table<UserView & { listId: number | null }, 'isPublic' | 'settings'>('views');

export const userTags = table<UserTag & { userId: number }, 'isPrimary'>('userTags');
