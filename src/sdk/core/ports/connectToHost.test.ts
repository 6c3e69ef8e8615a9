/*
 * Checks the page's end of the wire and the message loop together, over message channels on one
 * thread and with scripted hosts. Some tests go through the facade; others call the function from
 * `connectToHost` directly, so that they can send requests with unknown names or values that
 * cannot be copied. Worker death is played by a fake port and fake timers, which makes the
 * heartbeat's pauses pass at once. Errors are logged on the way to the caller, so the console is
 * silenced throughout.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { connectFacade, testBuildConstants } from '../facade/testing/connectFacade';
import { heldOperation, scriptedFacade } from '../facade/testing/scriptedFacade';
import type { Host } from '../protocol/Host';
import type { HostMessage, PageMessage, SdkRequest } from '../protocol/messages';
import { connectToHost } from './connectToHost';
import { createMessageLoop } from './createMessageLoop';
import type { HostThread } from './HostThread';
import { scriptedHost } from './testing/scriptedHost';

// `void` matters: Vitest takes a function returned from `beforeEach` for a cleanup, and the spy is
// a function.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const connect = (...threads: HostThread[]) =>
  connectToHost({ threads, buildConstants: testBuildConstants, onEvent() {}, onRestart() {} });

/**
 * Each start builds a new loop, and with it a new host once the page connects. As this thread
 * cannot die, the page runs no heartbeat for it.
 */
const threadOf = (createHost: () => Host): HostThread => ({
  canDie: false,
  start() {
    const { port1, port2 } = new MessageChannel();
    createMessageLoop(createHost).onConnected(port1);
    return port2;
  },
});

const command = (name: string, params?: unknown): SdkRequest => ({ type: 'commandRequest', function: name, params });
const load = (resource: string, name: string): SdkRequest => ({ type: 'loadRequest', resource, function: name });

test('windows that use the same message ids each get their own answers, in any order', async () => {
  const held = heldOperation();
  const { host } = scriptedHost({ commands: { setLanguage: held.run } });
  const [a, b] = [connectFacade(host), connectFacade(host)];
  const answers = Promise.all([a.setLanguage('de'), b.setLanguage('fr'), a.setLanguage('es')]);

  // All three must be running before the first is resolved, or the reversed order below would
  // prove nothing.
  await expect.poll(() => held.calls.length).toBe(3);
  for (const { args, resolve } of held.calls.toReversed()) resolve(args[0]);
  expect(await answers).toEqual(['de', 'fr', 'es']);
});

/**
 * `serializeError` copies a fixed set of fields, and `statusCode` is not among them.
 */
const { statusCode: _, ...notFound } = VoxnikErrorCodes.NOT_FOUND;
const missing = (what: string) => ({ message: `This function does not exist: ${what}` });

// The two copy failures arise at different ends: the answer fails in the host's loop, which then
// sends the error instead, while the request fails in the page's `postMessage` and never leaves. A
// failure without a value arrives as an empty object, which still counts as an error. Inherited
// names are refused because only own members are looked up; for `__proto__` no resource is found,
// so the message names the function, `toString`.
test.each<[string, SdkRequest, unknown]>([
  ['a shared error, without its status', command('fail', VoxnikErrorCodes.NOT_FOUND), notFound],
  [
    'a thrown error',
    command('fail', new TypeError('No')),
    { name: 'TypeError', message: 'No', stack: expect.any(String) },
  ],
  ['a failure without a value', command('fail'), {}],
  ['an answer that cannot be copied', command('leak'), expect.objectContaining({ name: 'DataCloneError' })],
  ['a request that cannot be copied', command('fail', () => {}), expect.objectContaining({ name: 'DataCloneError' })],
  ['an unknown command', command('nothing'), missing('nothing')],
  ['an inherited name', command('constructor'), missing('constructor')],
  ['an unknown function', load('ACCESS_TOKEN', 'lod'), missing('lod')],
  ['an unknown resource', load('__proto__', 'toString'), missing('toString')],
])('a request fails for %s, and the next one is answered', async (_, request, error) => {
  const fail = (failure: unknown) => {
    throw failure;
  };
  const send = connect(threadOf(() => scriptedHost({ commands: { fail, leak: () => fail } }).host));
  await expect(send(request)).rejects.toEqual(error);
  expect(await send(load('ACCESS_TOKEN', 'load'))).toBeNull();
});

test('requests fail while no host can be started, and a later one tries again', async () => {
  const working = threadOf(() => scriptedHost().host);
  const start = vi.fn(working.start).mockRejectedValueOnce(new Error('Offline'));
  // Connecting already starts the thread and uses up the one rejection. The first request joins
  // that attempt and fails with it; the second finds no port and starts again.
  const send = connect({ canDie: false, start });

  await expect(send(command('getSyncStatus'))).rejects.toMatchObject({
    message: 'The data layer could not be started.',
  });
  expect(await send(command('getSyncStatus'))).toBeNull();
});

test('a host that cannot be built answers with the reason', async () => {
  // The loop reports `connected` even when its host could not be built. The thread therefore
  // counts as started, and the request is answered with the cause instead of the general start
  // failure.
  const send = connect(
    threadOf(() => {
      throw new Error('Broken');
    }),
  );
  await expect(send(command('getSyncStatus'))).rejects.toMatchObject({ message: 'Broken' });
});

test('a new window knows queue, connection and the open question before its first answer', async () => {
  const action = {
    action: 'UPDATE_LIST_ENTRY',
    identifiers: { uuid: 'a', listId: 3 },
    payload: {},
    uuid: '1',
  } as const;
  const dropAction = vi.fn();
  const { voxnik, emit } = await scriptedFacade({
    commands: { dropAction },
    greeting: [
      { name: 'queueChanged', queue: [{ ...action, resource: 'LIST_ENTRY', timestamp: '' }] },
      { name: 'onlineStatusChanged', onLine: false, status: 408 },
      { name: 'actionFailed', action, error: { code: 'C2' }, actionIsAvailableOffline: true },
    ],
  });
  const isQueued = (uuid: string) =>
    voxnik.isActionQueuedFor({ resource: 'LIST_ENTRY', identifiers: { listId: 3, uuid } });
  // The greeting is sent before `connected`, so the state is there by the first answer. `isQueued`
  // is synchronous and runs after the `await` that stands before it. It finds `a` although its
  // identifiers are listed in another order.
  expect([await voxnik.isQueueEmpty(), isQueued('a'), isQueued('b')]).toEqual([false, true, false]);
  expect(voxnik.getConnection()).toEqual({ onLine: false, status: 408 });

  const ask = vi.fn();
  // The question came before this listener did, and must still reach it, once.
  voxnik.onActionFailed(ask);
  expect(ask).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ error: { code: 'C2' } }));

  const onConnection = vi.fn();
  voxnik.onConnectionChanged(onConnection);
  const online = { name: 'onlineStatusChanged', onLine: true, status: 200 } as const;
  // The second, equal event must not be reported as a change.
  await emit(online, online, { name: 'queueChanged', queue: [] });
  expect(onConnection).toHaveBeenCalledOnce();
  expect([voxnik.isOnline(), isQueued('a')]).toEqual([true, false]);
  expect(dropAction).not.toHaveBeenCalled();
});

/** A worker without Web Locks that answers nothing but the first message and keep-alives, as long as it lives. */
function locklessWorker(isAlive: boolean) {
  const target = new EventTarget();
  // Replies are dispatched synchronously, so a beat is answered before its `postMessage` returns.
  // `connected` carries no lock, which leaves the heartbeat as the only sign of life.
  const reply = (data: HostMessage) => target.dispatchEvent(new MessageEvent('message', { data }));
  const worker = { isAlive, canDie: true, start: () => port };
  const port = Object.assign(target as unknown as MessagePort, {
    postMessage(message: PageMessage) {
      if (!worker.isAlive) return;
      if (message.type === 'connect') reply({ type: 'connected' });
      if (message.type === 'keepConnectionToSharedWorkerAlive') reply(message);
    },
  });
  return worker;
}

test('without Web Locks a slow request is waited for, and a silent worker counts as dead', async () => {
  vi.useFakeTimers();
  const worker = locklessWorker(true);
  const onFailure = vi.fn();
  connect(worker)(command('slow')).catch(onFailure);

  // That is 120 beats of 5 seconds. Each echo sets the count of silent beats back to 0, so the
  // unanswered command alone does not end the worker.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(onFailure).not.toHaveBeenCalled();
  worker.isAlive = false;
  // Six silent beats are allowed and the seventh ends the worker, at the latest 35 seconds after
  // it fell silent.
  await vi.advanceTimersByTimeAsync(40_000);
  expect(onFailure).toHaveBeenCalledOnce();
});

test('a worker that never connects gives way to the next thread, with the waiting requests', async () => {
  vi.useFakeTimers();
  const answer = connect(
    locklessWorker(false),
    threadOf(() => scriptedHost().host),
  )(command('getSyncStatus'));
  // The same limit applies while a thread is starting: the seventh beat rejects it, the next
  // thread is opened, and the request that waited is sent there.
  await vi.advanceTimersByTimeAsync(40_000);
  expect(await answer).toBeNull();
});
