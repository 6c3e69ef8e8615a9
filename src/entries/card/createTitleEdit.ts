import { newestOnly } from '@/shared/newestOnly';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { saveTitle } from '@/controls/text/saveTitle';
import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import { CardSources } from './CardSources';
import { onceNobodyTypes } from './onceNobodyTypes';

interface TitledCard {
  listEntry: Entry;
  isOpen(): boolean;
  open(): void;
  close(): void;
  /** The card has left the screen in the middle of the edit. */
  onGone(saved: Promise<boolean>): void;
  onSaved(): void;
}

export type TitleEdit = ReturnType<typeof createTitleEdit>;

/**
 * The title of a card, from the beginning of an edit until all that was typed is saved. The field closes at once, and
 * whoever opens it again before the save is answered goes on from the same text. A card that leaves the screen in the
 * middle of an edit still saves what was typed.
 */
export function createTitleEdit(scope: Scope, card: TitledCard) {
  let { listEntry } = card;
  const place = { listId: listEntry.listId, uuid: listEntry.uuid };
  /** Ends with the last save, which may be after the card has gone. */
  const lifetime = new Scope();
  const source = CardSources().ofList(place.listId);
  lifetime.add(source.followEntry(place.uuid, entry => (listEntry = entry)));

  /** The person's own text, as it is stored. Words that set labels are missing there. */
  let storedText = listEntry.displayString.trim();
  /** The typed text from which it was made. */
  let savedText = storedText;
  /** What is stored, or on its way there. */
  let sentText = storedText;
  const text$ = new ObservableValue(storedText);
  lifetime.add(text$.onChange(text => keepTextDraft({ ...place, text, storedText })));

  const begin = newestOnly();
  let saves = Promise.resolve(true);

  function finish() {
    begin();
    lifetime.destroy();
    card.onSaved();
  }

  /** One save waits for the other, and so builds on what that has stored. */
  async function save(text: string, earlier: Promise<unknown>): Promise<boolean> {
    await earlier;
    try {
      if (text !== savedText) storedText = await saveTitle(listEntry, text, storedText);
      savedText = text;
      dropTextDraft(place, text);
      return true;
    } catch (error) {
      reportDialogFailure(error);
      // With the card gone, a text that the person gives up must not come back at the next start.
      if (scope.isDestroyed && error instanceof DialogClosed) dropTextDraft(place, text);
      return false;
    }
  }

  /** False when the save failed. */
  function end(): Promise<boolean> {
    if (!card.isOpen()) return saves;
    card.close();
    const isNewest = begin();
    sentText = text$.getValue();
    saves = save(sentText, saves);
    void saves.then(isSaved => {
      if (!isNewest()) return;
      sentText = storedText;
      if (card.isOpen()) return;
      if (isSaved || scope.isDestroyed) return finish();
      scope.add(finish);
      onceNobodyTypes(scope, () => isNewest() && card.open());
    });
    return saves;
  }
  lifetime.add(
    scope.add(() => {
      if (card.isOpen()) card.onGone(end());
    }),
  );

  return {
    text$,
    end,

    cancel() {
      card.close();
      text$.setValue(sentText);
      if (sentText !== storedText) return;
      dropTextDraft(place);
      finish();
    },
  };
}
