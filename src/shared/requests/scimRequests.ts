import { type NoAnswer, request } from './request';

const scim = { base: '/api/scim/v2' } as const;

interface ScimQuery {
  filter?: string;
  startIndex?: number;
  count?: number;
  /** Names with commas between them. */
  attributes?: string;
  excludedAttributes?: string;
}

type Answer = Record<string, unknown>;
type Body = Record<string, unknown>;

/** Sent by an organization's identity provider, which proves itself by the organization's secret. */
export const scimRequests = {
  /** `Users` or `Groups`, or what the server can do: `ServiceProviderConfig`, `ResourceTypes` and `Schemas`. */
  'GET organizations/:scimOrganizationId/:resources': request<Answer, undefined, ScimQuery>('anyone', scim),
  'POST organizations/:scimOrganizationId/:resources': request<Answer, Body>('anyone', scim),
  'GET organizations/:scimOrganizationId/:resources/:resourceId': request<Answer, undefined, ScimQuery>('anyone', scim),
  'PUT organizations/:scimOrganizationId/:resources/:resourceId': request<Answer, Body>('anyone', scim),
  'PATCH organizations/:scimOrganizationId/:resources/:resourceId': request<Answer, Body>('anyone', scim),
  'DELETE organizations/:scimOrganizationId/:resources/:resourceId': request<NoAnswer>('anyone', scim),
};
