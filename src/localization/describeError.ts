import type { ErrorRecord } from '@/shared/constants/errorCodes';
import { isTextKey, t } from './t';

/** Whatever was thrown, in words for the person: an error record's description, or a general apology. */
export function describeError(thrown: unknown): string {
  const outer = thrown as (Partial<ErrorRecord> & { error?: Partial<ErrorRecord> }) | null | undefined;
  const { descriptionTranslateId: key, description } = outer?.error ?? outer ?? {};
  if (key && isTextKey(key)) return t(key);
  return (typeof description === 'string' && description) || t('ERRORS.UNKNOWN_ERROR.DESCRIPTION');
}
