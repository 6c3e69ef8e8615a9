import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import { ObservableValue } from '@/shell/ObservableValue';
import { ApiRestClient, AuthenticationService } from '@/shell/services';
import { createSubmission } from '../guest/createSubmission';
import { isOneAddress } from '@/shared/text/isOneAddress';
import { getPrimaryEmail } from '../getPrimaryEmail';

/** Asks for the mail with the link. A guest types the address; a user's goes to their primary one. */
export function createResetRequest() {
  const user = AuthenticationService().currentUser$.getValue();
  const sentTo$ = new ObservableValue<string | null>(null);

  const submission = createSubmission<'email'>(async typed => {
    const email = user ? getPrimaryEmail(user) : typed.email.trim();
    const problem = (text: string) => (user ? { form: text } : { email: text });
    if (!email) return problem(t('PASSWORD_RESET_INIT.FORM.REQUIRED'));
    if (!isOneAddress(email)) return problem(t('PASSWORD_RESET_INIT.FORM.VALID_EMAIL'));
    try {
      await ApiRestClient()('POST auth/passwordreset/init', { body: { email } });
      sentTo$.setValue(email);
    } catch (error) {
      if (!isError(error, 'NOT_FOUND')) throw error;
      return problem(t('PASSWORD_RESET_INIT.FORM.UNKNOWN_EMAIL'));
    }
  });

  return { ...submission, isGuest: !user, sentTo$: sentTo$.readOnly() };
}
