import { delay } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { createRestClient } from '@/sdk/core/server/createRestClient';
import { startHost } from '@/sdk/testing/startHost';
import { watchedDevice } from '@/sdk/testing/watchedDevice';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { newUuid } from '@/shared/uuid';
import { localStore } from '@/shell/device/storage';
import { globals } from '@/shell/globals';
import { ApiRestClient, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { findStoredUser } from './findStoredUser';
import { TEXT_DRAFTS } from './hasTextDrafts';
import { storedTokens } from './storedTokens';

/** What the window of the other app answers, and for how long changes may be saved. */
const surroundings = vi.hoisted(() => ({ opener: {} as { user?: string; ticket?: string }, patience: 10_000 }));

vi.mock('@/platform/url/openInApp', () => ({
  isOpenedByOtherApp: () => true,
  askOpenerFor: async (wanted: 'user' | 'ticket') => surroundings.opener[wanted] ?? null,
}));
vi.mock('@/shell/waitForSaves', async load => {
  const { waitForSaves } = await load<typeof import('@/shell/waitForSaves')>();
  return { waitForSaves: () => waitForSaves(surroundings.patience) };
});

test('a window that the other app opens starts without waiting for a server that is known to be silent', async () => {
  const user = { id: 1 };
  const voxnik = {
    isOnline: () => false,
    accessToken: () => ({ load: async () => 'token' }),
    currentUser: () => ({ load: async () => user }),
  };
  VoxnikStore.provide(() => voxnik as never);
  ApiRestClient.provide(() => () => new Promise<never>(() => {}));
  expect(await findStoredUser()).toBe(user);
});

interface Scene {
  /** Who is signed in to the other app. */
  follower?: 'Ada' | 'Bob';
  /** The server takes none of Ada's changes. */
  isStuck?: boolean;
  /** In another window. */
  isWriting?: boolean;
  agrees?: boolean;
  /** The data layer has lost her session, but a copy of its token is left. */
  isCopy?: boolean;
  signedIn?: 'Ada' | 'Bob';
  saved?: number;
  waiting?: number;
}

test.each<[string, Scene]>([
  ['the same person goes on', { follower: 'Ada', signedIn: 'Ada' }],
  ['without an answer, the stored session goes on', { signedIn: 'Ada' }],
  ['somebody else gets their own once all is saved', { follower: 'Bob', signedIn: 'Bob', saved: 1 }],
  ['also where only a copy of her token is left', { follower: 'Bob', isCopy: true, signedIn: 'Bob' }],
  ['they may discard what is not', { follower: 'Bob', isStuck: true, agrees: true, signedIn: 'Bob' }],
  ['or leave it, and nobody is signed in', { follower: 'Bob', isStuck: true, waiting: 1 }],
  ['a text that she has begun counts like it', { follower: 'Bob', isWriting: true, saved: 1 }],
])('a link from the other app, while Ada is signed in here: %s', async (_, scene) => {
  const { follower, isStuck, isWriting, agrees, isCopy, signedIn, saved = 0, waiting = 0 } = scene;
  vi.stubGlobal('document', { cookie: '' });
  vi.stubGlobal('location', { host: 'base.example' });
  if (isWriting) localStore.setItem(TEXT_DRAFTS, 'Half');
  onTestFinished(() => {
    localStore.removeItem(TEXT_DRAFTS);
    storedTokens.mirror(null);
    vi.unstubAllGlobals();
  });
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const { device, intercept } = watchedDevice(server);
  const { voxnik, context } = await startHost(device, isCopy ? undefined : ada);
  const getHeaders = () => ({ authorization: voxnik.accessToken().getBearer() });
  const confirmDelete = vi.fn(() => (agrees ? Promise.resolve() : Promise.reject(new Error('Cancelled'))));
  VoxnikStore.provide(() => voxnik);
  ApiRestClient.provide(() => createRestClient({ ...globals, fetch: server.fetch, getHeaders }));
  VoxnikConfirmService.provide(() => ({ confirmDelete }) as never);

  if (isCopy) storedTokens.mirror(ada.token);
  else if (follower === 'Bob') {
    const listId = ada.inbox.id;
    await voxnik.syncAllUserResources();
    await voxnik.createListSynchronization({ listId });
    await voxnik.triggerListSynchronization({ listId });
    intercept(async ({ line }, passOn) => {
      if (!line.endsWith('/entries')) return passOn();
      await delay(100);
      return isStuck ? Response.json({ error: VoxnikErrorCodes.BAD_REQUEST }, { status: 400 }) : passOn();
    });
    await voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create());
  }
  const { ticket } = await bob.call('POST auth/hand-over');
  Object.assign(surroundings, {
    opener: { ticket, user: follower && { Ada: ada, Bob: bob }[follower].user.uuid },
    patience: isStuck ? 0 : 10_000,
  });

  expect((await findStoredUser())?.fullname).toBe(signedIn);
  expect(confirmDelete).toHaveBeenCalledTimes(isStuck || isWriting ? 1 : 0);
  expect(context.getQueue()).toHaveLength(waiting);
  expect(Boolean(context.data.accessToken.get())).toBe(Boolean(signedIn));
  const params = { listAllId: ada.inbox.id };
  expect(await ada.call('POST lists/:listAllId/entries/filter', { params, body: {} })).toHaveLength(saved);
});
