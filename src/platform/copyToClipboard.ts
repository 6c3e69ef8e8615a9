import { globals } from '@/shell/globals';

/** Resolves only when the text really is in the clipboard. */
export async function copyToClipboard(text: string): Promise<void> {
  if (!text) throw new Error('The text to copy was empty');
  // The interface is missing on plain http.
  if (!globals.isMobileApp && navigator.clipboard) return navigator.clipboard.writeText(text);

  const focused = document.activeElement;
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true });
  field.style.cssText = 'position:fixed;top:0;left:0;width:2em;height:2em;opacity:0';
  // Outside a modal dialog nothing can be selected.
  (focused?.closest('dialog, [role=dialog]') ?? document.body).append(field);
  try {
    field.select();
    if (!document.execCommand('copy')) throw new Error('Copy to clipboard failed');
  } finally {
    field.remove();
    if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  }
}
