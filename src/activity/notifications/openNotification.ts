import { WorkspaceDialog } from '@/lists/listDialogs';
import { goToEntryState, goToListState } from '@/platform/url/routeTargets';
import { notificationTypes } from '@/shared/constants/notifications';
import type { Notification } from '@/shared/records/activity';
import { WorkspacesAndListsLiveCache } from '@/shell/services';

/** Leads to the task that a notification is about, else to its list, else to its folder. */
export async function openNotification(notification: Notification): Promise<unknown> {
  const { notificationType, listEntryShortId: entryShortId, listShortId, workspaceShortId: shortId } = notification;
  if (!Object.values(notificationTypes).includes(notificationType)) return;
  if (listShortId) return entryShortId ? goToEntryState({ listShortId, entryShortId }) : goToListState({ listShortId });
  const workspace = shortId && (await WorkspacesAndListsLiveCache().getWorkspace({ shortId }));
  return workspace && WorkspaceDialog({ workspace }).open({ useAsMaster: true });
}
