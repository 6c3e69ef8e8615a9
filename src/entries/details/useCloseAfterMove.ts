import { useEffect } from 'preact/hooks';
import type { Entry } from '@/shared/records/entry';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';

/** The entry is in another list now. Whoever is writing may finish first: the text follows the entry. */
export function useCloseAfterMove(dialog: DialogHandle, { movedTo }: Entry) {
  const hasMoved = !!movedTo;
  useEffect(() => {
    if (!hasMoved) return;
    const close = () => void dialog.cancel();
    const editor = document.querySelector('.voxnik-entry-details-dialog :is(textarea, input, [contenteditable]):focus');
    if (!editor) return close();
    editor.addEventListener('blur', close);
    return () => editor.removeEventListener('blur', close);
  }, [hasMoved]);
}
