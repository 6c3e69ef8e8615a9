import { useEffect, useRef, useState } from 'preact/hooks';
import { describeError, nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { errorRecordByCode, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { loader } from '@/shell/loader';
import { VoxnikConfirmService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialog } from '@/ui/dialogs/useDialog';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import { VoxnikLanguagePicker } from '../language/VoxnikLanguagePicker';
import { VoxnikThirdPartyLogin } from '../providers/VoxnikThirdPartyLogin';
import { LoginController, type FirstFactor } from './LoginController';
import { VoxnikLogin2FADialog } from './VoxnikLogin2FADialog';

type PassedUrlParams = Partial<Record<'nextState' | 'errorCode' | 'email' | 'ticket', string>>;

const PasswordResetDialog = lazyDialog(
  loader(() => import('../passwordReset/PasswordResetDialog')),
  module => module.PasswordResetDialog,
);

/** The code comes from the address, so it only selects one of our own texts. */
function alertAbout(errorCode: string) {
  const error = errorRecordByCode(errorCode) ?? VoxnikErrorCodes.UNKNOWN_ERROR;
  return VoxnikConfirmService().alert({ title: nameOfError(error), text: describeError(error) });
}

function LoginPage({ nextState, errorCode, email, ticket }: PassedUrlParams) {
  const { containerKey } = useDialog()!;
  const username = useRef<HTMLInputElement>(null);
  const [resets, setResets] = useState(0);
  const askForCode = (firstFactor: FirstFactor) =>
    void VoxnikLogin2FADialog(firstFactor).open({ containerKey }).catch(reportDialogFailure);
  const login = useController(LoginController, { nextState, askForCode });
  useEffect(() => {
    if (ticket) askForCode({ ticket, nextState });
    else if (errorCode) alertAbout(errorCode).catch(reportDialogFailure);
  }, []);
  // Read-only and not disabled, because a disabled field loses the focus and closes a phone's keyboard.
  const readOnly = login.showSpinner$.getValue();

  return (
    <GuestPage
      heading={t('LOGIN.HEADING')}
      lead={<Text id="LOGIN.OR_REGISTER" values={{ uiSref: { name: 'register', params: { nextState } } }} />}
    >
      <GuestForm submission={login} button={t('BUTTONS.LOGIN')}>
        <GuestField
          ref={username}
          name="username"
          label={t('LOGIN.EMAIL_OR_USERNAME_PLACEHOLDER')}
          value={email}
          autocomplete="username"
          inputMode="email"
          autofocus
          readOnly={readOnly}
        />
        <GuestField
          key={resets}
          name="password"
          type="password"
          label={t('LOGIN.PASSWORD_PLACEHOLDER')}
          autocomplete="current-password"
          enterkeyhint="go"
          readOnly={readOnly}
        />
      </GuestForm>
      <VoxnikThirdPartyLogin isLogin nextState={nextState} />
      <footer>
        <DialogToggle
          containerKey={containerKey}
          open={() => PasswordResetDialog({ typedName: username.current?.value })}
          onResult={() => {
            // The forgotten password is of no use any more, nor is what was said about it.
            setResets(resets + 1);
            login.clearProblems();
          }}
        >
          {toggle => (
            <Button kind="link" {...toggle}>
              {t('LOGIN.FORGOT_PASSWORD')}
            </Button>
          )}
        </DialogToggle>
        <VoxnikLanguagePicker />
      </footer>
    </GuestPage>
  );
}

export const LoginDialog = ({ passedUrlParams }: { passedUrlParams: PassedUrlParams }) =>
  createDialog({
    ...overPicture,
    title: t('BUTTONS.LOGIN'),
    dialogClassNames: ['voxnik-login-dialog'],
    body: () => <LoginPage {...passedUrlParams} />,
  });
