import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Notification } from '@/shared/records/activity';
import { NotificationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { isSelected } from './heldNotifications';
import { NotificationRow } from './NotificationRow';

function LoadMoreButton() {
  const [isLoading, setIsLoading] = useState(false);
  async function loadMore() {
    setIsLoading(true);
    await NotificationService().loadMore().catch(reportDialogFailure);
    setIsLoading(false);
  }
  return (
    <Button kind="primary" busy={isLoading} onClick={() => void loadMore()}>
      {t('NOTIFICATIONS.POPUP.LOAD_MORE')}
    </Button>
  );
}

/** The loaded notifications. After a failed load: those from before that fit the filter, and why there are no others. */
export function VoxnikUiNotifications({ onOpen }: { onOpen(notification: Notification): void }) {
  const service = NotificationService();
  if (service.getLoadingStatus()) return <Spinner block label={t('NOTIFICATIONS.POPUP.HEADER')} />;

  const filter = service.getFilter();
  const error = service.getFailure();
  const failure = !!error && <LoadFailure error={error} onRetry={service.reload} />;
  const notifications = service.getNotifications().filter(each => !error || isSelected(each, filter));

  if (failure && notifications.length === 0) return failure;
  const which = `${filter.isRead === false ? 'UNREAD_' : ''}${filter.listId ? 'LIST_' : ''}` as const;
  return (
    <VoxnikUiList look="plain" class="voxnik-ui-notifications">
      {!failure && <OfflineNotice />}
      {notifications.length === 0 ? (
        <ContentPlaceholder icon="vx vx-notifications-o" title={t(`NOTIFICATIONS.POPUP.NO_${which}NOTIFICATIONS`)} />
      ) : (
        <VoxnikUiListSection>
          {notifications.map(each => (
            <NotificationRow key={each.id} notification={each} onOpen={() => onOpen(each)} />
          ))}
        </VoxnikUiListSection>
      )}
      {failure || (service.areThereMoreResults() && <LoadMoreButton />)}
    </VoxnikUiList>
  );
}
