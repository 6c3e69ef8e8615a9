/*
 * Lets the viewer pick one of an organization's groups in a dialog, or create one and take that.
 * Choice follows the groups, hands them to the searchable list and draws a row for each. A click
 * on a row and the creation footer both end in pick, which submits the group as the dialog's
 * result.
 */
import { t } from '@/localization/t';
import type { OrganizationGroup } from '@/shared/records/access';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { followRead } from '@/shell/followRead';
import { VoxnikOrganizationService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { OrganizationTab } from '../OrganizationTab';
import { CreateGroupFooter } from './CreateOrganizationGroupDialog';
import { SearchableGroups } from './SearchableGroups';

interface Params extends OrganizationTab {
  /** They are shown, but cannot be picked. */
  disabledGroupIds$?: ReadOnlyObservableValue<readonly number[]>;
  /**
   * Counts as true when left out.
   */
  includeAllUsersGroup?: boolean;
  title?: string;
}

function Choice({
  dialog,
  organization$,
  disabledGroupIds$,
  includeAllUsersGroup = true,
}: Params & { dialog: DialogHandle<OrganizationGroup> }) {
  const groups = useController(scope => {
    const { load, subscribe } = VoxnikStore().organizationGroups({ organizationId: organization$.getValue().id });
    // Filtering inside the load means that each reload leaves out the group of all users too, not
    // just the first one.
    const offered = async () => (await load()).filter(({ isAllUsers }) => includeAllUsersGroup || !isAllUsers);
    return followRead(scope, { load: offered, subscribe: onChange => subscribe(() => onChange()) });
  });
  // Without the observable no group is disabled.
  const disabledIds = disabledGroupIds$?.getValue() ?? [];
  // Closing without a choice rejects rather than resolving with nothing, so a caller has to expect
  // a rejection.
  dialog.setCloseHandler(({ reject }) => reject());
  // The footer calls this as well, so a group that was just created is chosen at once and needs no
  // second click.
  const pick = (group: OrganizationGroup) => dialog.submitWith(group);

  return (
    <>
      <SearchableGroups groups={groups}>
        {group => {
          // Used twice: for the look of the row and in its click handler, which ignores the click
          // on a disabled group by itself.
          const disabled = disabledIds.includes(group.id);
          return (
            <VoxnikUiListRow
              key={group.id}
              icon="vx vx-3members"
              title={VoxnikOrganizationService().getGroupName(group)}
              disabled={disabled}
              onClick={() => void (disabled || pick(group))}
            />
          );
        }}
      </SearchableGroups>
      <CreateGroupFooter organization$={organization$} onCreated={pick} />
    </>
  );
}

/** Resolves with one of the organization's groups, which may be new. */
export const SelectOrganizationGroupDialog = (params: Params) =>
  createDialog<OrganizationGroup>({
    title: params.title ?? t('GROUPS'),
    body: ({ dialog }) => <Choice dialog={dialog} {...params} />,
  });
