import { apps } from './constants/apps';

const appLabel = new RegExp(`(?<=^https?://)(${apps.todos.subdomain}|${apps.base.subdomain})\\.`);

/**
 * What an organization's identity provider is told about this server, which is also what the server names in its
 * requests and expects in the answers. An address without an app's name in front is left as it is.
 */
export function samlAddresses(publicUrl: string, organizationId: number) {
  const path = `/api/v1/auth/saml/organizations/${organizationId}`;
  return {
    /** One for all apps. */
    entityId: `${publicUrl.replace(appLabel, '')}/api/v1/organizations/${organizationId}/saml/metadata`,
    /** Sends a browser to the identity provider. */
    loginUrl: publicUrl + path,
    /** The assertion consumer service, where the browser delivers the answer. */
    acsUrl: `${publicUrl}${path}/acs`,
    acsUrlOf: ({ subdomain }: { subdomain: string }) => `${publicUrl.replace(appLabel, `${subdomain}.`)}${path}/acs`,
  };
}
