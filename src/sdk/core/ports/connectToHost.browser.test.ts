/*
 * Runs windows against real shared workers, dedicated workers and Web Locks in a browser. A window
 * here is a `Voxnik` opened on an ordered list of threads, and its host reports on itself through
 * `getSyncStatus`. The tests compare such reports to see which host answers, what a new one still
 * knows and whose rooms it holds. Windows reach the same host by starting a shared worker under
 * the same name, so a fresh name keeps a test apart from the others.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { newUuid } from '@/shared/uuid';
import { createVoxnik, type Voxnik } from '../facade/createVoxnik';
import { memoryStorage, testBuildConstants } from '../facade/testing/connectFacade';
import { createMessageLoop } from './createMessageLoop';
import { mainThread, sharedWorkerThread, webWorkerThread, type HostThread } from './HostThread';
import { createProbeHost } from './testing/createProbeHost';

const probeUrl = new URL('./testing/probeWorker.ts?worker_file&type=module', import.meta.url).href;
const startShared = (name: string, url = probeUrl) => new SharedWorker(url, { type: 'module', name });
/**
 * The default name is made anew on each call, so two calls without a name never meet in one
 * worker.
 */
const shared = (name = newUuid(), url = probeUrl) => sharedWorkerThread(() => startShared(name, url));
const dedicated = (url = probeUrl) => webWorkerThread(() => new Worker(url, { type: 'module' }));
const own = mainThread(async () => {
  const { port1, port2 } = new MessageChannel();
  createMessageLoop(createProbeHost).onConnected(port1);
  return port2;
});

const openWindow = (...threads: HostThread[]) =>
  createVoxnik({ threads, buildConstants: testBuildConstants, storage: memoryStorage(), onLine: true });

const probe = async (voxnik: Voxnik) =>
  (await voxnik.getSyncStatus()) as unknown as { id: string; scope: string; rooms: string[] };

beforeEach(() => {
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

test.each([
  ['SharedWorkerGlobalScope', 'a shared worker', () => [shared(), own]],
  ['DedicatedWorkerGlobalScope', 'a dedicated worker', () => [dedicated(), own]],
  ['Window', 'the main thread', () => [own]],
  ['Window', 'a shared worker without a script', () => [shared(newUuid(), '/missing.js'), own]],
  ['Window', 'a dedicated worker without a script', () => [dedicated('/missing.js'), own]],
  ['Window', 'a worker that the browser refuses', () => [dedicated('https://elsewhere.invalid/a.js'), own]],
])('a request made at once is answered from %s for %s', async (scope, _, threads) => {
  // The request is made before a thread has connected, so it waits for the first one that does. A
  // missing script or a refused address fails that thread's start, and the request goes on to
  // `own`; hence `Window` in those rows.
  expect(await probe(openWindow(...threads()))).toMatchObject({ scope, buildConstants: testBuildConstants });
});

test.each([
  ['shared', shared],
  ['dedicated', dedicated],
])('when a %s worker dies its requests fail, and a new one takes up rooms and language', async (_, thread) => {
  const voxnik = openWindow(thread(), own);
  const reload = vi.fn();
  voxnik.entries({ listId: 5 }).onReloadNeeded(reload);
  await Promise.all([voxnik.setLanguage('de'), voxnik.requestSocketRoom('a'), voxnik.requestSocketRoom('b')]);
  // The window now remembers the language and room `b`: the release removed the noted request for
  // `a`. Exactly these two commands are repeated to the next host, before any request that waits
  // for it.
  await voxnik.releaseSocketRoom('a');
  const first = await probe(voxnik);

  const outcomes = await Promise.allSettled([voxnik.checkConnection(), voxnik.disconnect()]);
  const failure = { status: 'rejected', reason: { message: 'The data layer stopped before it answered.' } };
  expect(outcomes).toMatchObject([failure, failure]);

  await expect.poll(() => reload).toHaveBeenCalledOnce();
  const second = await probe(voxnik);
  // The same scope shows that a restart goes through the threads from the first one again, and
  // does not settle on `own`.
  expect(second).toMatchObject({ scope: first.scope, language: 'de', rooms: ['b'] });
  expect(second.id).not.toBe(first.id);
});

test('windows of one shared worker share its host and its events, also after it died', async () => {
  const name = newUuid();
  const [a, b] = [openWindow(shared(name)), openWindow(shared(name))];
  const before = await probe(a);
  expect((await probe(b)).id).toBe(before.id);

  const hanging = b.checkConnection();
  // Each window learns of the death by itself. Waiting for `hanging` too makes sure that `b` has
  // noticed it, because a probe sent earlier would fail together with the old worker's requests.
  await Promise.allSettled([hanging, a.disconnect()]);
  const after = await probe(a);
  expect(after.id).not.toBe(before.id);
  expect((await probe(b)).id).toBe(after.id);

  const heard = new Promise(resolve => b.onReconnectSucceeded(() => resolve('heard')));
  await a.reconnect();
  expect(await heard).toBe('heard');
});

test('a window without a lock leaves its rooms as it closes, unless it may come back', async () => {
  const name = newUuid();
  const staying = openWindow(shared(name));
  const withoutLock = sharedWorkerThread(() => {
    const worker = startShared(name);
    const post = worker.port.postMessage.bind(worker.port);
    // Without a lock name in `connect`, the worker returns none either. The page then listens for
    // `pagehide` and says goodbye itself, as nothing else would tell the worker that this window
    // has gone.
    worker.port.postMessage = (message: object) => post({ ...message, lock: undefined });
    return worker;
  });
  const leaving = openWindow(withoutLock);
  await leaving.requestSocketRoom('own');
  dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }));
  expect((await probe(leaving)).rooms).toEqual(['own']);
  dispatchEvent(new PageTransitionEvent('pagehide'));
  // Asked through `staying`, because the worker closes the port of a window that said goodbye.
  // Polled, because a goodbye gets no answer.
  await expect.poll(async () => (await probe(staying)).rooms).toEqual([]);
});

test('a window that is gone leaves its rooms, and only its own', async () => {
  const name = newUuid();
  const staying = openWindow(shared(name));
  await staying.requestSocketRoom('both');

  const frame = document.body.appendChild(document.createElement('iframe'));
  // The lock's callback passes `held` as the executor of a second promise. That ends the wait as
  // soon as the lock is granted, while the second promise never settles and keeps the lock until
  // the frame is gone.
  await new Promise(held => frame.contentWindow!.navigator.locks.request(name, () => new Promise(held)));
  const { port } = startShared(name);
  // This port speaks for the frame: the worker takes its window to be alive for as long as the
  // frame's lock is held.
  port.postMessage({ type: 'connect', buildConstants: testBuildConstants, lock: name });
  for (const params of ['both', 'own']) {
    port.postMessage({ type: 'commandRequest', function: 'requestSocketRoom', params, messageId: params });
  }
  const rooms = async () => (await probe(staying)).rooms;
  await expect.poll(rooms).toEqual(['both', 'both', 'own']);

  frame.remove();
  // The worker releases one `both` and one `own` for the lost window, so the `both` that `staying`
  // asked for remains.
  await expect.poll(rooms).toEqual(['both']);
});
