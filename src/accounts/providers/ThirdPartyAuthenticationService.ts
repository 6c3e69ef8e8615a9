import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { signInProviders, type SignInProvider } from '@/shared/constants/signInProviders';
import { track } from '@/shell/track';
import { leaveToSignIn } from './leaveToSignIn';

interface Wish {
  provider: SignInProvider;
  isLogin: boolean;
  nextState?: string | null;
}

/** The page never talks to a provider: the server does, and sends the browser back with a token. */
export const ThirdPartyAuthenticationService = {
  providers: signInProviders,

  authenticate({ provider, isLogin, nextState }: Wish): Promise<void> {
    track(isLogin ? 'login' : 'register', { provider: provider.displayName });
    const query = { language: VoxnikLanguageService.getSelectedLanguage().key };
    return leaveToSignIn({ url: getAbsolutePath(`/api/v1/auth/${provider.name}`), query, nextState });
  },
};
