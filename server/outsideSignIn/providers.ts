import type { ProviderName } from '@/shared/constants/signInProviders';
import { perServer } from '../core/Context';
import type { ProviderSettings } from '../settings';
import { facebook } from './facebook';
import { openIdProvider } from './openIdProvider';
import type { Provider } from './Provider';
import { trello } from './trello';

const openId = (usualIssuer: string, usualParameters: Record<string, string>) => (settings: ProviderSettings) =>
  openIdProvider(settings, { usualIssuer, usualParameters });

/** So that no sign-in happens unseen, and whoever has several accounts can take another. */
const letChoose = { prompt: 'select_account' };

const makers: Record<ProviderName, (settings: ProviderSettings) => Provider> = {
  google: openId('https://accounts.google.com', letChoose),
  apple: openId('https://appleid.apple.com', { scope: 'openid email name', response_mode: 'form_post' }),
  microsoft: openId('https://login.microsoftonline.com/common/v2.0', letChoose),
  facebook,
  trello,
};

/** Those that this server is set up for, by name. */
export const providers = perServer(
  ({ settings }) =>
    new Map(
      Object.entries(settings.signInProviders).map(([name, given]) => [name, makers[name as ProviderName](given)]),
    ),
);
