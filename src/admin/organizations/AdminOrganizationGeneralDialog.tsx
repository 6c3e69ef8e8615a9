/*
 * Builds the dialog that shows who owns an organization and leads on to moving workspaces into it.
 * The organization is handed in with its users already loaded, so the body filters that list and
 * requests nothing itself. The footer row opens the transfer dialog for the same organization.
 */
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationWithUsers } from './AdminOrganizationService';
import { MemberRow } from './MemberRow';
import { TransferWorkspacesDialog } from './TransferWorkspacesDialog';

/**
 * Users whose roleId is 'organizationOwner' each get a row, so several owners are all shown. With
 * no match the section simply gets no rows.
 */
export const AdminOrganizationGeneralDialog = (organization: OrganizationWithUsers) =>
  createDialog({
    title: 'General',
    body: ({ dialog }) => (
      <>
        <DialogContent>
          <VoxnikUiList>
            <VoxnikUiListSection header="Owner">
              {organization.users
                .filter(({ roleId }) => roleId === 'organizationOwner')
                .map(user => (
                  <MemberRow key={user.id} user={user} />
                ))}
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
        <DialogFooter>
          <VoxnikUiList look="plain">
            <VoxnikUiListSection>
              <DialogToggle containerKey={dialog.containerKey} open={() => TransferWorkspacesDialog(organization)}>
                {toggle => <VoxnikUiListRow {...toggle} title="Transfer Workspaces" disclosure />}
              </DialogToggle>
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogFooter>
      </>
    ),
  });
