import { OAuthClientRow } from '@/accounts/oauth/clients/OAuthClientRow';
import { OAuthCreateClientDialog } from '@/accounts/oauth/clients/OAuthCreateClientDialog';
import { useController } from '@/shell/useController';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createFirstPartyClients } from './createFirstPartyClients';

/** The service's own outside apps. */
export function AdminOAuth() {
  const { firstPartyClients$, clientsAreLoading$, load } = useController(createFirstPartyClients);
  const clients = firstPartyClients$.getValue();
  return (
    <VoxnikUiList look="grouped">
      <VoxnikUiListSection header="OAuth First-Party Clients">
        <VoxnikUiListRow
          kind="information"
          multiline
          title="The service's own apps. Their authorization requests are always accepted without prompting the user, and they belong to no user."
        />
        <DialogToggle mode="modal" open={() => OAuthCreateClientDialog({ isFirstParty: true })} onResult={load}>
          {toggle => (
            <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title="Create new First-Party Client" />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
      {clients.length > 0 && (
        <VoxnikUiListSection header="Registered First-Party Clients">
          {clients.map(client => (
            <OAuthClientRow key={client.id} client={client} onChanged={load} />
          ))}
        </VoxnikUiListSection>
      )}
      {clientsAreLoading$.getValue() && !clients.length && <Spinner block />}
    </VoxnikUiList>
  );
}
