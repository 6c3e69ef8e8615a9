import { scriptedHost, type Script } from '../../ports/testing/scriptedHost';
import type { HostEvent, PublishedResource } from '../../protocol/events';
import { connectFacade } from './connectFacade';

/** A connected facade whose host follows the script. Its helpers complete once the page has handled the event. */
export async function scriptedFacade(script?: Script) {
  const scripted = scriptedHost(script);
  const voxnik = connectFacade(scripted.host);
  // Messages keep their order: what was sent before this answer has arrived with it.
  const roundTrip = () => voxnik.getSyncStatus();
  await roundTrip();

  async function emit(...events: HostEvent[]) {
    events.forEach(scripted.emit);
    await roundTrip();
  }

  const publish = (resource: PublishedResource, identifiers: object, payload: object = {}) =>
    emit({ name: 'resourceChanged', resource, identifiers, ...payload } as HostEvent);

  return { voxnik, host: scripted.host, emit, publish, roundTrip };
}

/** An operation whose calls wait until the test answers them, in any order. */
export function heldOperation() {
  const calls: { args: unknown[]; resolve(answer: unknown): void; reject(failure: unknown): void }[] = [];
  const run = (...args: unknown[]) => new Promise((resolve, reject) => calls.push({ args, resolve, reject }));
  return { calls, run };
}
