import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { passwordMinimumLength } from '@/shared/constants/credentials';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, ToastService } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { Toast } from '@/ui/toasts/Toast';

export type PasswordField = 'oldPassword' | 'newPassword' | 'passwordConfirmation';

type Problems = Partial<Record<PasswordField, string>>;

const shortness = (password: string) =>
  password.length < passwordMinimumLength
    ? t('COMMON_ERROR_MESSAGES.PASSWORD_TOO_SHORT', { count: passwordMinimumLength })
    : undefined;

/** Changes the password, or gives an account its first one. What else a password needs, the server says. */
export function MyProfileChangePasswordController() {
  const session = AuthenticationService();
  const asksForOldPassword = !session.requireUser().isPasswordGenerated;
  const problems$ = new ObservableValue<Problems>({});
  const isSaving$ = new ObservableValue(false);
  let failure: Toast | undefined;

  function findProblems({ oldPassword, newPassword, passwordConfirmation }: Record<PasswordField, string>): Problems {
    const problems: Problems = {};
    if (asksForOldPassword)
      problems.oldPassword = oldPassword
        ? shortness(oldPassword)
        : t('PASSWORD_CHANGE_DIALOG.ERROR_MESSAGES.OLD_PASSWORD_REQIURED');
    problems.newPassword = newPassword
      ? shortness(newPassword)
      : t('PASSWORD_CHANGE_DIALOG.ERROR_MESSAGES.NEW_PASSWORD_REQIURED');
    if (!passwordConfirmation)
      problems.passwordConfirmation = t('PASSWORD_CHANGE_DIALOG.ERROR_MESSAGES.CONFIRM_PASSWORD_REQUIRED');
    else if (passwordConfirmation !== newPassword)
      problems.passwordConfirmation = t('ERROR_MESSAGES.ENTERED_PASSWORDS_DO_NOT_MATCH');
    return problems;
  }

  /** True once the password is changed. */
  async function changePassword(typed: Record<PasswordField, string>): Promise<boolean> {
    problems$.setValue(findProblems(typed));
    if (Object.values(problems$.getValue()).some(Boolean)) return false;
    failure?.dismiss();
    isSaving$.setValue(true);
    try {
      requireConnection();
      await session.changePassword({
        oldPassword: asksForOldPassword ? typed.oldPassword : null,
        newPassword: typed.newPassword,
        newPasswordConfirmation: typed.passwordConfirmation,
      });
    } catch (error) {
      const message = Object(error).description ? describeError(error) : t('PROFILE.SETTINGS.PASSWORD.ERROR');
      failure = ToastService().create({ type: 'error', message, showOkayButton: true });
      return false;
    } finally {
      isSaving$.setValue(false);
    }
    ToastService().create({
      type: 'success',
      message: t('PROFILE.SETTINGS.PASSWORD.SUCCESS'),
      showOkayButton: true,
      timeout: 5000,
    });
    return true;
  }

  return {
    asksForOldPassword,
    problems$: problems$.readOnly(),
    isSaving$: isSaving$.readOnly(),
    resetSubmition: () => problems$.setValue({}),
    changePassword,
  };
}
