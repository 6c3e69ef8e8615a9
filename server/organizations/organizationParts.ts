import { followBelongings } from './belongings';
import { groupRoutes } from './groupRoutes';
import { memberRoutes } from './memberRoutes';
import { endMembership } from './membership';
import { settingsRoutes } from './settingsRoutes';
import { volumeRoutes } from './volumeRoutes';

export const organizationParts = [
  ...settingsRoutes,
  ...memberRoutes,
  ...groupRoutes,
  ...volumeRoutes,
  ...followBelongings,
  endMembership,
];
