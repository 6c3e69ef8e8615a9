import { generateKeyPairSync } from 'node:crypto';
import OpenIdProvider from 'oidc-provider';
import type { ProviderName } from '@/shared/constants/signInProviders';
import type { TestServer } from '../../testing/startTestServer';
import { serveOnFreePort } from './serveOnFreePort';

const key = generateKeyPairSync('rsa', { modulusLength: 2048 }).privateKey.export({ format: 'jwk' });

/**
 * A real OpenID provider that knows these `people` by their subject, and that the listening server is set up for under
 * each of the `names`. Its page asks nothing but who is there: `?as=<subject>`, or `?as=` for a refusal.
 */
export async function useOpenIdProvider(
  server: TestServer,
  people: Record<string, Record<string, unknown>>,
  { names = ['google'] as ProviderName[], tenant = '' } = {},
) {
  const origin = await serveOnFreePort(async (request, response) => {
    const { pathname, searchParams } = new URL(request.url!, origin);
    const accountId = searchParams.get('as');
    if (pathname !== '/who') {
      Object.assign(request, { originalUrl: request.url, url: request.url!.slice(tenant.length) });
      return provider.callback()(request, response);
    }
    if (accountId === null) {
      const links = Object.keys(people).map(subject => `<a href="?as=${subject}">${subject}</a>`);
      return response.setHeader('content-type', 'text/html').end(`${links.join(' ')} <a href="?as=">Cancel</a>`);
    }
    if (!accountId) return provider.interactionFinished(request, response, { error: 'access_denied' });
    const grant = new provider.Grant({ accountId, clientId });
    grant.addOIDCScope('openid email profile');
    const consent = { grantId: await grant.save() };
    await provider.interactionFinished(request, response, { login: { accountId }, consent });
  });

  const settings = { clientId: 'voxnik', secret: 'a secret of the test', issuer: origin + tenant };
  const { clientId } = settings;
  const redirect_uris = names.map(name => `${server.settings.publicUrl}/api/v1/auth/${name}/callback`);
  const provider = new OpenIdProvider(settings.issuer, {
    clients: [{ client_id: clientId, client_secret: settings.secret, redirect_uris }],
    jwks: { keys: [key] },
    cookies: { keys: ['of the test'] },
    ttl: { AccessToken: 600, IdToken: 600, Grant: 600, Interaction: 600, Session: 600 },
    features: { devInteractions: { enabled: false } },
    interactions: { url: () => '/who' },
    pkce: { required: () => true },
    claims: { email: ['email', 'email_verified'], profile: ['name'] },
    findAccount: (_, sub) => ({ accountId: sub, claims: () => ({ sub, ...people[sub] }) }),
  });
  for (const name of names) server.settings.signInProviders[name] = settings;
}
