import type { ReasonToCloseDialog } from '@/shared/constants/reasonsToCloseDialog';

/** One of the kit's reasons, or a caller's own. */
export type CloseReason = ReasonToCloseDialog | (string & {}) | undefined;

/** What the outcome of a cancelled dialog is rejected with. It is an answer, not a failure. */
export class DialogClosed extends Error {
  override readonly name = 'DialogClosed';
  readonly reason: CloseReason;

  constructor(reason?: CloseReason) {
    super(reason);
    this.reason = reason;
  }
}

/** For a question whose second button does something: Esc only closes it. */
export const choseSecondButton = (closed: unknown) =>
  closed instanceof DialogClosed && closed.reason === 'cancelButtonClicked';
