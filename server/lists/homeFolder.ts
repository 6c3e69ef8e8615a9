import { apps } from '@/shared/constants/apps';
import type { Workspace } from '@/shared/records/list';
import { users } from '../accounts/users';
import { type Change, change } from '../core/change';
import { inLanguage, spokenLanguage, t } from '../core/speech';
import { isDefaultFolder, ownTag } from './resourceTags';
import { workspaces } from './tables';
import { createWorkspace } from './workspaceChanges';

/** A person's default folder, made if it is missing. Lists that lose their own folder find a place there. */
export function homeFolder(outer: Change, userId: number): Workspace {
  const found = workspaces(outer)
    .all({ created_by: userId, isDefault: true, deprecated_at: null })
    .find(isDefaultFolder);
  if (found) return found;
  const user = users(outer).get(userId);
  return change(outer, { user, appType: apps.todos.type }, c => {
    const resourceTags = [ownTag(c, apps.todos.resourceTags.workspaces.defaultFolder)];
    const name = inLanguage(user.locale ?? spokenLanguage(), () => t('SERVER.DEFAULT_FOLDER_NAME'));
    return createWorkspace(c, { name, isDefault: true, resourceTags });
  });
}
