import { isTextKey, t } from '@/localization/t';
import type { ActionFailedError, ActionFailedEvent } from '@/sdk/core/protocol/events';
import { isError } from '@/shared/constants/errorCodes';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';

function messageOf({ translateId, translateValues, message }: ActionFailedError) {
  return translateId && isTextKey(translateId) ? t(translateId, translateValues) : message;
}

function explanationOf({ error, actionIsAvailableOffline }: ActionFailedEvent) {
  if (!VoxnikStore().isOnline() && !actionIsAvailableOffline)
    return t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE');
  if (!error.serverSideErrorMessage || isError(error, 'UNKNOWN_ERROR')) return undefined;
  if (isError(error, 'FORBIDDEN')) return t('ACTION_FAILED_DIALOG.FORBIDDEN');
  return `${t('ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING')}:\n${error.serverSideErrorMessage}`;
}

/** Says why a change was not saved, and resolves when the person wants it tried again. */
export function ActionFailedDialog(failure: ActionFailedEvent): DialogOpener<true> {
  return VoxnikConfirmService().getConfirmDialog({
    title: t('ACTION_FAILED_DIALOG.HEADING.AN_ERROR_OCCURRED'),
    text: [messageOf(failure.error), explanationOf(failure)].filter(Boolean).join('\n'),
    okButtonText: t('BUTTONS.RETRY'),
  });
}
