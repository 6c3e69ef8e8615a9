import { provideAccess } from '@/access/provideAccess';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { afterStart } from '@/shell/timing/afterStart';
import { startClock } from '@/shell/timing/clock';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { markNewLists } from '@/lists/create/newLists';
import { loadCreateListDialog } from '@/lists/listDialogs';
import { provideListDialogs } from '@/lists/provideListDialogs';
import { provideBackgrounds } from '@/lists/backgrounds/provideBackgrounds';
import { showBackgrounds } from '@/lists/backgrounds/showBackgrounds';
import { provideListData } from '@/lists/data/provideListData';
import { provideNavigation } from '@/lists/navigation/provideNavigation';
import { provideProfile } from '@/accounts/profile/provideProfile';
import { provideSupportChat } from '@/accounts/support/provideSupportChat';
import { startUserSession } from '@/accounts/session/startUserSession';
import { welcomeNewUser } from '@/accounts/session/welcomeNewUser';
import { provideFeed } from '@/activity/feed/provideFeed';
import { provideNotifications } from '@/activity/notifications/provideNotifications';
import { provideReminders, startRinging } from '@/activity/reminders/provideReminders';
import { provideSubscriptions } from '@/activity/subscriptions/provideSubscriptions';
import { provideAddons } from '@/addons/provideAddons';
import { provideUserTags } from '@/addons/userTags/provideUserTags';
import { saveLeftoverTextDrafts } from '@/controls/text/textDrafts';
import { LateDockedEntries } from '@/entries/docked/LateDockedEntries';
import { loadGlobalSearchDialog } from '@/entries/search/searchDialog';
import { provideEntries } from '@/entries/provideEntries';
import { watchTicking } from '@/collection/entries/ticking';
import { loadGlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { provideCollection } from '@/collection/provideCollection';
import { provideImport } from '@/import/provideImport';
import { listenForGlobalShortcuts } from '@/shell/input/listenForGlobalShortcuts';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  AppSettingsDialogService,
  InternalApiRestClient,
  VoxnikUserTagsService,
  AuthenticationService,
  CollectionService,
  RouterService,
  VoxnikShortcutsExplanationModal,
} from '@/shell/services';
import { Dock } from '@/ui/dialogs/docks/Dock';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createShortcutHelp } from '@/ui/shortcuts/createShortcutHelp';
import { startDesktopInput } from '@/ui/startDesktopInput';
import { askAboutFailedActions } from './askAboutFailedActions';
import { createApiRestClient } from './createApiRestClient';
import { createAppSettingsDialogs } from './createAppSettingsDialogs';
import { keepListsOffline } from './keepListsOffline';
import { keepStorageToOwner } from './keepStorageToOwner';
import type { Frame } from './Page';
import { followBackGesture } from './routes/followBackGesture';
import * as listStates from './routes/listStates';
import * as personalViewStates from './routes/personalViewStates';
import { loadSeldomStates } from './routes/routeTable';
import { slideBetweenScreens } from './routes/slideBetweenScreens';
import { reloadAfterRestore } from './reloadAfterRestore';
import { runBlocks } from './runBlocks';
import { screens } from './screens';
import { startShellFeatures } from './shells/startShells';
import { showNotificationCount } from './showNotificationCount';
import { translatePrintWarning } from './translatePrintWarning';
import { warnOfUnstoredChanges } from './warnOfUnstoredChanges';
import { loadUtils } from './windowApi/loadUtils';

export const frame: Frame = {
  Dock,
  IframeFooter: lazyComponent(
    loader(() => import('@/lists/navigation/VoxnikIframeFooter')),
    module => module.VoxnikIframeFooter,
  ),
  DockedEntries: LateDockedEntries,
};

export const laterStates = { ...listStates, ...personalViewStates };

/** The dialogs in which people type as soon as they open. After a sign-in by the form, the first screen comes before. */
async function fetchDialogs(scope: Scope) {
  await RouterService().settled();
  const loadQuickAddScreen = appConfig.get('GlobalAddEntryDialog.templateUrl');
  const loaders = [loadCreateListDialog, loadGlobalSearchDialog, loadGlobalAddEntryDialog, loadQuickAddScreen];
  const fetchAll = () => loaders.forEach(load => load?.quietly().catch(() => {}));
  scope.add(ObservableValue.when(CollectionService().isLoading$, isLoading => !isLoading, fetchAll));
}

/** Runs once, before the first screen that is more than a way to sign in. All texts are there by now. */
export function startLater(scope: Scope, configureFlavour: (scope: Scope) => void): void {
  startClock(scope);
  configureFlavour(scope);

  // Services: one `provide…(scope)` for each feature.
  provideCollection(scope);
  provideEntries(scope);
  provideNotifications(scope);
  provideReminders(scope);
  provideFeed(scope);
  provideSubscriptions(scope);
  provideUserTags(scope);
  provideAddons();
  provideImport();
  VoxnikShortcutsExplanationModal.provide(createShortcutHelp);
  provideListData(scope);
  provideListDialogs();
  provideNavigation(scope);
  provideBackgrounds(scope);
  provideAccess(scope);
  provideProfile();
  provideSupportChat();
  InternalApiRestClient.provide(() => createApiRestClient('/api/internal'));
  AppSettingsDialogService.provide(createAppSettingsDialogs);
  const { hasDialog, openDialog } = AppSettingsDialogService();
  if (hasDialog()) registerMenuRow('appSettings', () => void openDialog());
  registerMenuRow('apiDocumentation', () => {
    if (voxnikIsOnMobile) void RouterService().go('apiDocumentation');
    else openInNewTab(RouterService().href('apiDocumentation'));
  });

  // Also for a guest who reads a published list.
  runBlocks(
    [
      showBackgrounds,
      listenForGlobalShortcuts,
      watchTicking,
      slideBetweenScreens,
      followBackGesture,
      warnOfUnstoredChanges,
      reloadAfterRestore,
      showNotificationCount,
      translatePrintWarning,
      startShellFeatures,
    ],
    scope,
  );
  afterStart(scope, () => {
    for (const load of [screens.entryDetails, loadSeldomStates, loadUtils]) load.quietly().catch(() => {});
  });

  scope.add(
    ObservableValue.when(AuthenticationService().currentUser$, user => {
      const blocks = [keepStorageToOwner, askAboutFailedActions, welcomeNewUser, markNewLists, saveLeftoverTextDrafts];
      runBlocks(blocks, scope, user);
      // Asked for before the cards, which would otherwise be drawn without their stars first.
      VoxnikUserTagsService();
      afterStart(scope, () => {
        runBlocks([startUserSession, keepListsOffline, startRinging], AuthenticationService().userScope, user);
        runBlocks([startDesktopInput, fetchDialogs], scope);
      });
    }),
  );
}
