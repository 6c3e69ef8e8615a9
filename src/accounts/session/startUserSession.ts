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
 * The data layer keeps quiet about a refused token and goes on queueing, so every sign of one is followed up. Whoever
 * returns to this window may have changed their settings in another.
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
  // It may have ended its member's access.
  scope.add(eventBus.on('voxnik-organization-changed', verify));
}

/** What follows the sign-in of this page's user. Nobody waits for it, and offline most of it fails without harm. */
export function startUserSession(scope: Scope, user: User): void {
  const session = AuthenticationService();
  const voxnik = VoxnikStore();
  const { language } = user.settings;

  track('identify', { id: user.id, name: user.displayname, registeredAt: user.registered_at });
  const steps = [
    createCachedTemplates(scope),
    session.setTimezone(),
    language || session.updateUserSettings(getLocalizedUserSettings(VoxnikLanguageService.getSelectedLanguage().key)),
    voxnik.requestSocketRoom(rooms.user(user.id)),
    voxnik.syncAllUserResources(),
    // A host that is older than this page may have looked a quarter of a minute ago.
    voxnik.checkConnection(),
  ];
  for (const step of steps) Promise.resolve(step).catch(console.warn);

  keepSessionVerified(scope);
}
