import { useEffect, useState } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { deletedEntryOf } from '../deletedEntryOf';

/**
 * Closes the details of an entry that was deleted for good or moved to another list. An edit in progress is finished
 * first.
 */
export function useCloseWhenGone(dialog: DialogHandle, { uuid, movedTo }: Entry) {
  const [isDeleted, setDeleted] = useState(false);
  useEffect(
    () =>
      eventBus.on('voxnik-activities-added', activities => {
        if (activities.flatMap(deletedEntryOf).some(deleted => deleted.uuid === uuid)) setDeleted(true);
      }),
    [uuid],
  );

  const isGone = isDeleted || !!movedTo;
  useEffect(() => {
    if (!isGone) return;
    const close = () => void dialog.cancel('entryIsGone');
    const editor = document.querySelector('.voxnik-entry-details-dialog :is(textarea, input, [contenteditable]):focus');
    if (!editor) return close();
    editor.addEventListener('blur', close);
    return () => editor.removeEventListener('blur', close);
  }, [isGone]);
}
