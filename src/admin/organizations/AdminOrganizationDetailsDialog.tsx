import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PagedRows } from '@/access/members/PagedRows';
import { AdminOrganizationGeneralDialog } from './AdminOrganizationGeneralDialog';
import type { OrganizationWithUsers } from './AdminOrganizationService';
import { MemberRow } from './MemberRow';
import { staysUntil } from './staysUntil';

const OrganizationMembersDialog = ({ users }: OrganizationWithUsers) =>
  createDialog({
    title: 'Organization Members',
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <PagedRows items={users}>{user => <MemberRow key={user.id} user={user} showRole />}</PagedRows>
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });

export const AdminOrganizationDetailsDialog = (organization: OrganizationWithUsers) =>
  createDialog({
    title: organization.name,
    useAsMaster: true,
    body({ dialog }) {
      dialog.setCloseHandler(staysUntil('admin.organizations'));
      const { containerKey } = dialog;
      return (
        <DialogContent>
          <DialogHeader cancelButton={null} />
          <VoxnikUiList>
            <VoxnikUiListSection>
              <DialogToggle
                containerKey={containerKey}
                open={() => AdminOrganizationGeneralDialog(organization)}
                initialDetailsDialog
              >
                {toggle => <VoxnikUiListRow {...toggle} icon="vx vx-settings" title="General" disclosure />}
              </DialogToggle>
              <DialogToggle containerKey={containerKey} open={() => OrganizationMembersDialog(organization)}>
                {toggle => (
                  <VoxnikUiListRow
                    {...toggle}
                    icon="vx vx-members"
                    title="Member"
                    subTitle={`${organization.users.length} Members`}
                    disclosure
                  />
                )}
              </DialogToggle>
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      );
    },
  });
