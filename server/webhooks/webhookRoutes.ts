import { triggerTypes } from '@/shared/constants/webhooks';
import type { Webhook } from '@/shared/records/access';
import type { AllId } from '@/shared/records/base';
import { apiKeyReplaced, passwordReplaced } from '../accounts/users';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { seal, unseal } from '../core/secrets';
import { allId, filledText, nullable, oneOf } from '../core/shapes';
import { requireEntry } from '../entries/presentEntry';
import { resolveGivenAddress } from '../http/fetchGivenAddress';
import { identifyCaller } from '../http/identifyCaller';
import { route, slowRoute } from '../http/route';
import { requireList, requireWorkspace } from '../sharing/rights';
import { type WebhookRow, webhooks } from './webhooks';

const MOST_PER_USER = 100;

/** A webhook names no field, so none can report the changes of one. */
const servedTriggers = Object.values(triggerTypes).filter(type => type !== triggerTypes.ENTRIES_CHANGED_FOR_ELEMENT);

/** An outside app owns only those that it has registered itself. */
const isOwn = (c: UserChange, { userId, grantId }: WebhookRow) =>
  userId === c.user.id && (!c.grantId || c.grantId === grantId);

function webhookAsSeenBy(c: UserChange, webhook: WebhookRow): Webhook {
  const { sealedUrl, host, isOfProgram: _, grantId: __, ...row } = webhook;
  return { ...row, created_by: row.userId, url: (isOwn(c, webhook) && unseal(c, sealedUrl)) || host };
}

function requireOwnWebhook(c: UserChange, id: AllId): WebhookRow {
  const webhook = webhooks(c).get(id);
  if (!isOwn(c, webhook)) throw new Refusal('FORBIDDEN');
  return webhook;
}

type Bounds = Partial<Record<'workspaceId' | 'listId' | 'listEntryId', AllId | null>>;

/** The narrowest that is named counts: a list keeps its webhooks when it moves to another workspace. */
function requireBounds(c: UserChange, { workspaceId, listId, listEntryId }: Bounds) {
  if (listId != null) {
    const { id } = requireList(c, listId, 'createWebhooksForList');
    return { listId: id, listEntryId: listEntryId == null ? null : requireEntry(c, id, listEntryId).id };
  }
  if (listEntryId != null) throw new Refusal('BAD_REQUEST', 'A webhook for an item needs its listId.');
  return workspaceId == null ? {} : { workspaceId: requireWorkspace(c, workspaceId, 'createWebhookForWorkspace').id };
}

export const webhookRoutes = [
  route('GET webhooks/list/:listAllId', c =>
    webhooks(c)
      .all({ listId: c.list.id })
      .map(webhook => webhookAsSeenBy(c, webhook)),
  ),

  slowRoute('POST webhooks', async call => {
    const body = call.body({
      triggerType: oneOf(servedTriggers),
      url: filledText(2048),
      provider: nullable(filledText()),
      locale: nullable(filledText(35)),
      workspaceId: nullable(allId),
      listId: nullable(allId),
      listEntryId: nullable(allId),
    });
    if (body.provider === 'msteams' && body.triggerType === triggerTypes.NEW_NOTIFICATIONS)
      throw new Refusal('BAD_REQUEST', 'REFUSALS.NOT_FOR_TEAMS');
    const { url } = await resolveGivenAddress(call, body.url);
    if (url.protocol !== 'https:' && !call.settings.allowedPrivateHosts.includes(url.hostname))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.WEBHOOK_NEEDS_HTTPS');

    return call.change(c => {
      // Checked again, because the key or token may have been revoked since the request arrived.
      identifyCaller(c, call.http, { acceptsDeadToken: false });
      const userId = c.user.id;
      if (webhooks(c).count({ userId }) >= MOST_PER_USER)
        throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_WEBHOOKS', { count: MOST_PER_USER });
      const webhook = webhooks(c).insert({
        ...requireBounds(c, body),
        userId,
        triggerType: body.triggerType,
        provider: body.provider,
        locale: body.locale ?? 'en',
        sealedUrl: seal(c, url.href),
        host: url.host,
        isOfProgram: c.callerKind !== 'session',
        grantId: c.grantId,
      });
      return webhookAsSeenBy(c, webhook);
    });
  }),

  route('GET webhooks/:webhookId', c => webhookAsSeenBy(c, requireOwnWebhook(c, c.params.webhookId))),

  route('DELETE webhooks/:webhookId', c => {
    const webhook = requireOwnWebhook(c, c.params.webhookId);
    webhooks(c).delete({ id: webhook.id });
    return webhookAsSeenBy(c, webhook);
  }),

  apiKeyReplaced.on((c, { userId }) => void webhooks(c).delete({ userId, isOfProgram: true, grantId: null })),

  // Programs lose their access with the password, and after a reset so does whoever had the account before.
  passwordReplaced.on(
    (c, { userId, resetThrough }) => void webhooks(c).delete(resetThrough ? { userId } : { userId, isOfProgram: true }),
  ),
];
