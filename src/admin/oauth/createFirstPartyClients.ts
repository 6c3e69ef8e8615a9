import type { OAuthClient } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { InternalApiRestClient, ToastService } from '@/shell/services';

export function createFirstPartyClients(scope: Scope) {
  const firstPartyClients$ = new ObservableValue<readonly OAuthClient[]>([]);
  const clientsAreLoading$ = new ObservableValue(false);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    clientsAreLoading$.setValue(true);
    const clients = await InternalApiRestClient()('GET admin/oauth/first-party-clients').catch((error: unknown) => {
      console.error(error);
      const message = 'Something went wrong while loading the clients.';
      if (isNewest()) ToastService().create({ type: 'error', message, showOkayButton: true });
      return [];
    });
    if (!isNewest()) return;
    firstPartyClients$.setValue(clients);
    clientsAreLoading$.setValue(false);
  }

  void load();
  return { firstPartyClients$: firstPartyClients$.readOnly(), clientsAreLoading$: clientsAreLoading$.readOnly(), load };
}
