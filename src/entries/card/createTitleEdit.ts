import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { renameListEntry } from '../entryActions';
import type { EntryInList } from '../EntryInterfaces';

/** One edit of a card's title. A card that leaves the screen in the middle of it still saves what was typed. */
export function createTitleEdit(scope: Scope, owner: { readonly current: EntryInList & { onEnd(): void } }) {
  const { list, listEntry } = owner.current;
  let savedText = listEntry.displayString.trim();
  const text$ = new ObservableValue(savedText);

  async function save(): Promise<boolean> {
    const [text, lastSaved] = [text$.getValue(), savedText];
    if (text === lastSaved) return true;
    savedText = text;
    try {
      await renameListEntry(owner.current.listEntry, text);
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
      owner.current.onEnd();
    },
  };
}

export type TitleEdit = ReturnType<typeof createTitleEdit>;
