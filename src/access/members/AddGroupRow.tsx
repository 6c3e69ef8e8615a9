import { t } from '@/localization/t';
import type { Organization, OrganizationGroup } from '@/shared/records/access';
import { useObservable } from '@/shell/useController';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { SelectOrganizationGroupDialog } from '../organizations/people/SelectOrganizationGroupDialog';
import type { MemberGroup } from './Holder';
import { addGroup } from './memberChanges';
import { mayIn, textsOf, type Shareable } from './Shareable';

interface Props {
  shared: Shareable;
  organization: Organization;
  /** The groups that have access already. */
  groups: readonly MemberGroup[];
  containerKey: string | undefined;
}

/** Not offered to outsiders with whom a folder is shared: only members of an organization may see its groups. */
export function AddGroupRow({ shared, organization, groups, containerKey }: Props) {
  const organization$ = useObservable(organization);
  const disabledGroupIds$ = useObservable(groups.map(({ id }) => id));
  const maySeeGroups = hasPermissions({ organizationId: organization.id, permissions: ['getOrganizationAccesses'] });
  if (!organization.showAsOrganization || !maySeeGroups || !mayIn(shared, 'add')) return null;
  return (
    <DialogToggle<OrganizationGroup>
      containerKey={containerKey}
      open={() => SelectOrganizationGroupDialog({ organization$, disabledGroupIds$ })}
      onResult={group => addGroup(shared, group)}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          kind="action"
          icon="vx vx-3members"
          title={t('SHARE_DIALOG.ACTIONS.ADD_GROUP')}
          tooltip={t(textsOf[shared.kind].addGroupTitle)}
          disclosure
        />
      )}
    </DialogToggle>
  );
}
