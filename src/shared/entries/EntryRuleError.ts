/** A write that the rules refuse. `reason` is the name of the error that the server answers with. */
export class EntryRuleError extends Error {
  constructor(
    readonly reason: 'BAD_REQUEST' | 'NOT_FOUND' | 'DEPENDENCIES_CYCLE',
    message: string,
  ) {
    super(message);
  }
}
