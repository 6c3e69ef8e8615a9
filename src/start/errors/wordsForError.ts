import { describeError } from '@/localization/describeError';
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
  if (isError(error, ...selfExplaining, 'TIMESTAMP_INVALID', 'HASH_INVALID')) return describeError(error);
  if (isError(error, 'NOT_FOUND')) {
    return isOnline ? "We couldn't find anything to display for this link." : 'This resource is not available offline.';
  }
  if (isError(error, 'GUEST')) return 'Please register or log in to view this content.';
  if (isError(error, 'FORBIDDEN')) return t('ERRORS.FORBIDDEN.DESCRIPTION');
  if (!isError(error, 'LIST_IS_UPGRADING')) return t('ERRORS.UNKNOWN_ERROR.DESCRIPTION');
  // This error's description is the short id of the list.
  return address.includes(`c/${(error as ErrorRecord).description}`)
    ? 'We are updating your collection to the newest version of Voxnik. This might take a few minutes.'
    : "This collection references another collection that hasn't yet been updated.\nWe are working on it now! Please wait for the page to reload.";
}

/** Only errors that were worded for people show their own words. */
export function wordsForError(error: unknown, situation: Situation): { title: string; text: string } {
  const text = textOf(error, situation);
  if (!isError(error, ...selfExplaining, 'FORBIDDEN')) return { title: 'Something went wrong', text };
  const { name, nameTranslateId } = error as ErrorRecord;
  return { title: nameTranslateId ? t(nameTranslateId) : name, text };
}
