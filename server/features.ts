import { deviceRoute } from './accounts/devices';
import { emailRoutes } from './accounts/emailRoutes';
import { installationRoutes } from './accounts/installationRoutes';
import { passwordRoutes } from './accounts/passwordRoutes';
import { profileRoutes } from './accounts/profileRoutes';
import { signInRoutes } from './accounts/signInRoutes';
import { twoFactorRoutes } from './accounts/twoFactor';
import type { Part } from './core/Context';
import { listRoutes } from './lists/listRoutes';
import { resourceTagRoutes } from './lists/resourceTagRoutes';
import { workspaceRoutes } from './lists/workspaceRoutes';
import { liveParts } from './live/liveParts';
import { accessRoutes } from './sharing/accessRoutes';
import { ownershipRoutes } from './sharing/ownershipRoutes';
import { peopleRoutes } from './sharing/peopleRoutes';

/** Everything that the server does. Reactions to an event run in this order. */
export const features: Part[] = [
  liveParts,
  signInRoutes,
  passwordRoutes,
  emailRoutes,
  profileRoutes,
  installationRoutes,
  twoFactorRoutes,
  deviceRoute,
  workspaceRoutes,
  listRoutes,
  resourceTagRoutes,
  accessRoutes,
  ownershipRoutes,
  peopleRoutes,
].flat();
