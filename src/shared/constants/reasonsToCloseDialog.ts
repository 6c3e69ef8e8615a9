/**
 * Names the reasons for which a dialog closes, each with a value equal to its key.
 */
export const reasonsToCloseDialog = {
  backButtonClicked: 'backButtonClicked',
  cancelButtonClicked: 'cancelButtonClicked',
  clickOutside: 'clickOutside',
  escKeyPress: 'escKeyPress',
  inlineContainerDestroyed: 'inlineContainerDestroyed',
  replacedDetailsDialogs: 'replacedDetailsDialogs',
  stateChange: 'stateChange',
  submitButtonClicked: 'submitButtonClicked',
  submitShortcut: 'submitShortcut',
  toggleButtonClicked: 'toggleButtonClicked',
  toggleButtonDestroyed: 'toggleButtonDestroyed',
  wizardHasBeenSubmitted: 'wizardHasBeenSubmitted',
} as const;

/**
 * Made from the keys, so it fits the values only as long as both are spelled alike.
 */
export type ReasonToCloseDialog = keyof typeof reasonsToCloseDialog;
