import { readSignInAnswer } from '@/accounts/providers/readSignInAnswer';
import { t } from '@/localization/t';
import type { RouteTarget } from '@/platform/url/routeTargets';
import { isError } from '@/shared/constants/errorCodes';
import type { User } from '@/shared/records/user';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { DynamicComponent } from '@/shell/components/DynamicComponent';
import { ApiRestClient, AuthenticationService, RouterService, VoxnikConfirmService } from '@/shell/services';
import { track } from '@/shell/track';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { PlainScreenName } from '../screens';
import { wasAnsweredNo } from '../wasAnsweredNo';
import { loadScreen, setTitles, showAsScreen } from './resolveParts';
import type { Resolve, Screen } from './State';

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Where "/" leads off phones, in a flavour that has no home screen there. */
    firstScreen?(context: { user: User }): Promise<RouteTarget>;
  }
  interface ReplaceableComponents {
    /** The home screen of a phone. It scrolls by itself. */
    'voxnik-navigation': { containerKey?: string };
  }
}

const guestBar = { title: 'Voxnik', showHomeButton: false };

export async function plainScreen(name: PlainScreenName): Promise<Screen> {
  const View = await loadScreen(name);
  return { view: <View /> };
}

export const home: Resolve = async ({ name, params, user }) => {
  if (!user) {
    const hasLandingPage = voxnikIsOnMobile && appConfig.get('hasMobileAppLandingPage');
    return { redirectTo: hasLandingPage ? 'mobileAppLandingPage' : 'register' };
  }
  const onEnter = () =>
    setTitles(t('NAVIGATION.HOME'), { title: t('NAVIGATION.HOME'), showHomeButton: !voxnikIsOnMobile });
  if (voxnikIsOnMobilePhone)
    return { view: <DynamicComponent component="voxnik-navigation" attributes={{}} />, onEnter };

  const target = name === 'index' && (await appConfig.getInContext('firstScreen', { user }));
  if (!target) return { ...(await plainScreen('home')), onEnter };
  // Whoever is led to a folder has to see it.
  if (params.scrollDownToWorkspaceById) return { redirectTo: 'mycollections', params };
  return { redirectTo: target.name, params: target.params };
};

export const login: Resolve = async ({ params, user }) => {
  const { didRegister, nextState, email } = params;
  const session = AuthenticationService();
  const { token, ticket, errorCode } = await readSignInAnswer(params);
  let refusal: unknown;
  if (!user && token && !errorCode) {
    if (String(didRegister) === 'true') track('registerComplete');
    user = await session.loginWithToken(token).catch((error: unknown) => {
      if (!isError(error, 'NO_SESSION', 'UNSENT_CHANGES')) throw error;
      refusal = error;
      return null;
    });
  }
  if (user) return { onEnter: () => session.onAfterLogin({ nextState }) };

  const LoginDialog = await loadScreen('login');
  const passedUrlParams = { nextState, errorCode, didRegister, email: email ?? undefined, ticket };
  return {
    onEnter(scope) {
      setTitles(t('NAVIGATION.LOGIN'), guestBar);
      showAsScreen(scope, LoginDialog({ passedUrlParams }));
      if (refusal) reportDialogFailure(refusal);
    },
  };
};

/** An invitation is for a new account. Somebody who is signed in can sign out to accept it, or ignore it. */
export async function offerToSignOut(text: string): Promise<void> {
  try {
    await VoxnikConfirmService().confirm({
      text,
      okButtonText: t('BUTTONS.LOGOUT'),
      cancelButtonText: t('REGISTER.OPENED_REGISTER_LINK_AS_USER.STAY_LOGGED_IN'),
    });
  } catch (closed) {
    if (wasAnsweredNo(closed)) void RouterService().go('index', {}, { location: 'replace' });
    return;
  }
  await AuthenticationService()
    .logout({ reloadOnSuccess: true })
    .catch((error: unknown) => {
      reportDialogFailure(error);
      void RouterService().go('index', {}, { location: 'replace' });
    });
}

/** Whoever has followed their invitation before, or comes too late, hears it before they fill in the form. */
async function isInvitationOver(hash: string): Promise<boolean> {
  try {
    await ApiRestClient()('GET auth/invitations/:hash', { params: { hash } });
    return false;
  } catch (error) {
    const isOver = isError(error, 'HASH_INVALID', 'TIMESTAMP_INVALID', 'RESOURCE_ALREADY_EXISTS');
    if (isOver) reportDialogFailure(error);
    return isOver;
  }
}

export const register: Resolve = async ({ params: { verify, hash, timestamp, nextState }, user }) => {
  // An invitation counts for several mails, and somebody may follow the others later.
  const isAccepted = user?.emails.some(email => email.shortId === verify);
  if (user)
    return verify && !isAccepted
      ? { onEnter: () => offerToSignOut(t('REGISTER.OPENED_REGISTER_LINK_AS_USER.TEXT')) }
      : { redirectTo: 'index' };
  if (hash && (await isInvitationOver(hash))) return { redirectTo: 'login', params: { nextState } };
  const RegisterDialog = await loadScreen('register');
  return {
    onEnter(scope) {
      setTitles(t('NAVIGATION.REGISTER'), guestBar);
      track('startStatCounter');
      showAsScreen(scope, RegisterDialog({ passedUrlParams: { verify, hash, timestamp, nextState } }));
    },
  };
};
