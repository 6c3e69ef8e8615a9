import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { ProviderIcon } from '@/ui/icons/ProviderIcon';
import { ThirdPartyAuthenticationService } from './ThirdPartyAuthenticationService';
import './VoxnikThirdPartyLogin.css';

const { providers, authenticate } = ThirdPartyAuthenticationService;

/** A button for each provider that the server is set up for and, for signing in, the way to single sign-on. */
export function VoxnikThirdPartyLogin({ isLogin, nextState }: { isLogin: boolean; nextState?: string }) {
  const setUp = serverSetup$.getValue().signInProviders ?? [];
  const offered = Object.values(providers)
    .filter(({ name }) => setUp.includes(name))
    .sort((a, b) => a.sortOrder - b.sortOrder);
  const offersSso = isLogin && setUp.includes('saml');
  if (offered.length === 0 && !offersSso) return null;

  const label = isLogin ? 'THIRD_PARTY_AUTH.LOGIN_WITH_PROVIDER' : 'THIRD_PARTY_AUTH.REGISTER_WITH_PROVIDER';
  return (
    <div class="voxnik-third-party-login">
      {offered.map(provider => (
        <Button
          key={provider.name}
          size="large"
          class={`voxnik-third-party-button--${provider.name}`}
          onClick={() => authenticate({ provider, isLogin, nextState }).catch(reportDialogFailure)}
        >
          <ProviderIcon provider={provider} />
          {t(label, { provider: provider.displayName })}
        </Button>
      ))}
      {offersSso && (
        <Link class="voxnik-button voxnik-button--large" href={RouterService().href('ssoLogin', { nextState })}>
          <Icon name="vx vx-3members" />
          {t('SSO.LOGIN_WITH_SSO')}
        </Link>
      )}
    </div>
  );
}
