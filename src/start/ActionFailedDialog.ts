import { groupBy, mapValues, uniq } from 'es-toolkit';
import { describeError, namedReason } from '@/localization/describeError';
import { isTextKey, t } from '@/localization/t';
import type { ActionFailedError, ActionFailedEvent } from '@/sdk/core/protocol/events';
import { isError } from '@/shared/constants/errorCodes';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';

/** The data layer does not know the language. For most lists it therefore names the entries by a text key. */
const inWords = (value: string | number | undefined) =>
  typeof value === 'string' && value.startsWith('LIST_ENTRIES.DEFAULT_ENTRY_NAME_') && isTextKey(value)
    ? t(value)
    : value;

function messageOf({ translateId, translateValues = {}, message }: ActionFailedError) {
  // What the data layer names for changes without words of their own.
  if (translateId === 'TABLE_VIEW.ERRORS.UNKNOWN_ERROR') return t('ACTION_FAILED_DIALOG.NOT_SAVED');
  return translateId && isTextKey(translateId) ? t(translateId, mapValues(translateValues, inWords)) : message;
}

function explanationOf({ error, listName, isListLost }: ActionFailedEvent) {
  const ownReason = namedReason(error.serverSideError);
  // A value that names a lost field or label is refused as a bad request.
  if (error.isAfterRestore && !ownReason && isError(error, 'NOT_FOUND', 'BAD_REQUEST'))
    return t('ACTION_FAILED_DIALOG.LOST_WITH_BACKUP');
  if (isListLost) return t('LISTS.TOASTS.NO_LONGER_AVAILABLE', { name: listName });
  if (ownReason) return ownReason;
  if (!error.serverSideErrorMessage || isError(error, 'UNKNOWN_ERROR')) return undefined;
  if (isError(error, 'FORBIDDEN', 'MISSING_PERMISSIONS')) return t('ACTION_FAILED_DIALOG.FORBIDDEN');
  const reason = describeError({ description: error.serverSideErrorMessage, ...error.serverSideError });
  return `${t('ACTION_FAILED_DIALOG.SERVER_ERROR_HEADING')}:\n${reason}`;
}

/** An action's own words guess at causes and advise a reload, which misleads where only the connection is missing. */
function textOf(failure: ActionFailedEvent) {
  if (failure.isOutcomeUnknown) return t('ACTION_FAILED_DIALOG.OUTCOME_UNKNOWN');
  if (!VoxnikStore().isOnline() && !failure.actionIsAvailableOffline)
    return t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE');
  const { listName, isListLost, error, alike } = failure;
  if (alike) return textOfMany([failure, ...alike]);
  const [message, entry] = [messageOf(error), error.translateValues?.displayString];
  const isNamed = message?.includes(String(entry));
  return [!isListLost && listName, !isNamed && entry, message, explanationOf(failure)].filter(Boolean).join('\n');
}

/** The reasons, and then for each list what was not saved there. */
function textOfMany(failures: ActionFailedEvent[]) {
  const lists = Object.values(groupBy(failures, ({ listName }) => `in ${listName}`)).map(ofList => {
    const [{ listName: list }] = ofList as [ActionFailedEvent];
    return [list && t('ACTION_FAILED_DIALOG.NOT_SAVED_IN_LIST', { list }), ...ofList.map(lineOf)];
  });
  const paragraphs = [uniq(failures.map(explanationOf)), ...lists];
  return paragraphs.map(lines => lines.filter(Boolean).join('\n')).join('\n\n');
}

/** A task's title with the value that it lacks, or else the whole sentence. */
function lineOf({ error }: ActionFailedEvent) {
  const { displayString, value } = error.translateValues ?? {};
  return displayString ? [displayString, value].filter(Boolean).join(': ') : messageOf(error);
}

/** Says why a change was not saved, or not known to be, and resolves when the person wants it tried again. */
export function ActionFailedDialog(failure: ActionFailedEvent): DialogOpener<true> {
  const { actionIsAvailableOffline, isOutcomeUnknown } = failure;
  return VoxnikConfirmService().getConfirmDialog({
    title: t(`ACTION_FAILED_DIALOG.HEADING.${isOutcomeUnknown ? 'CONNECTION_LOST' : 'AN_ERROR_OCCURRED'}`),
    text: textOf(failure),
    okButtonText: t('BUTTONS.RETRY'),
    // A change from the queue exists nowhere else, so Esc must not discard it. Nor does it end the wait for an outcome.
    ignoresEsc: actionIsAvailableOffline || isOutcomeUnknown,
  });
}
