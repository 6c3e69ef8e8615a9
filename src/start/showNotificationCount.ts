import type { Scope } from '@/shell/Scope';
import { NotificationService, VoxnikTitleService } from '@/shell/services';

/** The number of new notifications in the tab's title. */
export function showNotificationCount(scope: Scope): void {
  scope.add(
    NotificationService().newNotifications$.onChange(({ length }) =>
      VoxnikTitleService().setNewNotificationsCount(length),
    ),
  );
}
