import { VoxnikErrorCodes, type ErrorKey, type ErrorRecord } from '../constants/errorCodes';
import { errorTexts } from '../texts/errorTexts';
import { fillText } from '../texts/fillText';

/** A formula that cannot be saved or computed. `record` is the server's answer, the message what a field shows. */
export class FormulaError extends Error {
  readonly record: ErrorRecord;

  constructor(
    readonly key: Extract<ErrorKey, `FORMULA_${string}`>,
    ...values: (string | number)[]
  ) {
    const record = VoxnikErrorCodes[key];
    const [first, second] = values;
    const translateValues = { first, second };
    super(fillText(errorTexts[`ERRORS.${key}.DESCRIPTION`], translateValues));
    this.record = { ...record, description: this.message, translateValues };
  }
}
