import { describedError } from '@/shared/constants/errorCodes';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

function checkedId(id: number, complaint: string): number {
  if (!Number.isFinite(id)) throw describedError('MISSING_PARAMETERS', complaint);
  return id;
}

const ofWebhook = (id: number) => ({ params: { webhookId: checkedId(id, 'Invalid webhookId.') } });

/** Webhooks, and the snippets that embed outside links. */
export function webhookCommands({ rest }: HostContext) {
  return {
    getWebhooksForList: listId =>
      rest('GET webhooks/list/:listAllId', { params: { listAllId: checkedId(listId, 'Invalid listId') } }),
    createThirdPartyWebhook: given =>
      rest('POST webhooks', {
        body: validateParameters(given, {
          provider: { type: 'string' },
          locale: { type: 'string', default: 'en' },
          userId: { type: 'number' },
          listId: { type: 'number' },
          triggerType: { type: 'number' },
          url: { type: 'string' },
        }),
      }),
    getThirdPartyWebhook: id => rest('GET webhooks/:webhookId', ofWebhook(id)),
    deleteThirdPartyWebhook: id => rest('DELETE webhooks/:webhookId', ofWebhook(id)),
    getExternalOembedSnippet(body) {
      if (!Object.hasOwn(body ?? {}, 'url')) throw describedError('MISSING_PARAMETERS', 'Missing resource url.');
      return rest('POST oembed', { body });
    },
  } satisfies Partial<Commands>;
}
