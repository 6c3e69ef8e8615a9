import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import { VoxnikConfirmService } from '@/shell/services';
import { hasTextDrafts } from './hasTextDrafts';

/**
 * Runs a change of session. If it would drop unsent changes or texts that were begun, the person is asked first. When
 * they say no, the call fails.
 */
export async function withConsent<Result>(
  change: (consent: { discardUnsentChanges: boolean; hasTextDrafts?: boolean }) => Promise<Result>,
): Promise<Result> {
  try {
    return await change({ discardUnsentChanges: false, hasTextDrafts: hasTextDrafts() });
  } catch (error) {
    if (!isError(error, 'UNSENT_CHANGES')) throw error;
    await VoxnikConfirmService()
      .confirmDelete({
        title: t('AUTHENTICATION_DIALOGS.UNSENT_CHANGES'),
        text: t('AUTHENTICATION_DIALOGS.UNSENT_CHANGES_MESSAGE'),
        okButtonText: t('BUTTONS.DISCARD'),
      })
      .catch(() => Promise.reject(error));
    return change({ discardUnsentChanges: true });
  }
}
