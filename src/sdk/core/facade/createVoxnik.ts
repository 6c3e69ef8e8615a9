import { accountObjects } from '../objects/accountObjects';
import { elementObjects } from '../objects/elementObjects';
import { entryObjects } from '../objects/entryObjects';
import { listObjects } from '../objects/listObjects';
import { organizationObjects } from '../objects/organizationObjects';
import { peopleObjects } from '../objects/peopleObjects';
import { personalObjects } from '../objects/personalObjects';
import type { Reads } from '../objects/Reads';
import { viewObjects } from '../objects/viewObjects';
import { connectToHost } from '../ports/connectToHost';
import type { HostThread } from '../ports/HostThread';
import type { BuildConstants } from '../protocol/BuildConstants';
import { voxnikSDKConstants } from '../protocol/voxnikSDKConstants';
import { threadSwitches } from './chooseThread';
import { createCommands } from './createCommands';
import { createDispatch } from './createDispatch';
import { createEventHubs } from './createEventHubs';
import { createListSyncFlags } from './createListSyncFlags';
import type { KeyValueStore } from './KeyValueStore';
import { Loading } from './Loading';
import { Subscriptions } from './Subscriptions';

export interface VoxnikOptions {
  /** Where the host may run, the best place first. */
  threads: HostThread[];
  buildConstants: BuildConstants;
  storage: KeyValueStore;
  /** What to assume until the host has checked. */
  onLine: boolean;
}

/** The screens' only door to the user's data. A change drops the caches, then calls subscribers, then the bus. */
export function createVoxnik({ threads, buildConstants, storage, onLine }: VoxnikOptions) {
  const subscriptions = new Subscriptions();
  const hubs = createEventHubs(onLine, event => {
    // Nothing that was loaded for one person may be answered to the next.
    if (event.resource === 'ACCESS_TOKEN') loading.forgetAll();
    else loading.forget(event.resource);
    subscriptions.deliver(event);
  });

  /** The dead host may have stored a change that it no longer published. */
  function onRestart() {
    loading.forgetAll();
    for (const identifiers of subscriptions.identifiersOf('LIST_ENTRIES')) {
      hubs.handleEvent({
        name: 'resourceChanged',
        resource: 'LIST_ENTRIES',
        identifiers,
        changes: { reloadNeeded: true },
      });
    }
  }

  const request = connectToHost({ threads, buildConstants, onEvent: hubs.handleEvent, onRestart });
  const loading = new Loading(request);
  // The first to hear of it, so that screens which then read again are not answered from the caches.
  hubs.members.onLegacyEvent(([name]) => name === 'voxnik-pushes-missed' && loading.forgetAll());
  const commands = createCommands(request);
  const reads: Reads = {
    loaders: loading.loaders.bind(loading),
    makeSubscribe: subscriptions.makeSubscribe.bind(subscriptions),
  };
  const account = accountObjects(reads);
  const people = peopleObjects(reads);
  const { actions, resources, workerErrors } = voxnikSDKConstants;

  return {
    actions,
    resources,
    workerErrors,
    dispatch: createDispatch(request),
    ...commands,
    ...hubs.members,
    ...createListSyncFlags(storage, commands),
    ...threadSwitches(storage),
    ...account,
    ...people,
    ...organizationObjects(reads, people),
    ...listObjects(reads, people, account.currentUser().hasPermissions),
    ...elementObjects(reads),
    ...entryObjects(reads),
    ...viewObjects(reads),
    ...personalObjects(reads),
  };
}

export type Voxnik = ReturnType<typeof createVoxnik>;
