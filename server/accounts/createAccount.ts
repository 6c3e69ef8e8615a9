import { apps } from '@/shared/constants/apps';
import { usernameLength } from '@/shared/constants/credentials';
import { userViewModi } from '@/shared/constants/viewTypes';
import { buildInitialsFromFullname } from '@/shared/text/personNames';
import { replaceDiacriticsWithAsciiCharacters } from '@/shared/text/replaceDiacriticsWithAsciiCharacters';
import { type Change, change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { randomText } from '../core/secrets';
import { t } from '../core/speech';
import { stamp } from '../core/stamp';
import { homeFolder } from '../lists/homeFolder';
import { createList } from '../lists/listChanges';
import { isInbox, ownTag } from '../lists/resourceTags';
import { lists, userTags, views, workspaces } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { credentials } from './credentials';
import { storeSettings } from './ownUser';
import { emails, type UserRow, users } from './users';

const personalViews = [
  [userViewModi.USER_ASSIGNMENTS, 'USER_ADD_ONS.USER_ASSIGNMENTS.NAME'],
  [userViewModi.USER_TAGS, 'USER_TAGS_CONTROL.HEADING'],
  [userViewModi.USER_TODAY, 'DATE_AND_TIME.TODAY'],
  [userViewModi.USER_AGENDA, 'DATE_AND_TIME.WEEK'],
  [userViewModi.USER_CALENDAR, 'VIEW_MODI.CALENDAR'],
  [userViewModi.USER_ALL, 'USER_ASSIGNMENTS_VIEW.FILTER.ALL'],
  [userViewModi.USER_DONE, 'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE'],
] as const;

function freeUsername(c: Change, fullname: string, ownId?: number): string {
  const folded = replaceDiacriticsWithAsciiCharacters(fullname).toLowerCase();
  const stem = folded.replaceAll(/[^a-z\d]/g, '').slice(0, 40) || 'user';
  const isFree = (username: string) => (users(c).first({ username })?.id ?? ownId) === ownId;
  let username = stem;
  while (username.length < usernameLength.min || !isFree(username)) username = stem + randomText(4, '0123456789');
  return username;
}

const namesFor = (c: Change, fullname: string, ownId?: number) => ({
  fullname,
  username: freeUsername(c, fullname, ownId),
  initials: buildInitialsFromFullname(fullname),
});

/** Somebody who can be given roles and tasks, but cannot sign in yet. Without an address, a placeholder. */
export function createPerson(c: Change, fullname: string, address?: string): UserRow {
  const user = users(c).insert({ ...namesFor(c, fullname), invited_by: c.user?.id });
  credentials(c).insert({ id: user.id });
  if (address) emails(c).insert({ userId: user.id, email: address, isPrimary: true });
  return user;
}

/** Makes whatever the app's first screen needs and the account lacks. */
export function installApp(outer: Change, userId: number, appType: string): void {
  change(outer, { user: users(outer).get(userId), appType }, c => {
    if (!c.user.appTypes.includes(appType)) {
      users(c).update(userId, { appTypes: [...c.user.appTypes, appType] });
      storeSettings(c, userId, { welcomeDialogDismissed: false });
    }
    const isOfApp = ({ resourceTags }: { resourceTags: { appType: string }[] }) =>
      resourceTags.some(tag => tag.appType === appType);
    if (appType === apps.base.type && !workspaces(c).all({ created_by: userId, deprecated_at: null }).some(isOfApp))
      createWorkspace(c, { name: t('DEFAULT_WORKSPACE_NAME') });
    if (appType !== apps.todos.type) return;
    const workspaceId = homeFolder(c, userId).id;
    if (lists(c).all({ workspaceId }).some(isInbox)) return;
    createList(c, { name: t('INBOX'), workspaceId, resourceTags: [ownTag(c, apps.todos.resourceTags.lists.inbox)] });
  });
}

/** Turns a person into a complete account, with the app of the change installed. */
export function completeAccount(
  c: Change,
  { id }: UserRow,
  { passwordHash, fullname, ...details }: Partial<UserRow> & { passwordHash: string | null; fullname: string },
): UserRow {
  users(c).update(id, { ...details, ...namesFor(c, fullname, id), registered_at: stamp(c) });
  credentials(c).update(id, { passwordHash });
  userTags(c).insert({
    userId: id,
    name: t('SERVER.DEFAULT_TAG_NAME'),
    colorHex: '#e8b909',
    sortOrder: 1,
    isPrimary: true,
  });
  for (const [sortOrder, [type, name]] of personalViews.entries())
    views(c).insert({ userId: id, type, name: t(name), sortOrder });
  for (const kind of ['userTags', 'userViews'] as const) userChanges.mark(c, id, kind);
  installApp(c, id, c.appType);
  return users(c).get(id);
}
