/** Types into the field that has the focus, as the keyboard would. */
export const insertTyped = (text: string): void => void document.execCommand('insertText', false, text);
