import { answerQuestion } from '@/sdk/core/objects/permissionChecks';
import type { List } from '@/shared/records/list';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

const ConnectListDialog = lazyDialog(
  loader(() => import('./ConnectListDialog')),
  module => module.ConnectListDialog,
);

async function mayTag({ id: listId, workspaceId }: List): Promise<boolean> {
  const accesses = await VoxnikStore().accesses().load();
  return answerQuestion(accesses, { listId, workspaceId, permissions: ['updateList', 'updateListElements'] });
}

async function cannotConnect({ list }: { list: List }): Promise<boolean> {
  const voxnik = VoxnikStore();
  if (AuthenticationService().isGuest() || !voxnik.isOnline()) return true;
  if (await mayTag(list)) return false;
  // A window that has just been handed its session does not know the user's roles yet.
  await voxnik.syncAllUserResources().catch(console.warn);
  return !(await mayTag(list));
}

/** The general app can show any list, so somebody who may not connect a list opens it as it is. */
export function provideConnecting(): void {
  appConfigProvider.assignInContext({ IntegrateListIntoAppDialog: ConnectListDialog, opensUnconnected: cannotConnect });
}
