import type { HostContext } from '../HostContext';
import type { Host } from '../protocol/Host';
import { engineCommands } from './engineCommands';

/** Every command, by its name. */
export function createCommands(host: HostContext): Host['commands'] {
  return {
    ...engineCommands(host),
  };
}
