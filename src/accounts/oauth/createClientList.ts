import { newestOnly } from '@/shared/newestOnly';
import type { OAuthClient } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/** A list of apps that only the server knows. A failed load keeps the one before, and is repeated with the connection. */
export function createClientList(scope: Scope, command: 'getOAuthClientsForSelf' | 'getOAuthClientsWithAccessToSelf') {
  const clients$ = new ObservableValue<OAuthClient[] | undefined>(undefined);
  const error$ = new ObservableValue<unknown>(undefined);
  const beginLoad = newestOnly();

  async function load(): Promise<void> {
    const isNewest = beginLoad();
    error$.setValue(undefined);
    try {
      const clients = await VoxnikStore()[command]();
      if (isNewest()) clients$.setValue(clients);
    } catch (error) {
      if (isNewest()) error$.setValue(error);
    }
  }

  void load();
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => void (onLine && error$.getValue() && load())));
  return { clients$: clients$.readOnly(), error$: error$.readOnly(), load };
}
