import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { passwordMinimumLength } from '@/shared/constants/credentials';
import { isError } from '@/shared/constants/errorCodes';
import { findPasswordFault } from '@/shared/text/findPasswordFault';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { sessionStore } from '@/shell/device/storage';
import { createSubmission, type Problems } from '../guest/createSubmission';
import { isOneAddress } from '@/shared/text/isOneAddress';

export type PassedUrlParams = Partial<Record<'verify' | 'hash' | 'timestamp' | 'nextState', string>>;

type Field = 'email' | 'fullname' | 'password';

const PREFILL_KEY = 'voxnik.register.email.prefill';
const LONGEST_NAME = 100;

/** An invited person has no address to type. */
function findProblems(email: string | undefined, fullname: string, password: string): Problems<Field> {
  const problems: Problems<Field> = {};
  if (!fullname) problems.fullname = t('REGISTER.ERROR_MESSAGES.NAME_REQUIRED');
  else if (fullname.length > LONGEST_NAME) problems.fullname = t('REGISTER.ERROR_MESSAGES.NAME_MAX_LENGTH');

  const fault = findPasswordFault(password);
  if (!password) problems.password = t('REGISTER.ERROR_MESSAGES.PASSWORD_REQUIRED');
  else if (fault) problems.password = t(fault, { count: passwordMinimumLength });

  if (email === '') problems.email = t('REGISTER.ERROR_MESSAGES.EMAIL_REQUIRED');
  else if (email && !isOneAddress(email)) problems.email = t('REGISTER.ERROR_MESSAGES.EMAIL_INVALID');
  return problems;
}

/** Makes the account and signs in with it, unless the server first wants the address confirmed. */
export function RegisterController(_scope: Scope, { verify, hash, timestamp, nextState }: PassedUrlParams) {
  const session = AuthenticationService();
  const userWasInvited = !!verify;
  const prefilledEmail = sessionStore.getItem(PREFILL_KEY) ?? '';
  sessionStore.removeItem(PREFILL_KEY);

  /** Once the account exists, another attempt only signs in. */
  const account$ = new ObservableValue<{ emailOrUsername: string; password: string } | null>(null);
  const addressToVerify$ = new ObservableValue<string | null>(null);

  const submission = createSubmission<Field>(async ({ password, ...typed }) => {
    let account = account$.getValue();
    if (!account) {
      const email = userWasInvited ? undefined : typed.email.trim();
      const fullname = typed.fullname.trim();
      const problems = findProblems(email, fullname, password);
      if (Object.keys(problems).length > 0) return problems;

      const language = VoxnikLanguageService.getSelectedLanguage().key;
      const passedUrlParams = { verify, hash, timestamp, language };
      const user = await session.register({ fullname, email, password, passedUrlParams });
      account = { emailOrUsername: email ?? user.emails[0]?.email ?? user.username, password };
      account$.setValue(account);
    }
    try {
      await session.login({ ...account, nextState });
    } catch (error) {
      if (userWasInvited || !isError(error, 'FORBIDDEN')) throw error;
      addressToVerify$.setValue(account.emailOrUsername);
    }
  });

  return {
    ...submission,
    userWasInvited,
    prefilledEmail,
    isRegistered: () => !!account$.getValue(),
    addressToVerify$: addressToVerify$.readOnly(),
  };
}
