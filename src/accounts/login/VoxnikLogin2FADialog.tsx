import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { isError, type ErrorRecord } from '@/shared/constants/errorCodes';
import { ApiRestClient, AuthenticationService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { createSubmission } from '../guest/createSubmission';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import type { FirstFactor } from './LoginController';

/** A code counts only once. Its token still counts after the question whether somebody else's changes may go. */
async function signIn({ nextState, ...proof }: FirstFactor, code: string) {
  // The last regular check may be some seconds old.
  await VoxnikStore().checkConnection();
  requireConnection();
  const [session, rest] = [AuthenticationService(), ApiRestClient()];
  const { token } =
    'email' in proof
      ? await rest('POST auth/login', {
          body: { emailOrUsername: proof.email, password: proof.password, token: code },
        })
      : await rest('POST auth/second-factor', { body: { ...proof, token: code } });
  await session.loginWithToken(token);
  session.onAfterLogin({ nextState });
}

const createCodeCheck = (firstFactor: FirstFactor) =>
  createSubmission<'two_fa_token'>(async ({ two_fa_token }) => {
    // Authenticator apps show the code in two halves.
    const twoFAToken = two_fa_token.replace(/\s/g, '');
    if (!twoFAToken) return { two_fa_token: t('VALUE_IS_REQUIRED') };
    try {
      await signIn(firstFactor, twoFAToken);
    } catch (error) {
      if (!isError(error, 'TWO_FA_SECRET_EXPIRED', 'TWO_FA_INVALID_TOKEN')) throw error;
      track('twoFactorAuthenticationFailed', { code: (error as ErrorRecord).code });
      return { two_fa_token: describeError(error) };
    }
  });

export const VoxnikLogin2FADialog = (firstFactor: FirstFactor) =>
  createDialog({
    ...overPicture,
    title: t('2FA.TITLE'),
    isWizard: true,
    body: function CodePage() {
      const check = useController(() => createCodeCheck(firstFactor));
      return (
        <GuestPage
          heading={t('2FA.TITLE')}
          lead={t('2FA.PLEASE_ENTER_2FA_CODE')}
          goesBackOn={['escKeyPress', 'cancelButtonClicked']}
        >
          <GuestForm submission={check} button={t('BUTTONS.CONTINUE')}>
            {/* No number pad: backup codes have letters. */}
            <GuestField
              id="two_fa_token"
              name="two_fa_token"
              label={t('2FA.TOKEN_PLACEHOLDER')}
              autocomplete="one-time-code"
              enterkeyhint="go"
              autofocus={{ onMobile: true }}
              readOnly={check.showSpinner$.getValue()}
              error={check.problems$.getValue().two_fa_token}
              hint={t('2FA.BACKUP_CODE_REMINDER')}
            />
          </GuestForm>
        </GuestPage>
      );
    },
  });
