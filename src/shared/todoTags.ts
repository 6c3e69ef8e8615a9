import { apps } from './constants/apps';
import type { ResourceTag } from './records/base';
import type { List } from './records/list';

interface Tagged {
  resourceTags?: readonly ResourceTag[];
}

const { type: appType, resourceTags } = apps.todos;

const tagsOf = (resource: Tagged) => resource.resourceTags?.filter(held => held.appType === appType) ?? [];

export const belongsToTodos = (resource: Tagged): boolean => tagsOf(resource).length > 0;

/** A list that the app does not own is only connected to it. */
export const isOwnedByTodos = (resource: Tagged): boolean => tagsOf(resource).some(held => held.isOwner);

/** Another app's tag of the same name does not count. */
export const hasTodoTag = (resource: Tagged, ...tags: string[]): boolean =>
  tagsOf(resource).some(held => tags.includes(held.tag));

export const isInbox = (list: Tagged): boolean => hasTodoTag(list, resourceTags.lists.inbox);

/** Somebody else's default folder may be shared with the user, and is an ordinary one to them. */
export const isDefaultFolder = (workspace: Tagged, userId: number): boolean =>
  tagsOf(workspace).some(held => held.tag === resourceTags.workspaces.defaultFolder && held.created_by === userId);

export const findInbox = (workspaces: readonly (Tagged & { lists: List[] })[], userId: number): List | undefined =>
  workspaces.find(workspace => isDefaultFolder(workspace, userId))?.lists.find(isInbox);
