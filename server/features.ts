import { deviceRoute } from './accounts/devices';
import { profileRoutes } from './accounts/profileRoutes';
import { signInRoutes } from './accounts/signInRoutes';
import { twoFactorRoutes } from './accounts/twoFactor';
import type { Part } from './core/Context';
import { listRoutes } from './lists/listRoutes';
import { workspaceRoutes } from './lists/workspaceRoutes';
import { liveParts } from './live/liveParts';
import { accessRoutes } from './sharing/accessRoutes';

/** Everything that the server does. Reactions to an event run in this order. */
export const features: Part[] = [
  liveParts,
  signInRoutes,
  profileRoutes,
  twoFactorRoutes,
  deviceRoute,
  workspaceRoutes,
  listRoutes,
  accessRoutes,
].flat();
