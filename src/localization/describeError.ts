import { errorRecordByCode, type ErrorRecord } from '@/shared/constants/errorCodes';
import { hasText, t } from './t';

type Failure = Partial<ErrorRecord> & { error?: Partial<ErrorRecord> };

function recordIn(thrown: unknown): Partial<ErrorRecord> {
  const failure = thrown as Failure | null | undefined;
  return failure?.error ?? failure ?? {};
}

/** An error's own texts come before the general ones for its code. They are translated if the error names their key. */
function wordsOf(thrown: unknown, part: 'name' | 'description'): string | undefined {
  const { [part]: words, [`${part}TranslateId` as const]: ownKey, code, translateValues } = recordIn(thrown);
  const usual = errorRecordByCode(code);
  const key = ownKey ?? (!words || words === usual?.[part] ? usual?.[`${part}TranslateId`] : undefined);
  if (key && hasText(key)) return t(key, translateValues);
  return typeof words === 'string' && words ? words : undefined;
}

/**
 * Why the server has turned a request down, if it says more than the error's code. Wherever a refusal is shown, this
 * comes before all other words.
 */
export const namedReason = (thrown: unknown): string | undefined =>
  recordIn(thrown).descriptionTranslateId?.startsWith('REFUSALS.') ? wordsOf(thrown, 'description') : undefined;

/** Whatever was thrown, in words for the person, or a general apology. */
export const describeError = (thrown: unknown): string =>
  wordsOf(thrown, 'description') ?? t('ERRORS.UNKNOWN_ERROR.DESCRIPTION');

export const nameOfError = (thrown: unknown): string => wordsOf(thrown, 'name') ?? t('ERROR_DIALOG.TITLE');
