import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createControlEdit } from '../createControlEdit';
import { keepBoth } from '@/shared/text/keepBoth';
import type { TypedText } from '@/shared/text/TypedText';

/** An edit on its way from one editor to another, with the stored text that its writer knew of. */
export type UnsavedText = TypedText & { storedText: string };

/** Where a text is stored. */
export interface TextSource {
  stored(): TypedText;
  save(typed: TypedText): unknown;
  /** Called at each change, since a page that is closed or reloaded gets no time to save. */
  keepDraft(draft: UnsavedText): void;
  dropDraft(text: string): void;
}

/**
 * The edit of a text that others may write too. Changes from elsewhere leave the working copy alone, and are never
 * written over: a save puts the typed text below them. Every way out but `reset` saves.
 */
export function createDraftedEdit(
  scope: Scope,
  { stored, save, keepDraft, dropDraft }: TextSource,
  onFailure: (error: unknown) => void,
) {
  /** What was stored when the edit began, and what the edit has saved. Any other stored text is somebody else's. */
  let knownTexts: string[] = [];
  const merges$ = new ObservableValue(0);

  const knownText = () => knownTexts.find(text => text === stored().text) ?? knownTexts[0]!;

  const edit = createControlEdit<TypedText>(
    scope,
    {
      read() {
        const { text, textType } = stored();
        knownTexts = [text];
        return { text, textType };
      },
      merge(copy) {
        const merged = keepBoth(stored(), copy, knownText());
        if (merged !== copy) merges$.setValue(merges$.getValue() + 1);
        return merged;
      },
      save(typed) {
        knownTexts.push(stored().text, typed.text);
        return save(typed);
      },
      onSettled: ({ text }) => dropDraft(text),
    },
    onFailure,
  );

  function change(changes: Partial<TypedText>) {
    const copy = edit.copy$.getValue();
    if (!copy) return;
    edit.set({ ...copy, ...changes });
    keepDraft({ ...copy, ...changes, storedText: knownText() });
  }

  function hasUnsavedText() {
    const copy = edit.copy$.getValue();
    return copy !== null && copy.text !== knownText();
  }

  return {
    ...edit,
    hasUnsavedText,
    /** Counts how often a save has put somebody else's text into the copy: the editor must then begin anew. */
    merges$: merges$.readOnly(),
    setText: (text: string) => change({ text }),
    setTextType: (textType: TypedText['textType']) => change({ textType }),

    /** Ends the edit without saving, and gives what was typed, if anything. */
    handOver(): UnsavedText | undefined {
      const unsaved = hasUnsavedText() ? { ...edit.copy$.getValue()!, storedText: knownText() } : undefined;
      edit.reset();
      return unsaved;
    },

    /** Makes what was typed elsewhere the working copy. */
    takeOver({ storedText, ...typed }: UnsavedText) {
      edit.start();
      knownTexts = [storedText];
      change(typed);
    },
  };
}

export type DraftedEdit = ReturnType<typeof createDraftedEdit>;
