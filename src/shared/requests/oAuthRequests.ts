import type { OAuthClient } from '../records/access';
import { type NoAnswer, ownSession, redirect, request } from './request';

export interface OAuthClientDetails {
  clientName?: string;
  clientUrl?: string | null;
  redirectUri?: string;
  isPublic?: boolean;
  privacyPolicyUrl?: string | null;
  termsOfServiceUrl?: string | null;
}

export interface OAuthCredentials {
  clientId: string;
  clientSecret: string;
}

export interface OAuthRequestData {
  client: OAuthClient;
  prompt: string | null;
  hasExistingToken: boolean;
  /** Holds the app's `state` already: a denial only adds `error` to its query. */
  redirectUri: string;
}

interface AuthorizationQuery {
  client_id: string;
  redirect_uri?: string;
  response_type?: string;
  state?: string;
  prompt?: string;
  code_challenge?: string;
  code_challenge_method?: string;
}

type TokenKey =
  | 'grant_type'
  | 'client_id'
  | 'client_secret'
  | 'code'
  | 'code_verifier'
  | 'redirect_uri'
  | 'refresh_token';

export type TokenQuestion = Partial<Record<TokenKey, string>>;

export interface OAuthTokens {
  access_token: string;
  token_type: 'Bearer';
  expires_in: number;
  refresh_token: string;
}

/** Outside apps: the authorization code grant of RFC 6749, with PKCE. */
export const oAuthRequests = {
  'GET oauth/authorize': redirect<AuthorizationQuery>('anyone'),
  'GET oauth/requestData/:requestKey': request<OAuthRequestData>('signedIn', ownSession),
  'POST oauth/authorize': request<{ redirectUri: string }, { requestKey: string }>('signedIn', ownSession),
  /** Its refusals have the form of the RFC, which the apps' libraries read. */
  'POST oauth/token': request<OAuthTokens | { error: string; error_description: string }, TokenQuestion>('anyone', {
    takesForm: true,
  }),

  'GET users/me/oauth/clients-with-access': request<OAuthClient[]>('signedIn'),
  'DELETE users/me/oauth/client-access/:clientId': request<NoAnswer>('signedIn', ownSession),

  'GET users/me/oauth/clients': request<OAuthClient[]>('signedIn'),
  'POST oauth/clients': request<OAuthCredentials, OAuthClientDetails>('signedIn'),
  'PUT oauth/clients/:clientId': request<OAuthClient, OAuthClientDetails>('signedIn', ownSession),
  'DELETE oauth/clients/:clientId': request<NoAnswer>('signedIn', ownSession),
  'DELETE oauth/secrets/:clientId': request<OAuthCredentials>('signedIn', ownSession),
};
