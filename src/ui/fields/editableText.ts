/** The text of an editable element as its reader sees it, with its line breaks and without blanks at its ends. */
export const editableText = (element: HTMLElement) =>
  // `innerText` lays the whole page out, even for an element without content.
  element.hasChildNodes() ? element.innerText.trim() : '';
