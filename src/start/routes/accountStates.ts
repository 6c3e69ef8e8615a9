import { VoxnikProfileTabs } from '@/accounts/VoxnikProfileTabs';
import { describeError, nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { loadServerSetup } from '@/platform/serverSetup';
import { isError } from '@/shared/constants/errorCodes';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import {
  ApiRestClient,
  AuthenticationService,
  ErrorDialogService,
  RouterService,
  ToastService,
  VoxnikConfirmService,
} from '@/shell/services';
import { choseSecondButton } from '@/ui/dialogs/DialogClosed';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { wasAnsweredNo } from '../wasAnsweredNo';
import { forbidIfGuest, loadScreen, setBarTitle, setTitles, showAsScreen } from './resolveParts';
import type { Arrival, Resolve } from './State';

const replace = { location: 'replace' } as const;

const loadNotices = loader(() => import('./dialogs/notices'));

export const browserNotSupported: Resolve = () => ({
  onEnter: scope => showAsScreen(scope, lazyDialog(loadNotices, notices => notices.BrowserNotSupportedDialog)()),
});

export const loginNotSupported: Resolve = () => ({
  onEnter: scope => showAsScreen(scope, lazyDialog(loadNotices, notices => notices.LoginNotSupportedDialog)()),
});

function addressAfterLogout(iframesource: string | undefined): string {
  const { href } = RouterService();
  if (voxnikIsOnMobile && appConfig.get('hasMobileAppLandingPage')) return href('mobileAppLandingPage');
  return iframesource === 'msteams' ? href('msTeams.tabLoggedOut', { iframesource }) : href('login');
}

export const logout: Resolve = async ({ params }) => {
  const iframesource = RouterService().params().iframesource ?? params.iframesource;
  try {
    await AuthenticationService().logout({ iframesource });
  } catch (error) {
    const message = Object(error).description ? describeError(error) : t('ERROR_DIALOG.LOGOUT_FAILED');
    // After keeping their unsent changes, the person knows why they are still signed in.
    if (!isError(error, 'UNSENT_CHANGES'))
      ToastService().create({ type: 'error', message, showOkayButton: true, timeout: 6000, uniqueKey: 'logoutFailed' });
    // Nothing has changed, so the screen stays. A page that was opened at this address has no screen yet, and goes
    // home.
    const shown = RouterService().route$.getValue();
    return shown.name ? { redirectTo: shown.name, params: shown.params } : { redirectTo: 'index' };
  }
  location.replace(addressAfterLogout(iframesource));
  if (globals.isMobileApp) location.reload();
  // Never settles, because the page is being left.
  return new Promise(() => {});
};

async function verify({ params: { emailShortId: emailAllId, timestamp, hash, didRegister }, user }: Arrival) {
  const session = AuthenticationService();
  const isNewAccount = String(didRegister) === 'true';
  if (user && isNewAccount) return session.logout({ reloadOnSuccess: true });

  function goOn() {
    const next = session.isGuest() ? 'login' : isNewAccount ? 'index' : 'myProfileRedirect';
    void RouterService().go(next, { tab: VoxnikProfileTabs.profile.id }, replace);
  }

  async function offerNewMail(closed: unknown) {
    if (!wasAnsweredNo(closed)) throw closed;
    if (!user || !choseSecondButton(closed)) return;
    await ApiRestClient()('POST emails/:emailAllId/resendVerificationEmail', {
      params: { emailAllId },
      body: {},
    }).catch(reportDialogFailure);
  }

  try {
    await session.verifyEmail({ emailAllId, timestamp, hash });
    if (!isNewAccount) {
      ToastService().create({
        type: 'success',
        message: t('EMAIL_SUCCESSFULLY_VERIFIED'),
        showOkayButton: true,
        timeout: 5000,
      });
    }
  } catch (error) {
    if (isError(error, 'NOT_ELIGIBLE')) {
      await VoxnikConfirmService()
        .alert({
          title: t('EMAIL_VERIFICATION_FAILED.ALREADY_VERIFIED'),
          text: t('EMAIL_VERIFICATION_FAILED.ALREADY_VERIFIED_INFO'),
          okButtonText: t('BUTTONS.CONTINUE'),
        })
        .catch((closed: unknown) => wasAnsweredNo(closed) || Promise.reject(closed));
    } else if (isError(error, 'TIMESTAMP_INVALID', 'HASH_INVALID')) {
      await VoxnikConfirmService()
        .confirm({
          title: nameOfError(error),
          text: t('EMAIL_VERIFICATION_FAILED.RESTART_INSTRUCTIONS'),
          okButtonText: t('BUTTONS.BACK'),
          cancelButtonText: t('EMAIL_VERIFICATION_FAILED.RESEND_EMAIL'),
          showCancelButton: !!user,
        })
        .catch(offerNewMail);
    } else return ErrorDialogService().openErrorDialog({ error });
  }
  goOn();
}

export const verifyEmail: Resolve = arrival => ({
  onEnter() {
    setBarTitle(t('PAGE_TITLES.VERIFY_EMAIL'));
    verify(arrival).catch(reportDialogFailure);
  },
});

export const ssoLogin: Resolve = async ({ params: { organizationId, nextState }, user }) => {
  if (user && organizationId) return { redirectTo: 'index' };
  if (!(await loadServerSetup()).signInProviders?.includes('saml')) return { redirectTo: 'login' };
  const SsoLoginDialog = await loadScreen('ssoLogin');
  return {
    onEnter(scope) {
      setTitles(t('SSO.SINGLE_SIGN_ON'), { title: 'Voxnik', showHomeButton: false });
      showAsScreen(scope, SsoLoginDialog({ organizationId, nextState }));
    },
  };
};

export const passwordresetInit: Resolve = async () => {
  const PasswordResetDialog = await loadScreen('passwordresetInit');
  return {
    onEnter(scope) {
      setBarTitle(t('PASSWORD_RESET_INIT.FORM.HEADING'));
      showAsScreen(scope, PasswordResetDialog());
    },
  };
};

export const passwordresetFinish: Resolve = async ({ params: { userShortId, hash } }) => {
  const FinishDialog = await loadScreen('passwordresetFinish');
  return {
    onEnter(scope) {
      setBarTitle(t('PASSWORD_RESET_FINISH.FORM.HEADING'));
      showAsScreen(scope, FinishDialog({ userShortId, hash }));
    },
  };
};

export const myProfileRedirect: Resolve = arrival => {
  forbidIfGuest(arrival);
  const initialTab = Object.values(VoxnikProfileTabs).find(({ id }) => id === arrival.params.tab);
  return {
    onEnter: () =>
      RouterService()
        .go('index', {}, replace)
        .then(
          () => AuthenticationService().openProfileDialog({ initialTab }),
          () => {},
        ),
  };
};

export const accountHasBeenDeleted: Resolve = ({ user }) => {
  if (user) return { redirectTo: 'index' };
  const goOn = () => void RouterService().go('register', {}, replace);
  return {
    onEnter: () =>
      VoxnikConfirmService()
        .alert({ title: t('ACCOUNT_DELETED_PAGE.HEADING'), text: t('ACCOUNT_DELETED_PAGE.TEXT') })
        .then(goOn, (closed: unknown) => wasAnsweredNo(closed) && goOn()),
  };
};
