let dialogs = 0;

/** Tells the examples apart on their back buttons. */
export const nextDialogNumber = () => ++dialogs;
