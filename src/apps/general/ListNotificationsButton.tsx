import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { NotificationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { countNewNotifications } from '@/ui/notifications/countNewNotifications';
import { VoxnikUiNotificationBadge } from '@/ui/notifications/VoxnikUiNotificationBadge';

/** Beside the list's name while the list has new notifications; it opens its unread ones. */
export function ListNotificationsButton({ list }: { list: List }) {
  const count = countNewNotifications({ listId: list.id });
  const toggle = useDialogToggle({
    mode: 'dropdown',
    secondaryToggle: true,
    dockableAs: 'notifications',
    preferredDockMode: 'innerRight',
    preferredDropdownPositionX: 'left',
    open() {
      NotificationService().loadCurrentListUnreadNotifications();
      return chooseMenuRow('notifications', {});
    },
  });
  if (count === 0 && !toggle.isOpen) return null;
  return (
    <Button
      class="voxnik-button--icon"
      label={t('ENTRY_BADGE.NOTIFICATION_INFO')}
      aria-description={String(count)}
      {...toggle.props}
    >
      <VoxnikUiNotificationBadge listId={list.id} />
    </Button>
  );
}
