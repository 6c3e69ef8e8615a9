/** The pages under "Overview", in their order. The first one opens by itself where there is room beside the list. */
export const apiDocumentationOverviewPages = [
  { id: 'introduction', title: 'Welcome!' },
  { id: 'authentication', title: 'Authentication and Authorization' },
  { id: 'naming-convention', title: 'Naming Conventions' },
  { id: 'structure', title: 'Voxnik Structure' },
  { id: 'examples', title: 'Examples' },
  { id: 'errors', title: 'Errors' },
  { id: 'quotas', title: 'Quotas' },
  { id: 'rate-limits', title: 'Rate Limits' },
  { id: 'developer-portal', title: 'Voxnik Developer Portal' },
] as const;

export type OverviewPageId = (typeof apiDocumentationOverviewPages)[number]['id'];

type StructureTopic =
  | 'organizations'
  | 'workspaces'
  | 'collections'
  | 'items'
  | 'fields'
  | 'views'
  | 'filters'
  | 'users'
  | 'activities-notifications'
  | 'webhooks';

export type StructurePageId = `structure/api-documentation-structure-${StructureTopic}`;

/** The pages that other pages open above themselves. */
export type SubPageId =
  | `api-authentication/api-documentation-authentication-${'api' | 'oauth' | 'oauth-setup'}`
  | 'api-documentation-errors-invalid-list'
  | StructurePageId
  | 'api-documentation-detail-constants-elementcategories'
  | `examples/0/api-documentation-example-0-${'main-page' | `detail-${0 | 1 | 2 | 3 | 4 | 5}`}`
  | `examples/1/api-documentation-example-1-${'main-page' | `detail-${0 | 1}`}`;
