import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '../buttons/Button';
import { ContentPlaceholder } from './ContentPlaceholder';

/** Stands where a list could not be loaded, so that nobody takes it for an empty one. */
export function LoadFailure({ error, onRetry }: { error: unknown; onRetry(): unknown }) {
  const isOnline = useIsOnline();
  return (
    <ContentPlaceholder
      icon={isOnline ? 'vx vx-warning' : 'vx vx-offline'}
      title={isOnline ? describeError(error) : t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}
    >
      <Button kind="quiet" onClick={() => void onRetry()}>
        {t('BUTTONS.RETRY')}
      </Button>
    </ContentPlaceholder>
  );
}
