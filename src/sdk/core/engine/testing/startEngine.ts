/*
 * Runs real engines on a simulated device against a `TinyService`, with a few small action
 * handlers whose payload flags bring about special cases. A `World` keeps the service, clock and
 * device, while each host that it launches has its own engine, connection and event list. That
 * lets a test kill one host and start another in the same surroundings. `World.create` signs in
 * and fills both sides with the same entries before the test gets hold of the host.
 */
import { onTestFinished } from 'vitest';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { User } from '@/shared/records/user';
import { createConnectionChecker } from '../../../loaders/live/createConnectionChecker';
import { Device } from '../../../testing/Device';
import { ManualClock, settle } from '../../../testing/ManualClock';
import type { DispatchRequest } from '../../protocol/actions';
import type { HostEvent } from '../../protocol/events';
import type { ByUuidInList } from '../../protocol/resources';
import { actionHandler, type ActionHandlers, type SaveContext } from '../ActionHandler';
import { createEngine } from '../createEngine';
import { TinyService } from './TinyService';

const put = ({ rest }: SaveContext, { listId, uuid }: ByUuidInList, body: EntryValues) =>
  rest('PUT lists/:listAllId/entries/:entryAllId', { params: { listAllId: listId, entryAllId: uuid }, body });

const handlers: ActionHandlers = {
  ...actionHandler('CREATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    // Puts a new entry behind the last one: after a highest order of 1 it gets 2, and in an empty
    // list 1.
    prepare: (data, { identifiers }) => (data.entries(identifiers.listId).sortOrderBounds()?.highest ?? 0) + 1,
    optimistic(draft, { identifiers, payload, prepared }) {
      const entries = draft.entries(identifiers.listId);
      // An entry that is already there keeps its values, so applying the action again cannot
      // overwrite them.
      if (!entries.get(identifiers.uuid)) entries.set({ ...identifiers, ...payload, sortOrder: prepared } as Entry);
    },
    save: ({ rest }, { identifiers: { listId, uuid }, payload, prepared }) =>
      rest('POST lists/:listAllId/entries', {
        params: { listAllId: listId },
        body: { ...payload, uuid, sortOrder: prepared },
      }),
    // `shareFate` and `giveUp` use these uuids to find later actions that would be left without
    // their entry.
    creates: ({ identifiers }) => [identifiers.uuid],
  }),
  ...actionHandler('UPDATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    // With `isDirect` in its payload, an update is not shown ahead of the server's answer.
    isOptimisticUpdatePossible: (_, { payload }) => !payload.isDirect,
    optimistic(draft, { identifiers: { listId, uuid }, payload }) {
      if (payload.needsItsList && !draft.lists.get(listId)) return;
      draft.entries(listId).patch(uuid, payload);
      // The patch comes before the error, so the draft has already been changed when the handler
      // fails.
      if (payload.isBroken) throw new Error('It no longer fits.');
    },
    // With `secondRequest` one action sends two requests in turn, so a test can interrupt it
    // between them. The second one's answer is the result.
    async save(context, { identifiers, payload: { secondRequest, ...values } }) {
      const entry = await put(context, identifiers, values);
      return secondRequest ? put(context, identifiers, secondRequest as EntryValues) : entry;
    },
  }),
  ...actionHandler('BULK_ACTION_LIST_ENTRIES', {
    resource: 'LIST_ENTRIES',
    changesManyEntries: true,
    save: (context, { identifiers, payload }) => put(context, identifiers as ByUuidInList, { ...payload }),
    // Leaves the entries in the answer unused, unlike a handler that relies on the default.
    applyAnswer() {},
  }),
  ...actionHandler('UPDATE_LIST_ELEMENT', {
    resource: 'LIST_ENTRY',
    onlySaveLastQueuedAction: true,
    // `foldIntoLater` may merge two waiting actions of this kind on the same entry, where later
    // values win: {x: 1, y: 1} followed by {y: 2} is sent as {x: 1, y: 2}.
    optimistic: (draft, { identifiers: { listId, uuid }, payload }) =>
      draft.entries(listId).patch(uuid, { ...payload }),
    save: (context, { identifiers, payload }) => put(context, identifiers, { ...payload }),
  }),
};

export const userOf = (id: number) => ({ id, displayname: `User ${id}` }) as User;

export const copyOf = (listId: number) => ({
  listId,
  created_at: '2026-01-01T00:00:00.000Z',
  last_completed_at: null,
  wasSynchronizedAtLeastOnce: true,
});

export type TestEngine = Awaited<ReturnType<World['start']>>;

/** An engine's surroundings: one device of a signed-in user, with the entries a and b in list 1 and c in list 2. */
export class World {
  readonly service = new TinyService();
  readonly clock = new ManualClock();
  readonly device = new Device('http://service', { clock: this.clock, fetch: this.service.fetch });
  /**
   * Counted for the world and not for each host, so that a host started later cannot reuse the
   * uuid of an action that is still waiting.
   */
  #dispatches = 0;

  static async create() {
    const world = new World();
    const host = await world.start();
    await host.signIn({ user: userOf(1), token: 'first-token' });
    await host.write(draft => {
      for (const [uuid, listId] of Object.entries({ a: 1, b: 1, c: 2 })) {
        draft.listSynchronizations.set(copyOf(listId));
        // `put` gives the entry its id and time, and the device stores that same copy, so both
        // sides agree from the beginning.
        draft.entries(listId).set(world.service.put({ uuid, listId, displayString: uuid, sortOrder: 1 }));
      }
    });
    await host.ensureListStateIsLoaded(1, 2);
    await settle();
    // Emptied in place, because `emit` and `told` hold on to this very array.
    host.events.length = 0;
    return { world, host, service: world.service, device: world.device, clock: world.clock };
  }

  /** Starts a host, without waiting for anything. */
  launch() {
    const { environment, kill } = this.device.startProcess();
    // Needs a running test to attach to, and ends the process even if the test fails.
    onTestFinished(kill);
    const events: HostEvent[] = [];
    const connection = createConnectionChecker(environment);
    const emit = (event: HostEvent) => void events.push(event);
    // Without a socket id, `makeSure` in `followServer` has no connection to rely on, and checks
    // whenever moments are known.
    const socket = { getSparkId: () => undefined, hearAnew() {} };
    const engine = createEngine(environment, { handlers, connection, ...socket, emit });
    const send = (action: string, uuid: string, payload: EntryValues, { listId = 1, failSilently = false } = {}) =>
      engine.dispatch({
        action,
        identifiers: { listId, uuid },
        payload,
        failSilently,
        uuid: `dispatch-${++this.#dispatches}`,
      } as DispatchRequest);

    return {
      ...engine,
      connection,
      events,
      kill,
      send,
      create: send.bind(null, 'CREATE_LIST_ENTRY'),
      update: send.bind(null, 'UPDATE_LIST_ENTRY'),
      updateMany: send.bind(null, 'BULK_ACTION_LIST_ENTRIES'),
      // Undefined if the device does not have the entry.
      title: (uuid: string, listId = 1) => engine.data.entries(listId).get(uuid)?.displayString,
      /** The events since the last call, in a word each; a change of entries as "changed a:title". */
      told: () =>
        events.splice(0).map(event => {
          // Other events are told by name alone, and changes to other resources by their resource.
          if (event.name !== 'resourceChanged') return event.name;
          if (event.resource !== 'LIST_ENTRIES') return event.resource;
          // Takes only the first kind of change in an event. Where its value is `true` instead of
          // a list of entries, the kind stands alone.
          const [kind, entries] = Object.entries(event.changes)[0] as [string, Entry[] | true];
          return entries === true
            ? kind
            : `${kind} ${entries.map(entry => `${entry.uuid}:${entry.displayString}`).join()}`;
        }),
    };
  }

  /** Starts a host and reads both lists. */
  async start() {
    const host = this.launch();
    // Loading is asked for first, and `settle` then lets the work that it set off come to rest.
    await host.ensureListStateIsLoaded(1, 2);
    await settle();
    return host;
  }
}
