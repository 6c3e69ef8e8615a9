import { serverSetup$ } from '@/platform/serverSetup';
import { signInProviders } from '@/shared/constants/signInProviders';

const switches = [
  { flag: 'canUsersLoginWithGoogle', provider: signInProviders.GOOGLE },
  { flag: 'canUsersLoginWithFacebook', provider: signInProviders.FACEBOOK },
  { flag: 'canUsersLoginWithMicrosoft', provider: signInProviders.MICROSOFT },
  { flag: 'canUsersLoginWithTrello', provider: signInProviders.TRELLO },
] as const;

/** The switches of the providers that the server is set up for. */
export const providerSwitches = () =>
  switches.filter(({ provider }) => serverSetup$.getValue().signInProviders?.includes(provider.name));
