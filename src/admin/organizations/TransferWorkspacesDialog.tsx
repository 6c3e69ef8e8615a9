/*
 * Looks up a person by address and offers to move that person's workspaces into the given
 * organization. The controller from createTransfer keeps the address, the search flag and the
 * result, while the component draws them and passes clicks back. After a transfer the controller
 * puts the answered workspace into the result, and its row loses the button once its
 * organizationId matches.
 */
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationWithUsers } from './AdminOrganizationService';
import { createTransfer } from './createTransfer';
import { EmailSearch } from './EmailSearch';

/**
 * Both search() and transfer() reject when a request fails. The catch handlers only log, because
 * the service has already shown a toast, and without them the rejection would go unhandled.
 * "Owner" means that created_by equals the found user's id; otherwise the row says "Member".
 */
function Transfer({ organization }: { organization: OrganizationWithUsers }) {
  const { email$, isSearching$, found$, search, transfer } = useController(createTransfer, organization);
  // Null until a search has succeeded, and again as soon as the next one starts, so no section is
  // drawn then. A person without workspaces gives a section without rows.
  const found = found$.getValue();
  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        <EmailSearch
          email$={email$}
          isSearching={isSearching$.getValue()}
          onSearch={() => void search().catch(console.warn)}
        />
        {found && (
          <VoxnikUiListSection>
            {found.workspaces.map(workspace => (
              <VoxnikUiListRow
                key={workspace.id}
                title={workspace.name}
                subTitle={workspace.created_by === found.userId ? 'Owner' : 'Member'}
                right={
                  workspace.organizationId !== organization.id && (
                    <Button
                      kind="danger"
                      size="small"
                      aria-label={`Transfer ${workspace.name}`}
                      onClick={() => void transfer(workspace).catch(console.warn)}
                    >
                      Transfer
                    </Button>
                  )
                }
              />
            ))}
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * The arrow function binds the organization, which the dialog's own body props don't carry.
 */
export const TransferWorkspacesDialog = (organization: OrganizationWithUsers) =>
  createDialog({ title: 'Transfer Workspaces', body: () => <Transfer organization={organization} /> });
