import { describeError, namedReason, nameOfError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { isError, type ErrorKey, type ErrorRecord } from '@/shared/constants/errorCodes';

const selfExplaining: ErrorKey[] = [
  'NO_PUBLIC_VIEW_FOUND',
  'NOT_ELIGIBLE',
  'BAD_REQUEST',
  'LIST_IS_MIGRATING',
  'LIST_IS_DEPRECATED',
  'DATABASE_IS_MIGRATING',
  'NOT_AVAILABLE_OFFLINE',
  'OAUTH_REQUEST_EXPIRED',
];

interface Situation {
  isOnline: boolean;
  address: string;
}

function textOf(error: unknown, { isOnline, address }: Situation): string {
  const ownReason = namedReason(error);
  if (ownReason) return ownReason;
  if (isError(error, ...selfExplaining, 'TIMESTAMP_INVALID', 'HASH_INVALID')) return describeError(error);
  if (isError(error, 'NOT_FOUND')) {
    return t(isOnline ? 'ERROR_DIALOG.NOTHING_AT_LINK' : 'ERROR_DIALOG.NOT_AVAILABLE_OFFLINE');
  }
  if (isError(error, 'GUEST')) return t('ERROR_DIALOG.SIGN_IN');
  if (isError(error, 'FORBIDDEN')) return t('ERRORS.FORBIDDEN.DESCRIPTION');
  if (!isError(error, 'LIST_IS_UPGRADING')) return t('ERRORS.UNKNOWN_ERROR.DESCRIPTION');
  // This error's description is the short id of the list.
  const isOpened = address.includes(`c/${(error as ErrorRecord).description}`);
  return t(isOpened ? 'ERROR_DIALOG.LIST_IS_UPGRADING' : 'ERROR_DIALOG.REFERENCED_LIST_IS_UPGRADING');
}

/** Only errors that were worded for people show their own words. */
export function wordsForError(error: unknown, situation: Situation): { title: string; text: string } {
  const text = textOf(error, situation);
  const hasName = isError(error, ...selfExplaining, 'FORBIDDEN');
  return { title: hasName ? nameOfError(error) : t('ERROR_DIALOG.TITLE'), text };
}
