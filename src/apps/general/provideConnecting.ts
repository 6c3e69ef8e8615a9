import type { List } from '@/shared/records/list';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { mayInList } from '@/ui/permissions/mayInList';

const ConnectListDialog = lazyDialog(
  loader(() => import('./ConnectListDialog')),
  module => module.ConnectListDialog,
);

async function cannotConnect({ list }: { list: List }): Promise<boolean> {
  if (AuthenticationService().isGuest() || !VoxnikStore().isOnline()) return true;
  await new Promise(resolve => ObservableValue.when(ownAccesses$(), resolve));
  return !mayInList(list, 'updateList', 'updateListElements');
}

/** The general app can show any list, so whoever cannot connect one opens it as it is. */
export function provideConnecting(): void {
  appConfigProvider.assignInContext({ IntegrateListIntoAppDialog: ConnectListDialog, opensUnconnected: cannotConnect });
}
