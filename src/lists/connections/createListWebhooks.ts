import { groupBy } from 'es-toolkit';
import { t } from '@/localization/t';
import { webhookProviders } from '@/shared/constants/webhooks';
import type { Webhook } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';

export const UNKNOWN_PROVIDER = 'unknown-provider';

export interface ProviderGroup {
  id: string;
  name: string;
  iconClassNames: string;
  webhooks: Webhook[];
}

function groupByProvider(all: Webhook[]): ProviderGroup[] {
  const { [UNKNOWN_PROVIDER]: others, ...known } = groupBy(all, ({ provider }) =>
    provider && Object.hasOwn(webhookProviders, provider) ? provider : UNKNOWN_PROVIDER,
  );
  const groups = Object.entries(known).map(([provider, webhooks]) => ({ ...webhookProviders[provider]!, webhooks }));
  const name = t('LIST_SETTINGS_DIALOG.WEBHOOKS.OTHER_PROVIDERS');
  return others ? [...groups, { id: UNKNOWN_PROVIDER, name, iconClassNames: 'vx vx-link', webhooks: others }] : groups;
}

export type ListWebhooks = ReturnType<typeof createListWebhooks>;

/** A list's webhooks, read once. A deleted one is only left out, so it is back in its place when the server refuses. */
export function createListWebhooks(_scope: Scope, listId: number) {
  const groups$ = new ObservableValue<ProviderGroup[] | null>(null);
  const loadError$ = new ObservableValue<unknown>(null);
  const deleted$ = new ObservableValue<Webhook[]>([]);

  async function load() {
    loadError$.setValue(null);
    try {
      groups$.setValue(groupByProvider(await VoxnikStore().getWebhooksForList(listId)));
    } catch (error) {
      loadError$.setValue(error);
    }
  }

  async function deleteWebhook(webhook: Webhook) {
    await VoxnikConfirmService().confirmDelete({
      title: t('LIST_SETTINGS_DIALOG.WEBHOOKS.DELETE_TITLE'),
      text: t('LIST_SETTINGS_DIALOG.WEBHOOKS.DELETE_TEXT'),
    });
    requireConnection();
    deleted$.setValue([...deleted$.getValue(), webhook]);
    try {
      await VoxnikStore().deleteThirdPartyWebhook(webhook.id);
    } catch (error) {
      deleted$.setValue(deleted$.getValue().filter(each => each !== webhook));
      throw error;
    }
  }

  const remainingOf = (group: ProviderGroup) => group.webhooks.filter(each => !deleted$.getValue().includes(each));

  void load();
  return { groups$, loadError$, load, remainingOf, deleteWebhook };
}
