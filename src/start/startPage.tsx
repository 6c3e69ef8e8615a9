import { render } from 'preact';
import { provideSession } from '@/accounts/session/provideSession';
import { storedTokens } from '@/accounts/session/storedTokens';
import { todosStartFlags } from '@/apps/todos/flavour/todosStartFlags';
import { startLanguage } from '@/localization/startLanguage';
import { followServerSetup } from '@/platform/serverSetup';
import { startVoxnik } from '@/sdk/core/facade/startVoxnik';
import { eventBus } from '@/shared/eventBus';
import { afterStart, isStarting$ } from '@/shell/timing/afterStart';
import { appConfigProvider } from '@/shell/appConfig';
import { browser } from '@/shell/device/device';
import { deviceClasses } from '@/shell/device/deviceClasses';
import { DimensionsService } from '@/shell/device/DimensionsService';
import { globals } from '@/shell/globals';
import { watchInput } from '@/shell/input/watchInput';
import { loaderHooks } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import {
  ApiRestClient,
  ErrorDialogService,
  RouterService,
  VoxnikHistoryService,
  VoxnikStore,
  VoxnikTitleService,
} from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import { provideUiServices } from '@/ui/provideUiServices';
import { createApiRestClient } from './createApiRestClient';
import { createPageTitle } from './createPageTitle';
import { createErrorDialogs } from './errors/createErrorDialogs';
import { createLaterPage } from './createLaterPage';
import { linkIcons } from './linkIcons';
import { Page } from './Page';
import { reportHostFailures } from './reportHostFailures';
import { createRouteHistory } from './routes/createRouteHistory';
import { createRouter } from './routes/createRouter';
import { reportRouteErrors } from './routes/reportRouteErrors';
import { routeTable } from './routes/routeTable';
import { sharedResolves } from './routes/sharedResolves';
import { showRouteOnBody } from './routes/showRouteOnBody';
import { runBlocks } from './runBlocks';
import { startShells } from './shells/startShells';
import { trackUsage } from './trackUsage';
import { startUpdates } from './updates/startUpdates';
import { watchForFirstScreen } from './watchForFirstScreen';
import { publishWindowApi } from './windowApi/publishWindowApi';

/** Everything that a guest needs, in order. It is all part of the first page: what can wait belongs in `startLater`. */
export function startPage(scope: Scope): void {
  isStarting$.setValue(true);
  VoxnikStore.provide(() => startVoxnik({ globals, storage: localStore, isIos: browser.isIos }));
  VoxnikStore();
  const laterPage = createLaterPage(scope);
  if (storedTokens.mirrored()) laterPage.prefetch();

  document.body.classList.add(...deviceClasses());
  watchInput(scope);

  // Services, and the flavour's configuration.
  if (globals.appType === 'todos') appConfigProvider.assign(todosStartFlags);
  provideUiServices();
  ApiRestClient.provide(createApiRestClient);
  ErrorDialogService.provide(createErrorDialogs);
  VoxnikTitleService.provide(createPageTitle);
  VoxnikHistoryService.provide(() => createRouteHistory(scope));
  provideSession(scope);
  loaderHooks.checkConnection = () => VoxnikStore().checkConnection();
  loaderHooks.onFailure = error => ErrorDialogService().openMissingCodeDialog({ error });

  const language = startLanguage(scope);
  scope.add(eventBus.on('voxnik-route-changed', language.afterRouteChange));
  const router = createRouter(scope, routeTable(laterPage), sharedResolves(language, laterPage));
  RouterService.provide(() => router);
  // While somebody fills in a form to come in, the code that they will need then is fetched.
  const isComingIn = () => /^(login|register)$/.test(router.stateName());
  scope.add(eventBus.on('voxnik-route-changed', () => isComingIn() && afterStart(scope, laterPage.prefetch)));

  runBlocks(
    [
      watchForFirstScreen,
      startUpdates,
      linkIcons,
      followServerSetup,
      VoxnikHistoryService,
      DimensionsService.init,
      showRouteOnBody,
      reportRouteErrors,
      reportHostFailures,
      publishWindowApi,
      startShells,
      trackUsage,
    ],
    scope,
  );

  render(<Page frame$={laterPage.frame$} />, document.querySelector('.voxnik-app-container')!);
  router.start();
}
