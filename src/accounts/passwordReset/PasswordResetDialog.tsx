import { useContext } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { CloseReason } from '@/ui/dialogs/DialogClosed';
import { NearestDialogPage } from '@/ui/dialogs/useDialog';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { createResetRequest } from './createResetRequest';

interface Props {
  /** What stands in the sign-in form; an address need not be typed again. */
  typedName?: string;
  /** Opened from a dialog over the app, whose frame it keeps. */
  isInApp?: boolean;
}

function RequestPage({ typedName = '' }: Props) {
  const c = useController(createResetRequest);
  const page = useContext(NearestDialogPage)!;
  const standsAlone = page.container.pages[0] === page;
  const goesBackOn: CloseReason[] | undefined = standsAlone ? undefined : ['cancelButtonClicked'];
  const wayOut = c.isGuest ? 'login' : 'index';

  const email = c.sentTo$.getValue();
  if (email) {
    const finish = () => void (standsAlone ? RouterService().go(wayOut) : page.handle.submitWith(undefined));
    return (
      <GuestPage heading={t('PASSWORD_RESET_INIT.SUCCESS.HEADING')} goesBackOn={goesBackOn}>
        <p>
          <Text id="PASSWORD_RESET_INIT.SUCCESS.INFO" values={{ email }} />
        </p>
        <p>
          <Text id="PASSWORD_RESET_INIT.SUCCESS.INSTRUCTIONS" />
        </p>
        <Button kind="primary" size="large" onClick={finish}>
          {t('BUTTONS.DONE')}
        </Button>
      </GuestPage>
    );
  }

  return (
    <GuestPage
      heading={t('PASSWORD_RESET_INIT.FORM.HEADING')}
      lead={t('PASSWORD_RESET_INIT.FORM.INFO')}
      goesBackOn={goesBackOn}
    >
      <GuestForm submission={c} button={t('PASSWORD_RESET_INIT.FORM.SEND_EMAIL')}>
        {c.isGuest && (
          <GuestField
            name="email"
            type="email"
            label={t('EMAIL')}
            placeholder={t('PASSWORD_RESET_INIT.FORM.INPUT_PLACEHOLDER')}
            value={isOneAddress(typedName.trim()) ? typedName.trim() : ''}
            autocomplete="username"
            enterkeyhint="send"
            autofocus
            error={c.problems$.getValue().email}
          />
        )}
      </GuestForm>
      {c.isGuest && <small>{t('PASSWORD_RESET_INIT.SUCCESS.TIP')}</small>}
      {standsAlone && (
        <footer>
          <Link class="voxnik-button voxnik-button-link" href={RouterService().href(wayOut)}>
            {t(c.isGuest ? 'NAVIGATION.LOGIN' : 'NAVIGATION.BACK_TO_APP')}
          </Link>
        </footer>
      )}
    </GuestPage>
  );
}

/** Stands alone, or is the next page of the sign-in or the password dialog. */
export const PasswordResetDialog = (props: Props = {}) =>
  createDialog({
    ...(!props.isInApp && overPicture),
    title: t('PASSWORD_RESET_INIT.FORM.HEADING'),
    isWizard: true,
    body: () => <RequestPage {...props} />,
  });
