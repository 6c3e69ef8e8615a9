import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import { voxnikIsInsideDesktopApp, voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { VoxnikStore } from '@/shell/services';
import { failAsOffline, forbidIfGuest, loadScreen, setTitles, showAsScreen } from './resolveParts';
import type { Resolve } from './State';

export const oauthClients: Resolve = async arrival => {
  forbidIfGuest(arrival);
  if (!VoxnikStore().isOnline()) failAsOffline();
  const DeveloperPortal = await loadScreen('oauthClients');
  const title = t('OAUTH.CLIENT_OVERVIEW.DIALOG_TITLE');
  return {
    view: <DeveloperPortal />,
    onEnter: () => setTitles(title, { title: 'Voxnik', showHomeButton: voxnikIsOnMobile }),
  };
};

export const oauthAuthorization: Resolve = async arrival => {
  // The answer takes the window to the outside app, and a shell has no way back from there.
  if (globals.isMobileApp || voxnikIsInsideDesktopApp)
    throw describedError('BAD_REQUEST', t('ERROR_DIALOG.OAUTH_NOT_SUPPORTED'));
  forbidIfGuest(arrival);
  const openRequest = await loadScreen('oauthAuthorization');
  const { title, dialog } = await openRequest(arrival.params.requestKey);
  return {
    onEnter(scope) {
      setTitles(title, { title: 'Voxnik', showHomeButton: false });
      if (dialog) showAsScreen(scope, dialog);
    },
  };
};
