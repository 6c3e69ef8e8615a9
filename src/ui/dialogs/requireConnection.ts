import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import { VoxnikStore } from '@/shell/services';

/** For work that the server must do at once: without a connection it fails in words that say so. */
export function requireConnection(): void {
  if (VoxnikStore().isOnline()) return;
  throw describedError('NOT_AVAILABLE_OFFLINE', t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE'));
}
