import { afterEach, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { loader, loaderHooks } from '@/shell/loader';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { createRouter } from '../routes/createRouter';
import { reportRouteErrors } from '../routes/reportRouteErrors';
import type { State } from '../routes/State';
import { ViewSlot } from '../routes/ViewSlot';
import { createErrorDialogs } from './createErrorDialogs';

const testAddress = location.href;
afterEach(() => history.replaceState(null, '', testAddress));

const fail = (error: unknown) => () => Promise.reject(error);

/** A router whose routes fail, and a connection that can be lost. */
async function startAt(url: string, { isOnline = true } = {}) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const connection = ChangeCallbackMixin<{ onLine: boolean }>();
  services.VoxnikStore.provide(
    () =>
      ({
        isOnline: () => isOnline,
        checkConnection: async () => isOnline,
        onConnectionChanged: connection.onChange,
      }) as never,
  );
  services.ErrorDialogService.provide(createErrorDialogs);
  const before = { ...loaderHooks };
  scope.add(() => Object.assign(loaderHooks, before));
  loaderHooks.checkConnection = async () => isOnline;
  loaderHooks.onFailure = error => services.ErrorDialogService().openMissingCodeDialog({ error });

  const loadGallery = loader(async () => {
    if (!isOnline) throw new TypeError('Failed to fetch dynamically imported module');
    return 'gallery';
  });
  const states: Record<string, State> = {
    index: { url: '/', resolve: () => ({ view: 'home' }) },
    // Its dialog is gone once somebody has signed in.
    login: { url: '/login', resolve: () => ({}) },
    list: { url: '/list', resolve: () => ({ view: 'a list' }) },
    templates: { url: '/gallery', resolve: async () => ({ view: await loadGallery() }) },
    deleted: { url: '/deleted', resolve: fail(VoxnikErrorCodes.NOT_FOUND) },
    broken: { url: '/broken', resolve: fail(new Error('The server has stumbled.')) },
  };
  history.replaceState(null, '', url);
  const router = createRouter(scope, states, async () => ({ user: null }));
  services.RouterService.provide(() => router);
  await mountWithDialogs(
    <main>
      <ViewSlot view$={router.view$} />
    </main>,
  );
  services.AuthenticationService.provide(() => ({ isGuest: () => false }) as never);
  reportRouteErrors(scope);
  router.start();
  await router.settled();

  const dialog = () => document.querySelector('[role=alertdialog]');
  return {
    router,
    shown: () => `${location.pathname}: ${document.querySelector('main')!.textContent}`,
    isAsked: () => !!dialog(),
    buttons: () => [...(dialog()?.querySelectorAll('button') ?? [])].map(button => button.textContent),
    press: (name: string) =>
      [...dialog()!.querySelectorAll('button')].find(button => button.textContent === name)!.click(),
    reconnect() {
      isOnline = true;
      connection.triggerChange({ onLine: true });
    },
  };
}

test.each([
  ['a deleted list offers no further try', '/deleted', true, ['Back']],
  ['a fault offers one', '/broken', true, ['Retry', 'Back']],
  ['code that is not on the device comes with the connection', '/gallery', false, ['OK']],
])('%s, and Esc leads home from an empty page', async (_, url, isOnline, buttons) => {
  const { shown, buttons: offered, isAsked } = await startAt(url, { isOnline });
  await expect.poll(offered).toEqual(buttons);
  expect(shown()).toBe(`${url}: `);
  await userEvent.keyboard('{Escape}');
  await expect.poll(shown).toBe('/: home');
  await expect.poll(isAsked).toBe(false);
});

test('Esc and "OK" keep the screen behind the dialog, whose address stands again', async () => {
  const { router, shown, isAsked, press } = await startAt('/list', { isOnline: false });
  for (const answer of [() => userEvent.keyboard('{Escape}'), () => press('OK')]) {
    router.goToUrl('/gallery');
    await expect.poll(isAsked).toBe(true);
    expect(shown()).toBe('/gallery: a list');
    await answer();
    await expect.poll(shown).toBe('/list: a list');
    await expect.poll(isAsked).toBe(false);
  }
});

test.each([
  ['opens the address while its dialog stands', false, '/gallery: gallery'],
  ['changes nothing after the dialog', true, '/: home'],
])('the return of the connection %s', async (_, isAnswered, expected) => {
  const { router, shown, isAsked, press, reconnect } = await startAt('/gallery', { isOnline: false });
  await expect.poll(isAsked).toBe(true);
  if (isAnswered) press('OK');
  await expect.poll(isAsked).toBe(!isAnswered);
  await router.settled();
  reconnect();
  await expect.poll(isAsked).toBe(false);
  await router.settled();
  await expect.poll(shown).toBe(expected);
});

test.each([
  ['/list', '/list: a list'],
  ['/login', '/: home'],
])('a step back from an error to %s takes the dialog along, and shows a screen', async (url, expected) => {
  const { router, shown, isAsked } = await startAt(url);
  void router.go('deleted' as 'index');
  await expect.poll(isAsked).toBe(true);
  history.back();
  await expect.poll(isAsked).toBe(false);
  await expect.poll(shown).toBe(expected);
});
