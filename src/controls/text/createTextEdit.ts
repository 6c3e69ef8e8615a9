import { textTypes, type TextType } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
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
  /** Null while the text is only read. */
  const copy$ = new ObservableValue<TypedText | null>(null);
  let savedText: string | undefined;
  /** What was stored when the edit began, and what the edit has saved. Any other stored text is somebody else's. */
  let knownTexts: string[] = [];

  const stored = () => storedTextOf(listEntry$.getValue(), element).text;
  const knownText = () => knownTexts.find(text => text === stored()) ?? knownTexts[0]!;

  /** False when the save failed. */
  async function update(): Promise<boolean> {
    const copy = copy$.getValue();
    if (!copy) return true;
    const lastSaved = savedText;
    try {
      if (copy.text !== savedText) {
        const text = keepBoth(stored(), { text: copy.text, storedText: knownText() });
        if (text !== copy.text) copy$.setValue({ ...copy, text });
        knownTexts.push(stored(), text);
        savedText = text;
        const values = { [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: copy.textType };
        await VoxnikStore().dispatch(VoxnikStore().entry(place).update(values));
      }
      dropTextDraft(place, copy.text);
      return true;
    } catch (error) {
      savedText = lastSaved;
      onFailure(error);
      return false;
    }
  }
  scope.add(() => void update());

  return {
    copy$: copy$.readOnly(),
    update,

    start(copy: TypedText) {
      if (copy$.getValue()) return;
      savedText = copy.text;
      knownTexts = [stored()];
      copy$.setValue(copy);
    },

    setText(text: string) {
      const copy = copy$.getValue();
      if (!copy) return;
      copy$.setValue({ ...copy, text });
      keepTextDraft({ ...place, ...copy, text, storedText: knownText() });
    },

    /** The editor stays until the entry shows the new text, and stays for good when the save fails. */
    async accept() {
      const saving = update();
      const copy = copy$.getValue();
      if ((await saving) && copy$.getValue() === copy) copy$.setValue(null);
    },

    reset() {
      const copy = copy$.getValue();
      if (copy) dropTextDraft(place, copy.text);
      copy$.setValue(null);
    },
  };
}

export type TextEdit = ReturnType<typeof createTextEdit>;
