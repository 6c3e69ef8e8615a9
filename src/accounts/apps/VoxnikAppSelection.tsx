import { nameOfApp } from '@/lists/actions/currentApp';
import { t } from '@/localization/t';
import { urlOfApp } from '@/platform/url/hosts';
import { openInApp } from '@/platform/url/openInApp';
import { appByType, apps, type App } from '@/shared/constants/apps';
import { globals } from '@/shell/globals';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

function InstalledApps({ dialog }: DialogProps) {
  const installedApps = (AuthenticationService().currentUser$.getValue()?.appInstances ?? [])
    .flatMap(({ appType }) => appByType(appType) ?? [])
    .filter(app => app !== apps.account && urlOfApp(app));
  // There is no catalogue of apps here: the row leads to the one that the person does not have yet.
  const furtherApp = [apps.todos, apps.base].find(
    app => urlOfApp(app) && app.type !== globals.appType && !installedApps.includes(app),
  );

  function openApp(app: App) {
    if (app.type === globals.appType) return;
    openInApp('/', app);
    void dialog.submit();
  }

  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          {installedApps.map(app => (
            <VoxnikUiListRow
              key={app.type}
              kind="action"
              left={<img src={`${urlOfApp(app)}/icon.png`} alt="" width={18} height={18} />}
              title={nameOfApp(app)}
              disabled={app.type === globals.appType}
              onClick={() => openApp(app)}
            />
          ))}
        </VoxnikUiList>
      </DialogContent>
      {furtherApp && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListRow kind="action" icon="vx vx-apps" title="More Apps" onClick={() => openApp(furtherApp)} />
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

const VoxnikAppSelectDialog = () =>
  createDialog({ title: t('USER_NAVIGATION_DROPDOWN.HELP.APPS'), body: InstalledApps });

/** The button that leads to the user's other apps. */
export function VoxnikAppSelection() {
  const toggle = useDialogToggle({ mode: 'dropdown', open: VoxnikAppSelectDialog });
  return <Button size="small" icon="vx vx-apps" label={t('USER_NAVIGATION_DROPDOWN.HELP.APPS')} {...toggle.props} />;
}
