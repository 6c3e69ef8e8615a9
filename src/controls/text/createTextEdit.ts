import type { Element } from '@/shared/records/element';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createDraftedEdit } from './createDraftedEdit';
import { dropTextDraft, keepTextDraft } from './textDrafts';
import { storedTextOf } from './TypedText';

export interface TextOfEntry {
  listEntry$: ReadOnlyObservableValue<Entry>;
  element: Element;
  /** For an entry that is not saved yet: the first save creates it, as does the next start if the page ends before. */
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
      save({ text, textType }) {
        const values = { [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: textType };
        return create?.(values) ?? VoxnikStore().dispatch(VoxnikStore().entry(place).update(values));
      },
      keepDraft: draft => keepTextDraft({ ...place, ...draft, newEntry: create && listEntry$.getValue() }),
      dropDraft: text => dropTextDraft(place, text),
    },
    onFailure,
  );
}
