import { t } from '@/localization/t';
import { isPublicSubdomain } from '@/platform/url/hosts';
import { isQuotaExceededError } from '@/shared/isQuotaExceededError';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { RouterService, ToastService } from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import type { RouteChange } from '../routes/createRouter';

const toastKey = 'voxnik-show-new-version-toast';
const staleAfter = 6 * 60 * 60_000;

function announceUpdate() {
  if (localStore.getItem(toastKey) !== 'yes') return;
  localStore.removeItem(toastKey);
  ToastService().create({
    type: 'success',
    title: t('VOXNIK_VERSION.UPDATE_COMPLETE'),
    message: t('VOXNIK_VERSION.RUNNING_LATEST_VERSION'),
    uniqueKey: 'voxnik-new-version-toast',
    timeout: 5000,
  });
}

function reportFailedInstall(error: unknown) {
  console.error('Could not install the newest version of Voxnik.', error);
  if (isQuotaExceededError(error)) {
    ToastService().create({ type: 'error', message: t('STORE.ERROR_MESSAGES.DISC_SPACE_EXCEEDED') });
  }
}

/**
 * Fetches the page's files once more, so that the new service worker keeps them. On a first visit it starts after they
 * were loaded.
 */
function fetchOwnFilesAgain() {
  for (const { name } of performance.getEntriesByType('resource'))
    if (name.startsWith(`${location.origin}/assets/`)) fetch(name).catch(() => {});
}

function leavesTheList({ from, to }: RouteChange) {
  const [left, next] = [from.params.listShortId, to.params.listShortId];
  return [from.name, to.name].includes('index') || (!!left && !!next && left !== next);
}

/**
 * A new version never interrupts, and nobody waits for it. Its worker takes over when the browser lets it; the page
 * keeps running on its own build, which stays cached, and then starts anew in place of a change of screen. So does a
 * page that lay hidden for hours.
 */
export function watchForNewVersions(scope: Scope): void {
  const router = RouterService();
  const workers = globals.environment === 'production' ? navigator.serviceWorker : undefined;
  let registration: ServiceWorkerRegistration | undefined;
  let hiddenSince: number | undefined;
  let isStale = false;
  let isOutdated = false;

  const ownScript = new URL(import.meta.url).pathname;
  const introduce = () => workers?.controller?.postMessage(ownScript);
  workers?.addEventListener('message', ({ data }) => (isOutdated ||= data === 'outdated'));
  workers?.addEventListener('controllerchange', introduce);
  if (!workers?.controller) workers?.addEventListener('controllerchange', fetchOwnFilesAgain, { once: true });

  announceUpdate();
  introduce();
  workers?.register('/service-worker.js').then(made => (registration = made), reportFailedInstall);
  // A page that was loading while the first worker took over is not controlled by it, and could not load further code
  // offline.
  void workers?.ready.then(({ active }) => workers.controller ?? active?.postMessage({ unclaimed: ownScript }));

  scope.add(
    listen(document, 'visibilitychange', () => {
      if (document.hidden) return void (hiddenSince = Date.now());
      isStale ||= Date.now() - (hiddenSince ?? Infinity) >= staleAfter;
      hiddenSince = undefined;
      registration?.update().catch(() => {});
    }),
  );

  function restartAt({ to }: RouteChange) {
    if (isOutdated && !isPublicSubdomain()) localStore.setItem(toastKey, 'yes');
    location.assign(router.href(to.name, to.params));
    return new Promise<never>(() => {});
  }

  scope.add(
    router.beforeScreenChange(change => {
      // A reload, or a corrected address, is not a change of screen that the person has chosen.
      if (change.reload || change.location === 'replace') return;
      if (isOutdated || (isStale && leavesTheList(change))) return restartAt(change);
    }),
  );
}
