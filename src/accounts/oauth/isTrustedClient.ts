import type { OAuthClient } from '@/shared/records/access';

/** The server stores an empty address as null. */
export const isTrustedClient = ({ url, privacyPolicyUrl, termsOfServiceUrl }: OAuthClient): boolean =>
  url != null && privacyPolicyUrl != null && termsOfServiceUrl != null;
