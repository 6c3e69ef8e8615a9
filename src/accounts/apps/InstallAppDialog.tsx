import { t } from '@/localization/t';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { urlOfApp } from '@/platform/url/hosts';
import { apps } from '@/shared/constants/apps';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { AppLogo } from './AppLogo';

/** The product's site, else another app that the person has. */
function wayOut(): string | undefined {
  const own = AuthenticationService().currentUser$.getValue()?.appInstances ?? [];
  const others = Object.values(apps).filter(({ type }) => own.some(({ appType }) => appType === type));
  return getAbsoluteMarketingPath(marketingPageIds.home) ?? others.map(urlOfApp).find(Boolean);
}

/** For somebody whose account comes from another of the apps. It closes only when this one is installed. */
export function InstallAppDialog() {
  const { appType } = globals;
  const installing$ = new ObservableValue(false);

  async function install(dialog: DialogHandle) {
    if (installing$.getValue()) return;
    installing$.setValue(true);
    const voxnik = VoxnikStore();
    try {
      await voxnik.dispatch(voxnik.currentUser().installApp({ appType }));
      await voxnik.syncAllUserResources();
      await dialog.submit('APP_INSTALLED');
    } finally {
      installing$.setValue(false);
    }
  }

  return createDialog({
    title: t('BUTTONS.INSTALL'),
    mode: 'alert',
    showHeader: false,
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, resolve }) => reasonToClose === 'APP_INSTALLED' && resolve());
      const elsewhere = wayOut();
      const leave = () =>
        elsewhere
          ? location.assign(elsewhere)
          : AuthenticationService().logout({ reloadOnSuccess: true }).catch(reportDialogFailure);
      return (
        <>
          <DialogContent padded>
            <AppLogo app={apps[appType]} />
          </DialogContent>
          <DialogFooter buttons>
            <Button kind="quiet" onClick={leave}>
              {t(elsewhere ? 'BUTTONS.CANCEL' : 'BUTTONS.LOGOUT')}
            </Button>
            <Button
              kind="primary"
              busy={installing$.getValue()}
              onClick={() => install(dialog).catch(reportDialogFailure)}
            >
              {t('BUTTONS.INSTALL')}
            </Button>
          </DialogFooter>
        </>
      );
    },
  });
}
