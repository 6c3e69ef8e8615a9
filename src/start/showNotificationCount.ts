import type { DesktopSurroundings } from '@/platform/createDesktopService';
import type { Scope } from '@/shell/Scope';
import { NotificationService, VoxnikTitleService } from '@/shell/services';

/** The number of new notifications, outside the page: in the tab's title and on the desktop shell's dock icon. */
export function showNotificationCount(scope: Scope): void {
  const { newNotifications$ } = NotificationService();
  const dock = (window as DesktopSurroundings).voxnikDesktopShell?.dock;
  scope.add(newNotifications$.onChange(({ length }) => VoxnikTitleService().setNewNotificationsCount(length)));
  if (dock) scope.add(newNotifications$.stream(({ length }) => dock.setBadgeCount(length)));
}
