import { LeavingWarning } from '@/access/members/LeavingExplanation';
import { currentApp, nameOfApp } from '@/lists/actions/currentApp';
import { t } from '@/localization/t';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { usePasswordOrPhrase } from '../leaving/usePasswordOrPhrase';
import { uninstallApp } from './uninstallApp';

function Confirmation({ dialog }: DialogProps) {
  const { isConfirmed, password, section } = usePasswordOrPhrase({
    passwordExplanation: t('UNINSTALL_APP_CONFIRMATION.PASSWORD_EXPLANATION'),
    phrase: t('UNINSTALL_APP_CONFIRMATION.CONFIRMATION_TEXT'),
  });
  const { header } = useDialogWork(dialog, {
    label: t('BUTTONS.UNINSTALL'),
    kind: 'danger',
    canSubmit: () => isConfirmed,
    submit: () => uninstallApp(password),
  });

  return (
    <DialogContent>
      {header}
      <VoxnikUiList>
        <OfflineNotice />
        <LeavingWarning id="UNINSTALL_APP_CONFIRMATION.EXPLANATION" />
        {section}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const UninstallAppDialog = () =>
  createDialog({
    title: t('UNINSTALL_APP_CONFIRMATION.HEADING', { appName: `Voxnik ${nameOfApp(currentApp())}` }),
    onlyAcceptSubmitMultilineShortcut: true,
    body: Confirmation,
  });
