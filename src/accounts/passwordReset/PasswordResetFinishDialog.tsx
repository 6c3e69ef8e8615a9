import { t } from '@/localization/t';
import { AuthenticationService, RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import { createNewPassword, type ResetLink } from './createNewPassword';

/** The link is used up, so Back must not lead to it. */
const leaveFor = (state: 'index' | 'login' | 'passwordresetInit') =>
  void RouterService().go(state, {}, { location: 'replace' });

function finish() {
  const session = AuthenticationService();
  if (session.isGuest()) return leaveFor('login');
  // The new password has ended every session of its account, which may be this one.
  RouterService()
    .go('index', {}, { location: 'replace' })
    .then(() => session.verifySession())
    .catch(console.error);
}

function NewPasswordPage(link: ResetLink) {
  const c = useController(createNewPassword, link);
  const outcome = c.outcome$.getValue();

  if (outcome === 'done') {
    return (
      <GuestPage heading={t('PASSWORD_RESET_FINISH.DONE.HEADING')} lead={t('PASSWORD_RESET_FINISH.DONE.INFO')}>
        <Button kind="primary" size="large" onClick={finish}>
          {t('BUTTONS.DONE')}
        </Button>
      </GuestPage>
    );
  }
  if (outcome) {
    return (
      <GuestPage
        heading={t(`PASSWORD_RESET_FINISH.FORM.ERRORS.${outcome}_NAME`)}
        lead={t(`PASSWORD_RESET_FINISH.FORM.ERRORS.${outcome}_MESSAGE`)}
      >
        <Button kind="primary" size="large" onClick={() => leaveFor('passwordresetInit')}>
          {t('PASSWORD_RESET_FINISH.FAIL_RESTART.RESTART')}
        </Button>
      </GuestPage>
    );
  }

  const problems = c.problems$.getValue();
  return (
    <GuestPage heading={t('PASSWORD_RESET_FINISH.FORM.HEADING')} lead={t('PASSWORD_RESET_FINISH.FORM.INSTRUCTIONS')}>
      <GuestForm submission={c} button={t('PASSWORD_RESET_FINISH.FORM.SAVE_PASSWORD')}>
        <GuestField
          name="password"
          type="password"
          label={t('PASSWORD_RESET_FINISH.FORM.INPUT_PASSWORD')}
          autocomplete="new-password"
          autofocus
          error={problems.password}
        />
        <GuestField
          name="passwordConfirmation"
          type="password"
          label={t('PASSWORD_RESET_FINISH.FORM.INPUT_CONFIRM_PASSWORD')}
          autocomplete="new-password"
          enterkeyhint="go"
          error={problems.passwordConfirmation}
        />
      </GuestForm>
    </GuestPage>
  );
}

export const PasswordResetFinishDialog = (link: ResetLink) =>
  createDialog({
    ...overPicture,
    title: t('PASSWORD_RESET_INIT.FORM.HEADING'),
    body: () => <NewPasswordPage {...link} />,
  });
