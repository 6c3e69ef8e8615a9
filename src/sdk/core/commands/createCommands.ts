import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';
import { accountCommands } from './accountCommands';
import { backgroundCommands } from './backgroundCommands';
import { engineCommands } from './engineCommands';
import { oAuthCommands } from './oAuthCommands';
import { organizationCommands } from './organizationCommands';
import { sessionCommands } from './sessionCommands';
import { socketCommands } from './socketCommands';
import { synchronizationCommands } from './synchronizationCommands';
import { webhookCommands } from './webhookCommands';

export function createCommands(host: HostContext): Commands {
  return {
    ...engineCommands(host),
    ...sessionCommands(host),
    ...accountCommands(host),
    ...socketCommands(host),
    ...synchronizationCommands(host),
    ...organizationCommands(host),
    ...backgroundCommands(host),
    ...oAuthCommands(host),
    ...webhookCommands(host),
  };
}
