import { expect, onTestFinished, test, vi } from 'vitest';
import { WAITING_FILES_KEY } from '@/platform/phone/waitingFilesKey';
import { deviceOf, startHost } from '@/sdk/testing/startHost';
import { createRestClient } from '@/sdk/core/server/createRestClient';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { localStore } from '@/shell/device/storage';
import { globals } from '@/shell/globals';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { openDialogContainers$ } from '@/ui/dialogs/openDialogContainers';
import { Confirmations } from '@/ui/menus/Confirmations';
import { emails } from '../../../server/accounts/users';
import { testPassword } from '../../../server/testing/startTestServer';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createSession } from './createSession';
import { TEXT_DRAFTS } from './hasTextDrafts';

/** Ann's session over the real data layer and the real server. */
async function startSession() {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  vi.stubGlobal('document', { cookie: '', body: { classList: { toggle() {} } } });
  scope.add(() => vi.unstubAllGlobals());

  const server = await useTestServer();
  const ann = await server.register('Ann');
  const fetch = vi.fn(server.fetch);
  const { voxnik } = await startHost(deviceOf(server, { fetch }), ann);
  const alert = vi.fn(() => new Promise(() => {}));
  const getHeaders = () => ({ authorization: voxnik.accessToken().getBearer() });
  services.RouterService.provide(() => ({ settled: async () => {} }) as never);
  services.VoxnikStore.provide(() => voxnik);
  services.ApiRestClient.provide(() => createRestClient({ ...globals, fetch, getHeaders }));
  services.VoxnikConfirmService.provide(() => ({ alert }) as never);

  const session = createSession(scope);
  await session.requestCurrentUser();
  return { session, server, ann, fetch, alert };
}

test('a new password ends the old session, and this page goes on in a new one without a notice', async () => {
  const { session, ann, alert } = await startSession();
  const passwords = { newPassword: 'blue7berries', newPasswordConfirmation: 'blue7berries' };
  await expect(session.changePassword({ ...passwords, oldPassword: 'wrong' })).rejects.toBeTruthy();
  await session.changePassword({ ...passwords, oldPassword: testPassword });

  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
  await session.verifySession();
  expect(alert).not.toHaveBeenCalled();
});

test('an address that was confirmed on another device is confirmed here too once the session is checked', async () => {
  const { session, server } = await startSession();
  const isVerified = () => session.requireUser().emails[0]!.isVerified;
  // The start also asks for the user, in the background. That answer must not be what tells of the change.
  await services.VoxnikStore().currentUser().reload();
  expect(isVerified()).toBe(false);
  emails(server.context).update(session.requireUser().emails[0]!.id, { isVerified: true });
  await session.verifySession();
  await expect.poll(isVerified).toBe(true);
});

test('a dialog that is still being loaded when the session ends does not open above the notice', async () => {
  await startSession();
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { ...document, querySelectorAll: () => [], body: { children: [] } });
  services.RouterService.provide(() => ({ settled: async () => {}, lock() {} }) as never);
  services.VoxnikTitleService.provide(() => ({ conceal() {} }) as never);
  services.VoxnikConfirmService.provide(() => new Confirmations());
  const titles = () => openDialogContainers$.getValue().map(({ config }) => config.title);
  let arrive = () => {};
  const load = () => new Promise<void>(resolve => (arrive = resolve));
  void createDialog({ title: 'Settings', load, body: () => null }).open();

  // As another window would.
  await services.VoxnikStore().logout();
  await expect.poll(titles).toEqual(['Logged out']);
  arrive();
  await new Promise(setImmediate);
  expect(titles()).toEqual(['Logged out']);
});

test('a connector shows at once, outlives other changes of the user, and is taken back when it is not saved', async () => {
  const { session, fetch } = await startSession();
  const saving = session.changeConnectors({ trello_token: 'abc' });
  expect(session.requireUser().tokens).toEqual({ trello_token: 'abc' });
  await saving;
  const saved = session.requireUser().tokens;
  expect(saved?.trello_token).toBeTruthy();

  await session.updateUserSettings({ soundEnabled: false });
  expect(session.requireUser()).toMatchObject({ tokens: saved, settings: { soundEnabled: false } });

  fetch.mockRejectedValue(new TypeError('No connection'));
  await expect(session.changeConnectors({ trello_token: null })).rejects.toThrow('No connection');
  expect(session.requireUser().tokens).toEqual(saved);
});

test('a phone that signs out names itself, so that it gets no more pushes', async () => {
  const { session, fetch } = await startSession();
  const device = { deviceToken: 'abc', operatingSystem: 'iOS' };
  services.VoxnikMobilePushNotificationService.provide(() => ({
    getDevice: () => device,
    isSupported: () => true,
    isEnabled: async () => true,
    start() {},
  }));
  await session.logout({ iframesource: 'msteams' });
  const [, request] = fetch.mock.calls.find(([url]) => url.endsWith('auth/logout'))!;
  expect(JSON.parse(request?.body as string)).toEqual({ ...device, iframesource: 'msteams' });
});

test('pictures that a phone has not sent yet are dropped at a sign-out only when the person agrees', async () => {
  const { session, fetch } = await startSession();
  localStore.setJson(WAITING_FILES_KEY, [{ id: 'a' }]);
  onTestFinished(() => localStore.removeItem(WAITING_FILES_KEY));
  const confirmDelete = vi.fn().mockRejectedValueOnce('CANCELED').mockResolvedValue(undefined);
  services.VoxnikConfirmService.provide(() => ({ confirmDelete }) as never);

  await expect(session.logout({ iframesource: '' })).rejects.toMatchObject({
    code: VoxnikErrorCodes.UNSENT_CHANGES.code,
  });
  const sent = () => fetch.mock.calls.filter(([url]) => url.endsWith('auth/logout')).length;
  expect(sent()).toBe(0);
  await session.logout({ iframesource: '' });
  expect(sent()).toBe(1);
});

test('a text that is just being saved is no reason to ask at a sign-out', async () => {
  const { session, ann } = await startSession();
  localStore.setItem(TEXT_DRAFTS, 'Tea');
  setTimeout(() => localStore.removeItem(TEXT_DRAFTS), 200);
  await session.logout({ iframesource: '' });
  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
});

test('whoever leaves the unsaved text of somebody else alone has no session here', async () => {
  const { session, server } = await startSession();
  const bob = await server.register('Bob');
  localStore.setItem(TEXT_DRAFTS, 'Tea');
  onTestFinished(() => localStore.removeItem(TEXT_DRAFTS));
  services.VoxnikConfirmService.provide(() => ({ confirmDelete: () => Promise.reject('CANCELED') }) as never);
  await expect(session.loginWithToken(bob.token)).rejects.toMatchObject({ code: VoxnikErrorCodes.UNSENT_CHANGES.code });
  expect(await bob.outcome('GET auth/currentuser')).toBe('A1');
});
