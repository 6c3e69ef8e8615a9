import type { DesktopShell } from '@/platform/desktop/DesktopShell';
import { serverSetup$ } from '@/platform/serverSetup';
import { eventBus } from '@/shared/eventBus';
import { listen } from '@/shell/dom/listen';
import { globals } from '@/shell/globals';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, NotificationService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { applicationMenu, dockMenu } from './desktopMenus';

/**
 * Keeps the menus and the number on the dock icon as they are for the signed-in person. All windows share the menus,
 * so only the one with the focus sets them.
 */
export function fillDesktopMenus(scope: Scope, shell: DesktopShell): void {
  function fill() {
    if (!document.hasFocus()) return;
    shell.menu?.setMenu(applicationMenu(shell));
    if (shell.is?.macos !== false && !AuthenticationService().isGuest()) shell.dock?.setMenu?.(dockMenu());
  }

  function count() {
    shell.dock?.setBadgeCount?.(
      NotificationService.isProvided() ? NotificationService().getNewNotificationsCount() : 0,
    );
  }

  /**
   * True once these two services are followed. They are loaded with the first user or published list, so they may be
   * missing at the start.
   */
  let followsLater = false;
  function followLater() {
    if (followsLater || !NotificationService.isProvided()) return;
    followsLater = true;
    scope.add(NotificationService().onChange(count));
    if (globals.appType !== 'todos') scope.add(WorkspacesAndListsLiveCache().onChange(fill));
  }

  scope.add(AuthenticationService().onChange(fill));
  scope.add(serverSetup$.onChange(fill));
  scope.add(listen(window, 'focus', fill));
  scope.add(
    eventBus.on('voxnik-route-changed', () => {
      followLater();
      fill();
    }),
  );
  followLater();
  count();
  fill();
}
