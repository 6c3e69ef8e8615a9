/** The text of an editable element as its reader sees it, with its line breaks. */
export const untrimmedText = (element: HTMLElement) =>
  // `innerText` lays the whole page out, even for an element without content.
  element.hasChildNodes() ? element.innerText : '';

/** The same without blanks at its ends. */
export const editableText = (element: HTMLElement) => untrimmedText(element).trim();
