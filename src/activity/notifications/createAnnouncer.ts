import { t } from '@/localization/t';
import type { Notification } from '@/shared/records/activity';
import type { Scope } from '@/shell/Scope';
import { NotificationService, ToastService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Toast } from '@/ui/toasts/Toast';
import { deliveriesOf } from './deliveriesOf';
import { markAsSeen } from './markAsSeen';
import { asText } from './notificationWords';
import { openNotification } from './openNotification';
import { showDesktopNotification } from './showDesktopNotification';

const MOST_SHOWN = 5;

/**
 * Tells of each arrival in the ways that the user has chosen. A toast stays until its notification is no longer new.
 * Those that find no room are counted in one more toast.
 */
export function createAnnouncer(scope: Scope): (notification: Notification) => void {
  const notifications = NotificationService();
  const shown = new Map<number, Toast>();
  const waiting = new Set<number>();
  let counter: Toast | undefined;

  const isNew = (id: number) => notifications.getNewNotificationsCount({ id }) > 0;
  const markAsRead = (notificationId: number | number[]) =>
    void notifications.markAsRead({ notificationId }).catch(reportDialogFailure);

  function showCount() {
    if (waiting.size === 0) {
      counter?.dismiss();
      counter = undefined;
      return;
    }
    const count = waiting.size;
    counter ??= ToastService().create({
      onClick: false,
      showOkayButton: true,
      onOkayButtonClicked: () => markAsRead([...waiting]),
    });
    counter.update({
      message: t('NOTIFICATIONS.TOASTS.MORE', { count }),
      okayButtonTitle: t('NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ', { count }),
    });
  }

  function dropSeen() {
    for (const [id, toast] of shown) if (!isNew(id)) toast.dismiss();
    for (const id of waiting) if (!isNew(id)) waiting.delete(id);
    showCount();
  }

  function showToast(id: number, message: string, open: () => void) {
    const toast = ToastService().create({
      message,
      showOkayButton: true,
      onOkayButtonClicked(event) {
        event.preventDefault();
        toast.dismiss();
        markAsRead(id);
      },
      onClick(event) {
        if (event.defaultPrevented) return;
        event.preventDefault();
        toast.dismiss();
        open();
      },
      onClose: () => void shown.delete(id),
    });
    shown.set(id, toast);
  }

  scope.add(notifications.onChange(dropSeen));

  return notification => {
    const { id, listId, listEntryId } = notification;
    if (!isNew(id)) return;
    const deliveries = deliveriesOf(notification);
    const message = asText(notification);

    function open() {
      // If the entry's details are open already, opening them again would not mark the notification as seen.
      if (listId && listEntryId) markAsSeen({ listId, listEntryId });
      openNotification(notification).catch(reportDialogFailure);
    }

    if (deliveries.desktop) void showDesktopNotification({ title: message, tag: id, onClick: open });
    if (!deliveries.toast) return;
    if (shown.size < MOST_SHOWN) return showToast(id, message, open);
    waiting.add(id);
    showCount();
  };
}
