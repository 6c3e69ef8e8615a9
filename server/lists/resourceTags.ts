/*
 * Picks the list template for the app that a change comes from, builds the tags with which that
 * app marks what it makes, and recognises the inbox and the default folder by such tags, whatever
 * their names are.
 */
import { apps } from '@/shared/constants/apps';
import { listTemplates } from '@/shared/constants/listTemplates';
import type { ResourceTag } from '@/shared/records/base';
import type { List, Workspace } from '@/shared/records/list';
import type { UserChange } from '../core/change';

const { workspaces, lists } = apps.todos.resourceTags;

/** The account pages make no lists of their own kind. */
const listAppOf = (c: UserChange) => (c.appType === apps.base.type ? apps.base.type : apps.todos.type);

export const templateOf = (c: UserChange) => listTemplates[listAppOf(c)];

/** The tag of something that the caller's app makes. */
export const ownTag = (c: UserChange, tag: string): ResourceTag => ({
  appType: listAppOf(c),
  tag,
  isOwner: true,
  created_by: c.user.id,
});

/**
 * All three must match on one and the same tag, so an equally named tag of another app does not
 * count.
 */
const hasTodoTag = (resource: List | Workspace, tag: string) =>
  resource.resourceTags.some(each => each.appType === apps.todos.type && each.tag === tag && each.isOwner);

export const isInbox = (list: List): boolean => hasTodoTag(list, lists.inbox);
export const isDefaultFolder = (workspace: Workspace): boolean => hasTodoTag(workspace, workspaces.defaultFolder);
