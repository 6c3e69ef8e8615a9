import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { NotificationService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { countNewNotifications, type CountedNotifications } from '@/ui/notifications/countNewNotifications';

/** For a screen that has shown what the notifications are about. Nobody asked for it, so offline they just stay new. */
export function markAsSeen(where: CountedNotifications): void {
  if (countNewNotifications(where) > 0 && VoxnikStore().isOnline())
    NotificationService().markAsRead(where).catch(reportDialogFailure);
}

/** Once, as an entry's details open. A page that starts at the entry's address has to wait for the counts. */
export function markEntryAsSeen(scope: Scope, { id: listEntryId, listId }: Entry): void {
  if (!listEntryId) return;
  scope.add(ObservableValue.when(NotificationService().areCountsKnown$, () => markAsSeen({ listId, listEntryId })));
}
