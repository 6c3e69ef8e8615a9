import { t } from '@/localization/t';
import { passwordMinimumLength } from '@/shared/constants/credentials';
import { isError } from '@/shared/constants/errorCodes';
import { findPasswordFault } from '@/shared/text/findPasswordFault';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createSubmission } from '../guest/createSubmission';

export interface ResetLink {
  userShortId: string;
  hash: string;
}

/** Sets the password with the link from a mail. Once there is an outcome, the form does not come back. */
export function createNewPassword(_scope: Scope, { userShortId, hash }: ResetLink) {
  const outcome$ = new ObservableValue<'done' | 'TIMESTAMP_INVALID' | 'HASH_INVALID' | null>(null);

  const submission = createSubmission<'password' | 'passwordConfirmation'>(async typed => {
    const { password: newPassword, passwordConfirmation: newPasswordConfirmation } = typed;
    const fault = newPassword && findPasswordFault(newPassword);
    if (fault) return { password: t(fault, { count: passwordMinimumLength }) };
    if (newPassword !== newPasswordConfirmation)
      return { passwordConfirmation: t('ERROR_MESSAGES.ENTERED_PASSWORDS_DO_NOT_MATCH') };
    if (!newPassword) return { password: t('PASSWORD_RESET_FINISH.FORM.PASSWORD_REQUIRED') };

    try {
      await VoxnikStore().completePasswordReset({ userShortId, hash, newPassword, newPasswordConfirmation });
      outcome$.setValue('done');
    } catch (error) {
      if (isError(error, 'PASSWORD_BLACKLISTED')) return { password: t('COMMON_ERROR_MESSAGES.PASSWORD_BLACKLISTED') };
      if (isError(error, 'PASSWORD_CHECK_FAILED')) return { password: t('PASSWORD_REQUIREMENTS') };
      const badLink = (['TIMESTAMP_INVALID', 'HASH_INVALID'] as const).find(key => isError(error, key));
      if (!badLink) throw error;
      outcome$.setValue(badLink);
    }
  });

  return { ...submission, outcome$: outcome$.readOnly() };
}
