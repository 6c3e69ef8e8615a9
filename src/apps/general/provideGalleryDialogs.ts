import { goToListState } from '@/platform/url/routeTargets';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

const CreateListFromCalendarSyncDialog = lazyDialog(
  loader(() => import('@/import/calendarSync/CreateListFromCalendarSyncDialog')),
  module => module.CreateListFromCalendarSyncDialog,
);

function openInFirstWorkspace() {
  const [workspace] = WorkspacesAndListsLiveCache().workspaces$.getValue();
  const dialog = CreateListFromCalendarSyncDialog({
    workspace: workspace!,
    async onCreationComplete({ list }) {
      await dialog.cancel();
      void goToListState({ listShortId: list.shortId, listName: list.name });
    },
  });
  return dialog;
}

/** Adds dialogs to the developers' gallery that no screen of this app opens. */
export const provideGalleryDialogs = (): void =>
  appConfigProvider.setInContext('galleryDialogs', () => ({ 'New list from a calendar': openInFirstWorkspace }));
