/** Inserts a text into the field that has the focus, as if it had been typed. */
export const insertTyped = (text: string): void => void document.execCommand('insertText', false, text);
