import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { getAbsoluteMarketingPath } from '@/platform/url/getAbsoluteMarketingPath';
import { openInApp } from '@/platform/url/openInApp';
import { apps } from '@/shared/constants/apps';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { AppLogo } from './AppLogo';
import './PitchTodoAppDialog.css';

function Pitch({ dialog }: DialogProps) {
  function openVoxnikTodo() {
    const site = getAbsoluteMarketingPath(apps.todos.marketingPageIds.home);
    if (site) openInNewTab(site);
    else openInApp('/', apps.todos);
    void dialog.cancel();
  }
  return (
    <>
      <DialogHeader title={null} />
      <DialogContent padded>
        <AppLogo app={apps.todos}>
          <Text id="PITCH_TODO_APP_DIALOG.INFO" />
        </AppLogo>
      </DialogContent>
      <DialogFooter buttons class="voxnik-pitch-buttons">
        <Button kind="quiet" onClick={() => void dialog.submit()}>
          {t('PITCH_TODO_APP_DIALOG.NO_THANKS')}
        </Button>
        <Button kind="primary" onClick={openVoxnikTodo}>
          {t('PITCH_TODO_APP_DIALOG.CHECK_OUT_TODO')}
        </Button>
      </DialogFooter>
    </>
  );
}

/** For the general app, before an import of tasks. It resolves when the person wants to go on where they are. */
export const PitchTodoAppDialog = () =>
  createDialog({
    title: `Voxnik ${t('APPS.TODOS.NAME')}`,
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: Pitch,
  });
