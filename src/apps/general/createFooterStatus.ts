import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';

/** A synchronization that ends sooner is not worth a word. */
const NOTICEABLE = 1000;

type SyncStatus = { inProgress: boolean; current?: number | null };

/** What the footer tells of the connection, and of the list that is being synchronized. */
export function createFooterStatus(scope: Scope) {
  const voxnik = VoxnikStore();
  const connection$ = new ObservableValue({ ...voxnik.getConnection() });
  const connectionCheckInProgress$ = new ObservableValue(false);
  const nameOfCurrentlySynchedList$ = new ObservableValue<string | undefined>(undefined);
  scope.add(voxnik.onConnectionChanged(connection => connection$.setValue({ ...connection })));

  let status: SyncStatus | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function stopWaiting() {
    clearTimeout(timer);
    timer = undefined;
  }

  function showName() {
    timer = undefined;
    const list = status?.current ? WorkspacesAndListsLiveCache().peekList({ id: status.current }) : undefined;
    nameOfCurrentlySynchedList$.setValue(list?.name);
  }

  function onStatus(next: SyncStatus) {
    status = next;
    if (next.inProgress) return void (timer ??= setTimeout(showName, NOTICEABLE));
    stopWaiting();
    nameOfCurrentlySynchedList$.setValue(undefined);
  }
  scope.add(stopWaiting);
  scope.add(voxnik.onSyncStatusChanged(onStatus));
  voxnik.getSyncStatus().then(first => status || scope.isDestroyed || onStatus(first), console.warn);

  async function checkConnection() {
    if (connectionCheckInProgress$.getValue()) return;
    connectionCheckInProgress$.setValue(true);
    await voxnik.checkConnection().catch(console.warn);
    connectionCheckInProgress$.setValue(false);
  }

  return { connection$, connectionCheckInProgress$, nameOfCurrentlySynchedList$, checkConnection };
}
