import { t } from '@/localization/t';
import type { Subscription } from '@/shared/records/activity';
import { isInbox } from '@/shared/todoTags';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createManageSubscriptions } from './createManageSubscriptions';

function subTitleOf({ filter, listEntry }: Subscription): string | undefined {
  if (filter) return `${t('FILTER')}: ${filter.name}`;
  const title = listEntry && (listEntry.displayString || t('LIST_ENTRIES.UNTITLED_ENTRY'));
  return title && `${t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR')}: ${title}`;
}

function SubscriptionRow({ subscription, onEnd }: { subscription: Subscription; onEnd(): void }) {
  const { list } = subscription;
  const row = useFocusHandOver();
  const title = isInbox(list) ? t('INBOX') : list.name;
  const subTitle = subTitleOf(subscription);
  return (
    <VoxnikUiListRow
      ref={row}
      role="group"
      aria-label={subTitle ? `${title}, ${subTitle}` : title}
      left={<VoxnikListIcon list={list} />}
      title={title}
      subTitle={subTitle}
      right={<Button icon="vx vx-close" label={t('BUTTONS.UNSUBSCRIBE')} onClick={onEnd} />}
    />
  );
}

function AllSubscriptions() {
  const c = useController(createManageSubscriptions);
  const subscriptions = c.subscriptions$.getValue();
  const error = c.loadError$.getValue();
  if (!subscriptions) return error ? <LoadFailure error={error} onRetry={c.load} /> : <Spinner block />;
  if (subscriptions.length === 0)
    return <ContentPlaceholder icon="vx vx-subscribe" title={t('NO_SUBSCRIPTIONS_PLACEHOLDER')} />;

  return (
    <VoxnikUiList>
      <OfflineNotice />
      <VoxnikUiListSection>
        {subscriptions.map(subscription => (
          <SubscriptionRow
            key={subscription.id}
            subscription={subscription}
            onEnd={() => void c.deleteSubscription(subscription).catch(reportDialogFailure)}
          />
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

export const ManageSubscriptionsDialog = () =>
  createDialog({
    title: t('MANAGE_SUBSCRIPTIONS'),
    body: () => (
      <DialogContent>
        <AllSubscriptions />
      </DialogContent>
    ),
  });
