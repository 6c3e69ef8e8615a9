import type { PermissionName } from '../constants/roles';
import type { UserView } from '../records/view';

/**
 * What it takes to write the text of a wiki's home page. In a team view, that text belongs to the list's content, while
 * all other settings are open to everybody who may change views.
 */
export const homeTextPermission = ({ isPublic }: Pick<UserView, 'isPublic'>): PermissionName =>
  isPublic ? 'updateListEntries' : 'updateListViews';
