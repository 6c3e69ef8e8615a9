import { type Bytes, redirect, request } from './request';
import type { OutsideSignIn } from './accountRequests';

export const samlRequests = {
  /** Where the organizations of the person with this address or user name let them sign in. */
  'GET auth/saml': request<{ samlUrl: string }[], undefined, { emailOrUsername: string }>('anyone'),
  /** Without a `nonce` it is a shortcut, and leads to the page that begins such a sign-in. */
  'GET auth/saml/organizations/:samlOrganizationId': redirect<OutsideSignIn>('anyone'),
  'POST auth/saml/organizations/:samlOrganizationId/acs': redirect<
    undefined,
    { SAMLResponse: string; RelayState?: string }
  >('anyone', { takesForm: true }),
  'GET auth/saml/organizations/:samlOrganizationId/callback': redirect('anyone'),
  'GET organizations/:samlOrganizationId/saml/metadata': request<Bytes>('anyone'),
};
