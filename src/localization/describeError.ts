import { errorRecordByCode, type ErrorRecord } from '@/shared/constants/errorCodes';
import { hasText, t } from './t';

type Failure = Partial<ErrorRecord> & { error?: Partial<ErrorRecord> };

/** An error's own texts come before the general ones for its code. They are translated if the error names their key. */
function wordsOf(thrown: unknown, part: 'name' | 'description'): string | undefined {
  const failure = thrown as Failure | null | undefined;
  const {
    [part]: words,
    [`${part}TranslateId` as const]: ownKey,
    code,
    translateValues,
  } = failure?.error ?? failure ?? {};
  const usual = errorRecordByCode(code);
  const key = ownKey ?? (!words || words === usual?.[part] ? usual?.[`${part}TranslateId`] : undefined);
  if (key && hasText(key)) return t(key, translateValues);
  return typeof words === 'string' && words ? words : undefined;
}

/** Whatever was thrown, in words for the person, or a general apology. */
export const describeError = (thrown: unknown): string =>
  wordsOf(thrown, 'description') ?? t('ERRORS.UNKNOWN_ERROR.DESCRIPTION');

export const nameOfError = (thrown: unknown): string => wordsOf(thrown, 'name') ?? t('ERROR_DIALOG.TITLE');
