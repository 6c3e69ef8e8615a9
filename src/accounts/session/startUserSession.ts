import { debounce } from 'es-toolkit';
import { createCachedTemplates } from '@/lists/templates/createCachedTemplates';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { rooms } from '@/shared/requests/socketMessages';
import { getLocalizedUserSettings } from '@/shared/settings/getLocalizedUserSettings';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';

const longestSave = 5000;

/**
 * The data layer does not report a refused token, and goes on queueing changes. So the session is checked whenever
 * there is a sign of one. It is also checked when the person returns to this window, because they may have changed
 * their settings in another.
 */
function keepSessionVerified(scope: Scope) {
  const voxnik = VoxnikStore();
  const verify = () => voxnik.isOnline() && AuthenticationService().verifySession().catch(console.error);
  const verifyIfStuck = debounce(async () => (await voxnik.isQueueEmpty()) || verify(), longestSave);

  void verify();
  scope.add(voxnik.onConnectionChanged(verify));
  scope.add(listen(window, 'focus', verify));
  scope.add(voxnik.onQueueChange(() => verifyIfStuck()));
  scope.add(verifyIfStuck.cancel);
  scope.add(voxnik.accessToken().subscribe(token => token || verify()));
  scope.add(eventBus.on('voxnik-installations-changed', verify));
}

/** Somebody who has no language yet keeps the one that this page has chosen, with its formats. */
function keepLanguage(scope: Scope) {
  const session = AuthenticationService();
  function keep() {
    if (session.getUserSettings().language || VoxnikLanguageService.isAwaited()) return;
    const { key } = VoxnikLanguageService.getSelectedLanguage();
    session.updateUserSettings(getLocalizedUserSettings(key)).catch(console.warn);
  }
  scope.add(VoxnikLanguageService.onChange(keep));
  keep();
}

/** What follows the sign-in of this page's user. Nobody waits for it, and offline most of it fails without harm. */
export function startUserSession(scope: Scope, user: User): void {
  const session = AuthenticationService();
  const voxnik = VoxnikStore();

  track('identify', { id: user.id, name: user.displayname, registeredAt: user.registered_at });
  const steps = [
    createCachedTemplates(scope),
    session.setTimezone(),
    voxnik.requestSocketRoom(rooms.user(user.id)),
    voxnik.syncAllUserResources(),
    // A data layer that was started by another window may have checked the connection up to 15 seconds ago.
    voxnik.checkConnection(),
  ];
  for (const step of steps) Promise.resolve(step).catch(console.warn);

  keepLanguage(scope);
  keepSessionVerified(scope);
}
