import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { saveTitle } from '@/controls/text/saveTitle';
import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import type { EntryInList } from '../EntryInterfaces';

/** One edit of a card's title. A card that leaves the screen in the middle of it still saves what was typed. */
export function createTitleEdit(scope: Scope, owner: { readonly current: EntryInList & { onEnd(): void } }) {
  const { list, listEntry } = owner.current;
  let savedText = listEntry.displayString.trim();
  const text$ = new ObservableValue(savedText);
  const place = { listId: listEntry.listId, uuid: listEntry.uuid };
  scope.add(text$.onChange(text => keepTextDraft({ ...place, text, storedText: savedText })));

  async function save(): Promise<boolean> {
    const [text, lastSaved] = [text$.getValue(), savedText];
    savedText = text;
    try {
      if (text !== lastSaved) await saveTitle(owner.current.listEntry, text, lastSaved);
      dropTextDraft(place, text);
      return true;
    } catch (error) {
      savedText = lastSaved;
      reportDialogFailure(error);
      return false;
    }
  }

  eventBus.emit('voxnik-badge-edit-status-changed', { isEdit: true, listEntry, list });
  scope.add(() => {
    eventBus.emit('voxnik-badge-edit-status-changed', { isEdit: false, listEntry, list });
    void save();
  });

  return {
    text$,

    /** False when the save failed, and the edit therefore goes on. */
    async end(): Promise<boolean> {
      const isSaved = await save();
      if (isSaved && !scope.isDestroyed) owner.current.onEnd();
      return isSaved;
    },

    cancel() {
      savedText = text$.getValue();
      dropTextDraft(place);
      owner.current.onEnd();
    },
  };
}

export type TitleEdit = ReturnType<typeof createTitleEdit>;
