import type { Notification } from '@/shared/records/activity';
import { NotificationService, ToastService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { deliveriesOf } from './deliveriesOf';
import { markAsSeen } from './markAsSeen';
import { asText } from './notificationWords';
import { openNotification } from './openNotification';
import { showDesktopNotification } from './showDesktopNotification';

/** Tells of an arrival in the ways that the user has chosen. A toast stays until its notification is no longer new. */
export function announce(notification: Notification): void {
  const notifications = NotificationService();
  const { id, listId, listEntryId } = notification;
  const isNew = () => notifications.getNewNotificationsCount({ id }) > 0;
  if (!isNew()) return;
  const deliveries = deliveriesOf(notification);
  const message = asText(notification);

  function open() {
    // If the entry's details are open already, opening them again would not mark the notification as seen.
    if (listId && listEntryId) markAsSeen({ listId, listEntryId });
    openNotification(notification).catch(reportDialogFailure);
  }

  if (deliveries.desktop) void showDesktopNotification({ title: message, tag: id, onClick: open });
  if (!deliveries.toast) return;

  const stopFollowing = notifications.onChange(() => isNew() || toast.dismiss());
  const toast = ToastService().create({
    message,
    showOkayButton: true,
    onOkayButtonClicked(event) {
      event.preventDefault();
      toast.dismiss();
      notifications.markAsRead({ notificationId: id }).catch(reportDialogFailure);
    },
    onClick(event) {
      if (event.defaultPrevented) return;
      event.preventDefault();
      toast.dismiss();
      open();
    },
    onClose: stopFollowing,
  });
}
