import { t } from '@/localization/t';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { Icon } from '@/ui/icons/Icon';
import './TodosWelcomeDialog.css';

/** However the person closes it, they have seen it. The redirects after a sign-in leave it open. */
export function TodosWelcomeDialog() {
  const title = t('WELCOME_DIALOG.TITLE', { user: AuthenticationService().requireUser().fullname });
  return createDialog({
    title,
    mode: 'alert',
    showHeader: false,
    dialogClassNames: ['voxnik-welcome-dialog'],
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, resolve }) => reasonToClose !== 'stateChange' && resolve());
      return (
        <DialogContent>
          <div class="voxnik-welcome-dialog__image">
            <Icon name="vx vx-success" />
          </div>
          <div class="voxnik-welcome-dialog__text">
            <h2>{title}</h2>
            <p>{t('WELCOME_DIALOG.BODY')}</p>
            <p class="voxnik-color-quiet">{t('EMAILS.SIGNATURE.BOTTOM')}</p>
            <Button kind="primary" size="large" onClick={() => void dialog.submit()}>
              {t('BUTTONS.LETS_GO')}
            </Button>
          </div>
        </DialogContent>
      );
    },
  });
}
