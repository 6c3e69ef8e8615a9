import { type ErrorKey, type ErrorRecord, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { refusalInWords } from '@/shared/constants/refusalInWords';
import { EntryRuleError } from '@/shared/entries/EntryRuleError';
import { FormulaError } from '@/shared/formula/FormulaError';
import { LimitExceeded } from '@/shared/LimitExceeded';
import type { TextValues } from '@/shared/texts/fillText';
import { ValidationError } from '@/shared/validateParameters';

/** A request that is turned down. Whatever it had changed until then is undone. */
export class Refusal extends Error {
  readonly record: ErrorRecord;

  /** `words` take the place of the general ones: a key of `refusalTexts` for people, a sentence for programs. */
  constructor(
    readonly key: ErrorKey,
    readonly words?: string,
    readonly values?: TextValues,
  ) {
    const record = words === undefined ? VoxnikErrorCodes[key] : refusalInWords(key, words, values);
    super(record.description);
    this.record = record;
  }
}

/** The shared rules turn a request down with errors of their own. Undefined for a fault of the server. */
export function asRefusal(error: unknown): Refusal | undefined {
  if (error instanceof EntryRuleError) return new Refusal(error.reason, error.message);
  if (error instanceof FormulaError || error instanceof LimitExceeded) {
    const { descriptionTranslateId, translateValues } = error.record;
    return new Refusal(error.key, descriptionTranslateId, translateValues);
  }
  if (error instanceof ValidationError) return new Refusal('BAD_REQUEST', error.problems.join(', '));
  return error instanceof Refusal ? error : undefined;
}
