import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikConfirmService } from '@/shell/services';
import { createSubmission } from '../guest/createSubmission';
import { startSingleSignOn } from '../providers/startSingleSignOn';

/** What has been proved so far: the password, or a sign-in at an outside provider, for which the server gave a ticket. */
export type FirstFactor = ({ email: string; password: string } | { ticket: string }) & { nextState?: string };

interface Input {
  nextState?: string;
  askForCode(firstFactor: FirstFactor): void;
}

const wantsSingleSignOn = () =>
  VoxnikConfirmService()
    .confirm({
      title: t('SSO.LOGIN_WITH_SSO'),
      text: t('SSO.USER_NEEDS_TO_USE_SSO'),
      okButtonText: t('SSO.LOGIN_WITH_SSO'),
      cancelButtonText: t('BUTTONS.BACK'),
    })
    .then(
      () => true,
      () => false,
    );

/** A sign-in that succeeds changes the route, which ends the screen. */
export function LoginController(_scope: Scope, { nextState, askForCode }: Input) {
  return createSubmission<'username' | 'password'>(async ({ username, password }) => {
    const email = username.trim();
    if (!email && !password) return { form: t('LOGIN.ERROR_MESSAGES.EMAIL_OR_USERNAME_AND_PASSWORD_REQUIRED') };
    if (!email) return { form: t('LOGIN.ERROR_MESSAGES.EMAIL_OR_USERNAME_REQUIRED') };
    if (!password) return { form: t('LOGIN.ERROR_MESSAGES.PASSWORD_REQUIRED') };
    try {
      await AuthenticationService().login({ emailOrUsername: email, password, nextState });
    } catch (error) {
      if (isError(error, 'TWO_FA_NO_TOKEN')) return askForCode({ email, password, nextState });
      if (!isError(error, 'SAML_LOGIN_REQUIRED')) throw error;
      if (await wantsSingleSignOn()) await startSingleSignOn(email, nextState);
    }
  });
}
