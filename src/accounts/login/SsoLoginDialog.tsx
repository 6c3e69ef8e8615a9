import { useEffect } from 'preact/hooks';
import { namedReason } from '@/localization/describeError';
import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import type { TextKey } from '@/shared/texts/TextKey';
import { Link } from '@/shell/components/Link';
import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { createSubmission } from '../guest/createSubmission';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import { startAtOrganization, startSingleSignOn } from '../providers/startSingleSignOn';

interface Props {
  /** Given by an organization's shortcut, which asks for no name. */
  organizationId?: string;
  nextState?: string;
}

function problemOf(error: unknown): TextKey {
  if (isError(error, 'API_VALIDATION_FAILED')) return 'SSO.ENTER_VALID_EMAIL_OR_USERNAME';
  if (isError(error, 'MISSING_PARAMETERS')) return 'LOGIN.ERROR_MESSAGES.EMAIL_OR_USERNAME_REQUIRED';
  return isError(error, 'NOT_FOUND', 'FORBIDDEN') ? 'SSO.USER_CANNOT_USE_SSO' : 'ERRORS.UNKNOWN_ERROR.DESCRIPTION';
}

const createSsoLogin = (_scope: Scope, { nextState }: Props) =>
  createSubmission<'username'>(async ({ username }) => {
    const emailOrUsername = username.trim();
    if (!emailOrUsername) return { username: t('LOGIN.ERROR_MESSAGES.EMAIL_OR_USERNAME_REQUIRED') };
    try {
      await startSingleSignOn(emailOrUsername, nextState);
    } catch (error) {
      return { form: namedReason(error) ?? t(problemOf(error)) };
    }
  });

function SsoLoginPage(props: Props) {
  const { organizationId, nextState } = props;
  const login = useController(createSsoLogin, props);
  useEffect(() => {
    if (organizationId) startAtOrganization(organizationId).catch(reportDialogFailure);
  }, []);
  return (
    <GuestPage heading={t('SSO.SINGLE_SIGN_ON')} lead={t('SSO.SSO_DESCRIPTION')}>
      <GuestForm submission={login} button={t('BUTTONS.LOGIN')}>
        <GuestField
          name="username"
          label={t('LOGIN.EMAIL_OR_USERNAME_PLACEHOLDER')}
          autocomplete="username"
          inputMode="email"
          autofocus
          error={login.problems$.getValue().username}
        />
      </GuestForm>
      <footer>
        <Link class="voxnik-button voxnik-button-link" href={RouterService().href('login', { nextState })}>
          {t('SSO.LOGIN_WITHOUT_SSO')}
        </Link>
      </footer>
    </GuestPage>
  );
}

/** Sends somebody on to the sign-in page of their organization. */
export const SsoLoginDialog = (props: Props) =>
  createDialog({ ...overPicture, title: t('SSO.SINGLE_SIGN_ON'), body: () => <SsoLoginPage {...props} /> });
