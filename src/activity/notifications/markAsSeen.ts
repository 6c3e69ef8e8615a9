import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { NotificationService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { countNewNotifications, type CountedNotifications } from '@/ui/notifications/countNewNotifications';

/**
 * For a screen that has shown what the notifications are about. Without a connection they just stay new: nobody asked
 * for this, so nobody is told of a failure.
 */
export function markAsSeen(where: CountedNotifications): void {
  if (countNewNotifications(where) > 0 && VoxnikStore().isOnline())
    NotificationService().markAsRead(where).catch(reportDialogFailure);
}

/**
 * Marks an entry's notifications as seen once, when its details open. If the page was loaded at the entry's address,
 * this waits until the notifications have arrived.
 */
export function markEntryAsSeen(scope: Scope, { id: listEntryId, listId }: Entry): void {
  if (!listEntryId) return;
  scope.add(ObservableValue.when(NotificationService().areCountsKnown$, () => markAsSeen({ listId, listEntryId })));
}
