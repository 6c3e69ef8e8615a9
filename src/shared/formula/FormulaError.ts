import { VoxnikErrorCodes, type ErrorKey, type ErrorRecord } from '../constants/errorCodes';

/** A formula that cannot be saved or computed. `record` is the server's answer, the message what a field shows. */
export class FormulaError extends Error {
  readonly record: ErrorRecord;

  constructor(
    readonly key: Extract<ErrorKey, `FORMULA_${string}`>,
    ...values: (string | number)[]
  ) {
    const record = VoxnikErrorCodes[key];
    super(record.description.replace(/\$(\d)/g, (_, place) => String(values[place - 1])));
    this.record = { ...record, description: this.message };
  }
}
