import type { Element } from '@/shared/records/element';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createControlEdit } from '../createControlEdit';
import { keepBoth } from './keepBoth';
import { dropTextDraft, keepTextDraft } from './textDrafts';
import { storedTextOf, type TypedText } from './TypedText';

export interface TextOfEntry {
  listEntry$: ReadOnlyObservableValue<Entry>;
  element: Element;
  /** For an entry that is not saved yet: the first save creates it, as does the next start if the page ends before. */
  create?(values: EntryValues): Promise<unknown>;
}

/** An edit on its way from one editor to another, with the stored text that its writer knew of. */
export type UnsavedText = TypedText & { storedText: string };

/**
 * The edit of one text of an entry. Changes from elsewhere leave the working copy alone, and are never written over:
 * a save puts the typed text below them. Every way out but `reset` saves.
 */
export function createTextEdit(
  scope: Scope,
  { listEntry$, element, create }: TextOfEntry,
  onFailure: (error: unknown) => void,
) {
  const { listId, uuid } = listEntry$.getValue();
  const place = { listId, uuid, elementUuid: element.uuid };
  /** What was stored when the edit began, and what the edit has saved. Any other stored text is somebody else's. */
  let knownTexts: string[] = [];
  const merges$ = new ObservableValue(0);

  const stored = () => storedTextOf(listEntry$.getValue(), element);
  const knownText = () => knownTexts.find(text => text === stored().text) ?? knownTexts[0]!;

  const edit = createControlEdit<TypedText>(
    scope,
    {
      read() {
        knownTexts = [stored().text];
        return stored();
      },
      merge(copy) {
        const merged = keepBoth(stored(), copy, knownText());
        if (merged !== copy) merges$.setValue(merges$.getValue() + 1);
        return merged;
      },
      save({ text, textType }) {
        knownTexts.push(stored().text, text);
        const values = { [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: textType };
        return create?.(values) ?? VoxnikStore().dispatch(VoxnikStore().entry(place).update(values));
      },
      onSettled: ({ text }) => dropTextDraft(place, text),
    },
    onFailure,
  );

  function change(changes: Partial<TypedText>) {
    const copy = edit.copy$.getValue();
    if (!copy) return;
    edit.set({ ...copy, ...changes });
    const newEntry = create && listEntry$.getValue();
    keepTextDraft({ ...place, ...copy, ...changes, storedText: knownText(), newEntry });
  }

  return {
    ...edit,
    /** Counts how often a save has put somebody else's text into the copy: the editor must then begin anew. */
    merges$: merges$.readOnly(),
    setText: (text: string) => change({ text }),
    setTextType: (textType: TypedText['textType']) => change({ textType }),

    /** Ends the edit without saving, and gives what was typed, if anything. */
    handOver(): UnsavedText | undefined {
      const copy = edit.copy$.getValue();
      edit.reset();
      return copy && copy.text !== knownText() ? { ...copy, storedText: knownText() } : undefined;
    },

    /** Makes what was typed elsewhere the working copy. */
    takeOver({ storedText, ...typed }: UnsavedText) {
      edit.start();
      knownTexts = [storedText];
      change(typed);
    },
  };
}

export type TextEdit = ReturnType<typeof createTextEdit>;
