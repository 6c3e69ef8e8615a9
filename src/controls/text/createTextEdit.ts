import type { Element } from '@/shared/records/element';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { createDraftedEdit } from './createDraftedEdit';
import { dropTextDraft, keepTextDraft } from './textDrafts';
import { storedTextOf } from '@/shared/text/TypedText';

export interface TextOfEntry {
  listEntry$: ReadOnlyObservableValue<Entry>;
  element: Element;
  /**
   * For an entry that is not saved yet: creates it with the first save. If the page is closed before that, it is
   * created at the next start.
   */
  create?(values: EntryValues): Promise<unknown>;
}

/** The edit of one text of an entry. */
export function createTextEdit(
  scope: Scope,
  { listEntry$, element, create }: TextOfEntry,
  onFailure: (error: unknown) => void,
) {
  const { listId, uuid } = listEntry$.getValue();
  const place = { listId, uuid, elementUuid: element.uuid };
  return createDraftedEdit(
    scope,
    {
      stored: () => storedTextOf(listEntry$.getValue(), element),
      async save(typed, from) {
        const { text, textType } = typed;
        if (create) return create({ [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: textType });
        try {
          return await dispatchAndExplain(VoxnikStore().entry(place).updateText(element, typed, from.text));
        } catch (error) {
          // With the editor gone, a text that the person gives up must not come back at the next start.
          if (scope.isDestroyed && error instanceof DialogClosed) dropTextDraft(place, text);
          throw error;
        }
      },
      keepDraft: draft => keepTextDraft({ ...place, ...draft, newEntry: create && listEntry$.getValue() }),
      dropDraft: text => dropTextDraft(place, text),
    },
    onFailure,
  );
}
