import type { ComponentType } from 'preact';
import { ApiKeyPage } from './apiKey';
import { AuthenticationPage } from './authentication';
import { DeveloperPortalPage } from './developerPortal';
import { ElementCategoriesPage } from './elementCategories';
import { ErrorsPage } from './errors';
import { ExamplesPage } from './examples';
import { AddContactPage } from './examples/addContact';
import { exampleDetails } from './examples/exampleDetails';
import { FilterContactsPage } from './examples/filterContacts';
import { IntroductionPage } from './introduction';
import { InvalidListPage } from './invalidList';
import { NamingConventionPage } from './namingConvention';
import { OAuthPage } from './oauth';
import { OAuthSetupPage } from './oauthSetup';
import type { OverviewPageId, SubPageId } from './pageIds';
import { QuotasPage } from './quotas';
import { RateLimitsPage } from './rateLimits';
import { StructurePage } from './structure';
import { structureTopics } from './structureTopics';

export const overviewPages: Record<OverviewPageId, ComponentType> = {
  introduction: IntroductionPage,
  authentication: AuthenticationPage,
  'naming-convention': NamingConventionPage,
  structure: StructurePage,
  examples: ExamplesPage,
  errors: ErrorsPage,
  quotas: QuotasPage,
  'rate-limits': RateLimitsPage,
  'developer-portal': DeveloperPortalPage,
};

export const subPages: Partial<Record<SubPageId, ComponentType>> = {
  'api-authentication/api-documentation-authentication-api': ApiKeyPage,
  'api-authentication/api-documentation-authentication-oauth': OAuthPage,
  'api-authentication/api-documentation-authentication-oauth-setup': OAuthSetupPage,
  'api-documentation-errors-invalid-list': InvalidListPage,
  ...Object.fromEntries(structureTopics.map(({ id, Page }) => [id, Page])),
  'api-documentation-detail-constants-elementcategories': ElementCategoriesPage,
  'examples/0/api-documentation-example-0-main-page': AddContactPage,
  'examples/1/api-documentation-example-1-main-page': FilterContactsPage,
  ...exampleDetails,
};
