import { findKey } from 'es-toolkit';
import { t } from '@/localization/t';
import { triggerTypes } from '@/shared/constants/webhooks';
import type { Webhook } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { UNKNOWN_PROVIDER, type ListWebhooks, type ProviderGroup } from './createListWebhooks';

function loadCreatorNames(_scope: Scope, webhooks: Webhook[]) {
  const names$ = new ObservableValue(new Map<number, string | undefined>());
  const named = [...new Set(webhooks.map(each => each.created_by))].map(async id => {
    const user = await VoxnikStore()
      .user({ id })
      .load()
      .catch(() => null);
    return [id, user?.displayname] as const;
  });
  void Promise.all(named).then(names => names$.setValue(new Map(names)));
  return { names$ };
}

function getWebhookTitle({ triggerType }: Webhook) {
  const key = findKey(triggerTypes, type => type === triggerType);
  return t('LIST_SETTINGS_DIALOG.WEBHOOKS.TITLE_PROVIDER', { provider: key ? t(`TRIGGER_TYPES.${key}`) : '' });
}

const getWebhookCreatedBy = (user: string | undefined) =>
  user
    ? t('LIST_SETTINGS_DIALOG.WEBHOOKS.CREATED_BY', { user })
    : t('LIST_SETTINGS_DIALOG.WEBHOOKS.CREATED_BY_UNKNOWN');

const canDeleteWebhook = (webhook: Webhook) =>
  webhook.created_by === AuthenticationService().currentUser$.getValue()?.id;

function ProviderDetails({ group, c }: { group: ProviderGroup; c: ListWebhooks }) {
  const names = useController(loadCreatorNames, group.webhooks).names$.getValue();
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.WEBHOOKS.AVAILABLE_WEBHOOKS')}>
          {c.remainingOf(group).map(webhook => (
            <VoxnikUiListRow
              key={webhook.uuid}
              title={getWebhookTitle(webhook)}
              subTitle={
                <>
                  <div class="voxnik-one-line-ellipsis">{webhook.url}</div>
                  {getWebhookCreatedBy(names.get(webhook.created_by))}
                </>
              }
              right={
                canDeleteWebhook(webhook) && (
                  <Button
                    icon="vx vx-delete"
                    label={t('BUTTONS.DELETE')}
                    class="voxnik-color-dangerzone"
                    onClick={() => c.deleteWebhook(webhook).catch(reportDialogFailure)}
                  />
                )
              }
            />
          ))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The webhooks of one provider. Only its creator may delete one. */
export const ProviderDetailsDialog = (group: ProviderGroup, c: ListWebhooks) =>
  createDialog({
    title:
      group.id === UNKNOWN_PROVIDER
        ? 'Other Connectors'
        : t('LIST_SETTINGS_DIALOG.WEBHOOKS.TITLE_PROVIDER', { provider: group.name }),
    body: () => <ProviderDetails group={group} c={c} />,
  });
