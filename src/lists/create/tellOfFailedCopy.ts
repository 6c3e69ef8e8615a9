import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import type { TextKey } from '@/shared/texts/TextKey';
import { ToastService } from '@/shell/services';

/**
 * For a copy that the server was asked to make. Only a refusal says that there will be none: if the answer was lost, the
 * server may still finish it.
 */
export function tellOfFailedCopy(error: unknown, message: TextKey): void {
  console.warn(error);
  // A request that was cut off together with the connection has the code for "offline".
  const isRefused = typeof Object(error).code === 'string' && !isError(error, 'NOT_AVAILABLE_OFFLINE');
  ToastService().create(
    isRefused
      ? { type: 'error', message: t(message), showOkayButton: true }
      : { message: t('ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN'), timeout: 8000 },
  );
}
