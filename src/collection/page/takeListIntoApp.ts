import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { globals } from '@/shell/globals';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Resolves once the server has connected another app's list to this one. */
    IntegrateListIntoAppDialog?(context: { list: List }): DialogOpener<unknown>;
    /** For apps that can show another app's list without connecting it: whether to do so without asking. */
    opensUnconnected?(context: { list: List }): Promise<boolean>;
  }
}

export const isOfThisApp = ({ resourceTags }: List) => resourceTags.some(({ appType }) => appType === globals.appType);

/**
 * Offers to connect a list of another app to this one. Resolves with true once the list is among this app's lists on
 * the device.
 */
export async function takeListIntoApp(scope: Scope, list: List): Promise<boolean> {
  const dialog = appConfig.getInContext('IntegrateListIntoAppDialog', { list });
  const asking = dialog
    ? dialog.open().then(() => true)
    : VoxnikConfirmService()
        .alert({ title: list.name, text: t('LISTS.ERRORS.BELONGS_TO_OTHER_APP') })
        .then(() => false);
  if (!(await asking.catch(reportDialogFailure))) return false;

  await VoxnikStore().syncWorkspacesWithLists();
  return new Promise(resolve =>
    scope.add(
      WorkspacesAndListsLiveCache().workspaces$.stream(workspaces => {
        if (workspaces.some(({ lists }) => lists.some(each => each.id === list.id && isOfThisApp(each)))) resolve(true);
      }),
    ),
  );
}
