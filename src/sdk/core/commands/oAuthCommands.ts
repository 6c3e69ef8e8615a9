import type { OAuthClientDetails } from '@/shared/requests/oAuthRequests';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands, OAuthClientParams } from '../protocol/commands';

const text = { type: 'string' } as const;
const optionalText = { type: ['string', 'undefined'] } as const;
const removableText = { type: ['string', 'null', 'undefined'] } as const;
const ofClient = { clientId: { type: ['number', 'string'] } } as const;
const ofRequest = { requestKey: text };

const detailsOf = (client: Partial<OAuthClientParams>): OAuthClientDetails => ({
  clientName: client.name,
  clientUrl: client.url,
  redirectUri: client.redirectUri,
  isPublic: client.isPublic,
  privacyPolicyUrl: client.privacyPolicyUrl,
  termsOfServiceUrl: client.termsOfServiceUrl,
});

/** Letting outside apps in, and the user's own such apps. */
export function oAuthCommands({ rest }: HostContext) {
  return {
    getOAuthAuthorizationRequestData: given =>
      rest('GET oauth/requestData/:requestKey', { params: validateParameters(given, ofRequest) }),
    authorizeOAuthRequest: given =>
      rest('POST oauth/authorize', { body: { requestKey: validateParameters(given, ofRequest).requestKey } }),
    getOAuthClientsWithAccessToSelf: () => rest('GET users/me/oauth/clients-with-access'),
    disconnectOAuthClientAccess: given =>
      rest('DELETE users/me/oauth/client-access/:clientId', { params: validateParameters(given, ofClient) }),
    getOAuthClientsForSelf: () => rest('GET users/me/oauth/clients'),
    registerOAuthClient(given) {
      const client = validateParameters(given, {
        name: text,
        redirectUri: text,
        isPublic: { type: 'boolean' },
        url: optionalText,
        privacyPolicyUrl: optionalText,
        termsOfServiceUrl: optionalText,
      });
      return rest('POST oauth/clients', { body: detailsOf(client) });
    },
    updateOAuthClient(given) {
      const { clientId, ...client } = validateParameters(given, {
        ...ofClient,
        name: optionalText,
        redirectUri: optionalText,
        isPublic: { type: ['boolean', 'undefined'] },
        url: removableText,
        privacyPolicyUrl: removableText,
        termsOfServiceUrl: removableText,
      });
      return rest('PUT oauth/clients/:clientId', { params: { clientId }, body: detailsOf(client) });
    },
    deleteOAuthClient: given => rest('DELETE oauth/clients/:clientId', { params: validateParameters(given, ofClient) }),
    resetOAuthClientSecret: given =>
      rest('DELETE oauth/secrets/:clientId', { params: validateParameters(given, ofClient) }),
  } satisfies Partial<Commands>;
}
