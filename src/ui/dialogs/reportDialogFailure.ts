import { DialogClosed } from './DialogClosed';

/** Filled at the start of the page. */
export const dialogHooks = {
  /** Tells the person that a dialog could not be opened, or could not do what closing it asked for. */
  onFailure: (error: unknown): void => console.error(error),
};

/** The end of a chain that nobody awaits: `dialog.open().then(save).catch(reportDialogFailure)`. A cancel is silent. */
export function reportDialogFailure(error: unknown): void {
  if (!(error instanceof DialogClosed)) dialogHooks.onFailure(error);
}
