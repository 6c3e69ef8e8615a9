import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { HostEvent } from '../../protocol/events';
import type { Host } from '../../protocol/Host';

type Operations = Record<string, (...args: never[]) => unknown>;

export interface Script {
  loaders?: Record<string, Operations>;
  commands?: Operations;
  dispatch?: Host['dispatch'] | Operations[string];
  greeting?: HostEvent[];
}

/** A host that does only what a test of the wire tells it to; its answers may be as sparse as the test likes. */
export function scriptedHost({ loaders, commands = {}, dispatch = () => null, greeting = [] }: Script = {}) {
  const events = ChangeCallbackMixin<HostEvent>();
  const host = {
    loaders: { ACCESS_TOKEN: { load: () => null }, ...loaders },
    commands: { getSyncStatus: () => null, ...commands },
    dispatch,
    onEvent: events.onChange,
    getGreeting: () => greeting,
    onStoreCutOff() {},
  } as unknown as Host;
  return { host, emit: events.triggerChange };
}
