import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { createSubmission } from '../guest/createSubmission';

export interface FirstFactor {
  email: string;
  password: string;
  nextState?: string;
}

interface Input {
  nextState?: string;
  askForCode(firstFactor: FirstFactor): void;
}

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
      if (!isError(error, 'TWO_FA_NO_TOKEN')) throw error;
      askForCode({ email, password, nextState });
    }
  });
}
