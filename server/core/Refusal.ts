import { describedError, type ErrorKey, type ErrorRecord, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { EntryRuleError } from '@/shared/entries/EntryRuleError';
import { FormulaError } from '@/shared/formula/FormulaError';
import { TextTooLong } from '@/shared/text/textLimits';
import { ValidationError } from '@/shared/validateParameters';

/** A request that is turned down. Whatever it had changed until then is undone. */
export class Refusal extends Error {
  readonly record: ErrorRecord;

  /** `description` is shown to the person, in place of the general one. */
  constructor(
    readonly key: ErrorKey,
    description: string = VoxnikErrorCodes[key].description,
  ) {
    super(description);
    const general = VoxnikErrorCodes[key];
    this.record = description === general.description ? general : describedError(key, description);
  }
}

/** The shared rules turn a request down with errors of their own. Undefined for a fault of the server. */
export function asRefusal(error: unknown): Refusal | undefined {
  if (error instanceof EntryRuleError) return new Refusal(error.reason, error.message);
  if (error instanceof FormulaError) return new Refusal(error.key, error.message);
  if (error instanceof TextTooLong) return new Refusal('TEXT_TOO_LONG', error.message);
  if (error instanceof ValidationError) return new Refusal('BAD_REQUEST', error.problems.join(', '));
  return error instanceof Refusal ? error : undefined;
}
