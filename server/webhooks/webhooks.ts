import { roleGrants } from '@/shared/constants/roles';
import { triggerTypes } from '@/shared/constants/webhooks';
import type { Webhook } from '@/shared/records/access';
import type { Context } from '../core/Context';
import { table } from '../core/table';
import { lists } from '../lists/tables';
import { isDeactivated } from '../organizations/isDeactivated';
import { mayInList, roleInWorkspace } from '../sharing/rights';

export interface WebhookRow extends Omit<Webhook, 'url' | 'created_by'> {
  /** Whoever knows the address can write to the receiver, so it is a secret. */
  sealedUrl: string;
  host: string;
  /** Registered by API key or through an outside app. */
  isOfProgram: boolean;
  /** The consent to the outside app that has registered it. */
  grantId: number | null;
}

export const webhooks = table<WebhookRow>('webhooks');

/** Where something happened: in a list, or else in a workspace itself. */
export interface Place {
  listId?: number | null;
  workspaceId?: number | null;
}

/** Whether a webhook's creator, with the rights of this moment, may have it and may read what happened there. */
export function mayHear(c: Context, webhook: WebhookRow, { listId, workspaceId }: Place): boolean {
  const { userId, triggerType } = webhook;
  if (isDeactivated(c, userId)) return false;
  if (webhook.workspaceId && !roleGrants(roleInWorkspace(c, userId, webhook.workspaceId), 'createWebhookForWorkspace'))
    return false;
  if (!listId) {
    if (triggerType === triggerTypes.NEW_NOTIFICATIONS) return true;
    return !!workspaceId && roleGrants(roleInWorkspace(c, userId, workspaceId), 'getWorkspaceActivities');
  }
  const list = lists(c).find(listId);
  if (!list || (webhook.listId && !mayInList(c, userId, list, 'createWebhooksForList'))) return false;
  return mayInList(c, userId, list, triggerType === triggerTypes.NEW_ENTRIES ? 'getListEntries' : 'getListActivities');
}
