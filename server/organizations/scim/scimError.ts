import type { ErrorRecord } from '@/shared/constants/errorCodes';
import { ScimRefusal } from './ScimRefusal';

/** The media type of all that identity providers send and get. */
export const scimJson = 'application/scim+json';

/** An error in the words of RFC 7644, section 3.12. */
export const scimError = ({ statusCode, description }: ErrorRecord, error: unknown) => ({
  schemas: ['urn:ietf:params:scim:api:messages:2.0:Error'],
  status: String(statusCode),
  scimType: error instanceof ScimRefusal ? error.scimType : statusCode === 409 ? 'uniqueness' : undefined,
  detail: description,
});
