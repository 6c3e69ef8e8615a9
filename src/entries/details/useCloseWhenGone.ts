import { useEffect, useState } from 'preact/hooks';
import { takeCommentDraft } from '@/activity/feed/commentDrafts';
import { isOwn } from '@/activity/feed/comments';
import { takeReplyDrafts } from '@/activity/feed/createReplyDraft';
import { takeKeptInputs } from '@/controls/text/textDrafts';
import { t } from '@/localization/t';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikConfirmService } from '@/shell/services';
import type { DialogContainer } from '@/ui/dialogs/DialogContainer';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { findDialogContainer, openDialogContainers$, topDialogContainer } from '@/ui/dialogs/openDialogContainers';
import { deletedEntryOf } from '../deletedEntryOf';

const editors = '.voxnik-entry-details-dialog :is(textarea, input, [contenteditable])';

/** Whether the person writes in the details, or in a dialog that was opened from them. */
function isInUse(details: DialogHandle, container: DialogContainer): boolean {
  const isCovered =
    (topDialogContainer() ?? container) !== container || container.pages.at(-1)?.handle.id !== details.id;
  return isCovered || !!document.activeElement?.matches(editors);
}

/** A comment, reply or subtask that was not sent yet can no longer be saved, so the person gets it to copy. */
function giveBackTexts({ listId, uuid }: Entry) {
  const comment = takeCommentDraft({ listId, listEntryUuid: uuid });
  const typed = [comment, ...takeReplyDrafts(uuid), ...takeKeptInputs(`subtask-${uuid}`)].filter(Boolean);
  if (typed.length === 0) return;
  const text = [t('ACTION_FAILED_DIALOG.NOT_SAVED'), ...typed].join('\n\n');
  void VoxnikConfirmService().alert({ title: t('REFUSALS.ENTRY_WAS_DELETED'), text });
}

/**
 * Closes the details of an entry that was deleted for good or moved to another list. An edit in progress is finished
 * first.
 */
export function useCloseWhenGone(dialog: DialogHandle, entry: Entry) {
  const [deletion, setDeletion] = useState<{ isByOther: boolean }>();
  useEffect(
    () =>
      eventBus.on('voxnik-activities-added', activities => {
        const found = activities.find(activity => deletedEntryOf(activity).some(({ uuid }) => uuid === entry.uuid));
        // The next synchronization tells of it again. Then the person may still be writing.
        if (found) setDeletion(known => known ?? { isByOther: !isOwn(found) });
      }),
    [entry.uuid],
  );
  useEffect(() => (deletion?.isByOther ? () => giveBackTexts(entry) : undefined), [deletion]);

  const isGone = !!deletion || !!entry.movedTo;
  useEffect(() => {
    const container = isGone && findDialogContainer(dialog.containerKey);
    if (!container) return;
    const closeUnlessInUse = () => void (isInUse(dialog, container) || dialog.cancel('entryIsGone'));
    const stopListening = listen(document, 'focusout', closeUnlessInUse);
    const stopFollowing = ObservableValue.stream([openDialogContainers$, container.stack$], closeUnlessInUse);
    return () => {
      stopListening();
      stopFollowing();
    };
  }, [isGone]);
}
