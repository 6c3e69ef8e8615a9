import { getAbsolutePath } from '@/platform/url/serverUrls';
import { safeHref } from '@/shared/safeHref';
import { ApiRestClient } from '@/shell/services';
import { leaveToSignIn } from './leaveToSignIn';

/** Sends somebody on to the sign-in page of their organization. Where it has none, nothing happens. */
export async function startSingleSignOn(emailOrUsername: string, nextState?: string): Promise<void> {
  const [first] = await ApiRestClient()('GET auth/saml', { query: { emailOrUsername } });
  const url = safeHref(first?.samlUrl);
  if (url) await leaveToSignIn({ url, nextState });
}

export const startAtOrganization = (organizationId: string): Promise<void> =>
  leaveToSignIn({ url: getAbsolutePath(`/api/v1/auth/saml/organizations/${encodeURIComponent(organizationId)}`) });
