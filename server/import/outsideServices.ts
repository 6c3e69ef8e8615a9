import type { ServerSetup } from '@/shared/records/ServerSetup';
import type { OAuthClient } from '../connections/oauthPopup';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import type { Settings } from '../settings';

type Registered = Settings['importServices'];

function requireService<Name extends keyof Registered>({ settings }: Pick<Context, 'settings'>, name: Name) {
  const service = settings.importServices[name];
  if (!service) throw new Refusal('BAD_REQUEST', 'REFUSALS.IMPORT_NOT_SET_UP');
  return service as NonNullable<Registered[Name]>;
}

const asanaUrlOf = ({ url = 'https://app.asana.com' }: { url?: string }): string => url;
const trelloUrlsOf = ({ url }: { url?: string }) => ({
  site: url ?? 'https://trello.com',
  api: url ?? 'https://api.trello.com',
});

export function requireTrello(c: Pick<Context, 'settings'>) {
  const trello = requireService(c, 'trello');
  return { key: trello.key, apiUrl: trelloUrlsOf(trello).api };
}

export function requireAsana(c: Pick<Context, 'settings'>): { client: OAuthClient; url: string } {
  const { clientId, secret, ...own } = requireService(c, 'asana');
  const url = asanaUrlOf(own);
  const client = { authorizeUrl: `${url}/-/oauth_authorize`, tokenUrl: `${url}/-/oauth_token`, clientId, secret };
  return { client: { name: 'Asana', ...client }, url };
}

export function requireMicrosoft(c: Pick<Context, 'settings'>): { client: OAuthClient; graphUrl: string } {
  const { clientId, secret, url } = requireService(c, 'mstodo');
  // Whoever has a personal, work or school account may sign in.
  const base = `${url ?? 'https://login.microsoftonline.com'}/common/oauth2/v2.0`;
  const client = { authorizeUrl: `${base}/authorize`, tokenUrl: `${base}/token`, clientId, secret };
  return { client: { name: 'Microsoft To Do', ...client }, graphUrl: url ?? 'https://graph.microsoft.com' };
}

/** What the page must know: it reads the boards and projects to choose from by itself. Trello's key is a public one. */
export function importSetup({ importServices }: Settings): ServerSetup {
  const { trello, asana } = importServices;
  return {
    importServices: Object.keys(importServices),
    ...(trello && {
      trelloKey: trello.key,
      trelloUrl: trelloUrlsOf(trello).site,
      trelloApiUrl: trelloUrlsOf(trello).api,
    }),
    ...(asana && { asanaUrl: asanaUrlOf(asana) }),
  };
}
