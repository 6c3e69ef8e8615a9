/*
 * Joins the organization routes and the reactions to events elsewhere into one list;
 * `endMembership` is a single subscription to `userDeleting`, so it is not spread.
 */
import { followBelongings } from './belongings';
import { groupRoutes } from './groupRoutes';
import { memberRoutes } from './memberRoutes';
import { endMembership } from './membership';
import { samlRoutes } from './saml/samlRoutes';
import { scimRoutes } from './scim/scimRoutes';
import { settingsRoutes } from './settingsRoutes';
import { volumeRoutes } from './volumeRoutes';

export const organizationParts = [
  ...settingsRoutes,
  ...samlRoutes,
  ...scimRoutes,
  ...memberRoutes,
  ...groupRoutes,
  ...volumeRoutes,
  ...followBelongings,
  endMembership,
];
