/*
 * Lists the groups of an organization, each with its size, and opens a group's own dialog from its
 * row. The list comes from a controller that follows the groups and is handed to the searchable
 * list, which calls back for each row. A footer offers the creation of a new group, without a
 * callback, so the list relies on the followed groups to show it.
 */
import { t } from '@/localization/t';
import type { OrganizationGroup } from '@/shared/records/access';
import { VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { OrganizationTab } from '../OrganizationTab';
import { CreateGroupFooter } from './CreateOrganizationGroupDialog';
import { followGroups } from './followPeople';
import { OrganizationGroupDialog } from './OrganizationGroupDialog';
import { SearchableGroups } from './SearchableGroups';

/**
 * Picks one of four texts by which counts are above zero. Three users and no subgroups give the
 * user count with 3, no users and two subgroups give the subgroup count with 2, and a group with
 * neither gets a text of its own instead of a zero. Subgroups are counted as groups; their users
 * are not added in.
 */
function sizeOf({ userIds: { length: users }, subgroupIds: { length: subgroups } }: OrganizationGroup): string {
  // Has to come first, since the next test would also match a group with both and drop its
  // subgroups.
  if (users && subgroups) return t('USER_AND_SUBGROUP_COUNT', { users, subgroups });
  if (users) return t('USER_COUNT', { users });
  return subgroups ? t('SUBGROUP_COUNT', { subgroups }) : t('NO_USERS_OR_SUBGROUPS');
}

/**
 * Rows pass containerKey on to their toggles, and the opened dialog gets the organization as an
 * observable, not as a copy.
 */
function Groups({ dialog: { containerKey }, organization$ }: OrganizationTab & { dialog: DialogHandle }) {
  const groups = useController(followGroups, organization$.getValue().id);
  return (
    <>
      <SearchableGroups groups={groups} explanation="ORGANIZATION_GROUPS_EXPLANATION_TEXT">
        {group => (
          <DialogToggle
            key={group.id}
            containerKey={containerKey}
            open={() => OrganizationGroupDialog({ organization$, group })}
          >
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                icon="vx vx-3members"
                title={VoxnikOrganizationService().getGroupName(group)}
                subTitle={sizeOf(group)}
                disclosure
              />
            )}
          </DialogToggle>
        )}
      </SearchableGroups>
      <CreateGroupFooter organization$={organization$} />
    </>
  );
}

export const OrganizationGroupsDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('GROUPS'), body: ({ dialog }) => <Groups dialog={dialog} {...tab} /> });
