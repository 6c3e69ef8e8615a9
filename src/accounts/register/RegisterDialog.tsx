import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { findPasswordFault } from '@/shared/text/findPasswordFault';
import { Text } from '@/localization/Text';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { Icon } from '@/ui/icons/Icon';
import { GuestField } from '../guest/GuestField';
import { GuestForm } from '../guest/GuestForm';
import { GuestPage, overPicture } from '../guest/GuestPage';
import { VoxnikLanguagePicker } from '../language/VoxnikLanguagePicker';
import { VoxnikThirdPartyLogin } from '../providers/VoxnikThirdPartyLogin';
import { RegisterController, type PassedUrlParams } from './RegisterController';

function PasswordHelp({ password }: { password: string }) {
  return (
    <>
      {!findPasswordFault(password) ? (
        <Icon name="vx vx-success" color="var(--success)" />
      ) : password ? (
        <Icon name="vx vx-warning" color="var(--warning)" />
      ) : (
        <Icon name="vx vx-info" />
      )}
      {t('PASSWORD_REQUIREMENTS')}
    </>
  );
}

function TermsAndPolicy() {
  const privacyPolicyLink = getAbsoluteMarketingPath(marketingPageIds.privacyPolicy);
  const termsOfServiceLink = getAbsoluteMarketingPath(marketingPageIds.termsOfService);
  if (!privacyPolicyLink || !termsOfServiceLink) return null;
  return (
    <small>
      <Text id="REGISTER.TERMS_AND_POLICY" values={{ privacyPolicyLink, termsOfServiceLink }} />
    </small>
  );
}

function RegisterPage(passedUrlParams: PassedUrlParams) {
  const c = useController(RegisterController, passedUrlParams);
  const [password, setPassword] = useState('');
  const login = { name: 'login' as const, params: { nextState: passedUrlParams.nextState } };

  const addressToVerify = c.addressToVerify$.getValue();
  if (addressToVerify) {
    return (
      <GuestPage
        heading={t('REGISTER.VERIFICATION_INFO.HEADING')}
        lead={t('REGISTER.VERIFICATION_INFO.THANKS_FOR_JOINING')}
      >
        <p>{t('REGISTER.VERIFICATION_INFO.VERIFY_EMAIL_INFO')}</p>
        <p class="voxnik-guest-page__address">
          <Icon name="vx vx-mail" />
          {addressToVerify}
        </p>
        <p>{t('REGISTER.VERIFICATION_INFO.CHECK_EMAIL_INFO')}</p>
        <Link
          class="voxnik-button voxnik-button-primary voxnik-button--large"
          href={RouterService().href(login.name, login.params)}
        >
          {t('REGISTER.VERIFICATION_INFO.CONTINUE_TO_LOGIN')}
        </Link>
      </GuestPage>
    );
  }

  const problems = c.problems$.getValue();
  const isBusy = c.showSpinner$.getValue();
  const readOnly = isBusy || c.isRegistered();
  return (
    <GuestPage heading={t('REGISTER.HEADING')} lead={<Text id="REGISTER.OR_LOGIN" values={{ uiSref: login }} />}>
      <GuestForm submission={c} button={t(c.isRegistered() && !isBusy ? 'BUTTONS.LOGIN' : 'CREATE_FREE_ACCOUNT')}>
        {c.userWasInvited ? (
          <p class="voxnik-guest-page__address">
            <Icon name="vx vx-mail" />
            <span>
              {t('REGISTER.INVITED_EMAIL')}
              <small>{t('REGISTER.INVITED_EMAIL_INFO')}</small>
            </span>
          </p>
        ) : (
          // `autocomplete` is "username", because password managers would otherwise take the field right above the
          // password for the user name.
          <GuestField
            name="email"
            type="email"
            label={t('REGISTER.EMAIL_PLACEHOLDER')}
            value={c.prefilledEmail}
            autocomplete="username"
            autofocus
            readOnly={readOnly}
            error={problems.email}
          />
        )}
        <GuestField
          name="fullname"
          label={t('REGISTER.NAME_PALCEHOLDER')}
          autocomplete="name"
          autocapitalize="words"
          autofocus={c.userWasInvited}
          readOnly={readOnly}
          error={problems.fullname}
        />
        <GuestField
          id="new_password_field"
          name="password"
          type="password"
          label={t('REGISTER.PASSWORD_PLACEHOLDER')}
          autocomplete="new-password"
          enterkeyhint="go"
          readOnly={readOnly}
          onChange={setPassword}
          error={problems.password}
          hint={<PasswordHelp password={password} />}
        />
      </GuestForm>
      <VoxnikThirdPartyLogin isLogin={false} nextState={passedUrlParams.nextState} />
      <footer>
        <VoxnikLanguagePicker />
        <TermsAndPolicy />
      </footer>
    </GuestPage>
  );
}

export const RegisterDialog = ({ passedUrlParams }: { passedUrlParams: PassedUrlParams }) =>
  createDialog({
    ...overPicture,
    title: t('REGISTER.HEADING'),
    dialogClassNames: ['voxnik-register-dialog'],
    body: () => <RegisterPage {...passedUrlParams} />,
  });
