/*
 * Lists the users of an organization with their role and standing, and opens a user's dialog from
 * each row. One controller holds the list, and its load function is the callback both for a
 * finished user dialog and for a newly created user. The list is thus fetched again after a
 * deletion or a creation instead of being patched here.
 */
import { t } from '@/localization/t';
import type { OrganizationUser } from '@/shared/records/access';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { OrganizationTab } from '../OrganizationTab';
import { CreateUserFooter } from './CreateOrganizationUserDialog';
import { followUsers } from './followPeople';
import { OrganizationUserDialog } from './OrganizationUserDialog';
import { roleInOrganization } from './RoleSection';
import { SearchableUsers } from './SearchableUsers';

/**
 * Joins the states that apply, in a fixed order. For an activated user who is not provisioned the
 * array is the text and false; the filter drops the false, so no separator is left over. With
 * neither state the result is an empty string.
 */
function standingOf({ activated, provisioned }: OrganizationUser): string {
  return [activated && t('ACTIVATED'), provisioned && t('PROVISIONED')].filter(Boolean).join(' · ');
}

function Users({ dialog: { containerKey }, organization$ }: OrganizationTab & { dialog: DialogHandle }) {
  // Shared by the rows and the footer below, so a reload triggered from either one refreshes the
  // list on screen.
  const users = useController(followUsers, organization$.getValue().id);
  return (
    <>
      <SearchableUsers users={users} explanation="ORGANIZATION_USERS_EXPLANATION_TEXT">
        {user => {
          // May come back without a role, in which case the subtitle has no text to translate.
          const role = roleInOrganization(user.roleId);
          return (
            <DialogToggle
              key={user.id}
              containerKey={containerKey}
              open={() => OrganizationUserDialog({ organization$, user })}
              onResult={users.load}
            >
              {toggle => (
                <VoxnikUiListRow
                  {...toggle}
                  left={<VoxnikUserProfile user={user} imageWidth={28} hideTitle />}
                  title={user.fullname}
                  subTitle={role && t(role.translateId)}
                  right={standingOf(user)}
                  disclosure
                />
              )}
            </DialogToggle>
          );
        }}
      </SearchableUsers>
      <CreateUserFooter organization$={organization$} onCreated={users.load} />
    </>
  );
}

/**
 * Takes the same parameters as the other tab dialogs, so it can stand in the table of tabs without
 * an adapter.
 */
export const OrganizationUsersDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('USERS'), body: ({ dialog }) => <Users dialog={dialog} {...tab} /> });
