import { textTypes, type TextType } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createControlEdit } from '../createControlEdit';
import { dropTextDraft, keepBoth, keepTextDraft } from './textDrafts';

export interface TypedText {
  text: string;
  textType: TextType;
}

export interface TextOfEntry {
  listEntry$: ReadOnlyObservableValue<Entry>;
  element: Element;
}

/** A text without a type is plain: nobody has said that its "<" begins markup. */
export function storedTextOf(entry: Entry, element: Element): TypedText {
  const type = valueOf(entry, element, 'textType');
  const textType = Object.values(textTypes).find(known => known === type) ?? textTypes.PLAIN;
  return { text: valueOf(entry, element, 'text') ?? '', textType };
}

/**
 * The edit of one text of an entry. Changes from elsewhere leave the working copy alone, and are never written over:
 * a save puts the typed text below them. Every way out but `reset` saves.
 */
export function createTextEdit(
  scope: Scope,
  { listEntry$, element }: TextOfEntry,
  onFailure: (error: unknown) => void,
) {
  const { listId, uuid } = listEntry$.getValue();
  const place = { listId, uuid, elementUuid: element.uuid };
  /** What was stored when the edit began, and what the edit has saved. Any other stored text is somebody else's. */
  let knownTexts: string[] = [];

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
        const text = keepBoth(stored().text, { text: copy.text, storedText: knownText() });
        return text === copy.text ? copy : { ...copy, text };
      },
      save({ text, textType }) {
        knownTexts.push(stored().text, text);
        const values = { [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: textType };
        return VoxnikStore().dispatch(VoxnikStore().entry(place).update(values));
      },
      onSettled: ({ text }) => dropTextDraft(place, text),
    },
    onFailure,
  );

  return {
    ...edit,

    setText(text: string) {
      const copy = edit.copy$.getValue();
      if (!copy) return;
      edit.set({ ...copy, text });
      keepTextDraft({ ...place, ...copy, text, storedText: knownText() });
    },
  };
}

export type TextEdit = ReturnType<typeof createTextEdit>;
