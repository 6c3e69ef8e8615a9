import { isEqual } from 'es-toolkit';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createControlEdit } from '../createControlEdit';
import { keepBoth } from '@/shared/text/keepBoth';
import type { TypedText } from '@/shared/text/TypedText';

/** An unfinished edit that is passed to another editor. `storedText` is the stored text on which it is based. */
export type UnsavedText = TypedText & { storedText: string };

/** Where a text is stored. */
export interface TextSource {
  stored(): TypedText;
  save(typed: TypedText): unknown;
  /** Called at each change, because a page that is closed or reloaded has no time to save. */
  keepDraft(draft: UnsavedText): void;
  dropDraft(text: string): void;
  /** Stands between somebody else's text and the typed one. */
  gap?: string;
}

/**
 * The edit of a text that others may change at the same time. Their changes do not touch the text that is being typed,
 * and are not overwritten either: a save puts the typed text below theirs. However the edit ends, it is saved. Only
 * `reset` drops it.
 */
export function createDraftedEdit(
  scope: Scope,
  { stored, save, keepDraft, dropDraft, gap }: TextSource,
  onFailure: (error: unknown) => void,
) {
  /**
   * The stored text when the edit began, and all that this edit has saved. If another text is stored, somebody else has
   * changed it.
   */
  let knownTexts: string[] = [];
  const merges$ = new ObservableValue(0);
  const countMerge = () => merges$.setValue(merges$.getValue() + 1);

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
        const merged = keepBoth(stored(), copy, knownText(), gap);
        if (merged !== copy) countMerge();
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
    /** Grows whenever somebody else's text has come into the copy. The editor must then be mounted anew to show it. */
    merges$: merges$.readOnly(),
    setText: (text: string) => change({ text }),
    setTextType: (textType: TypedText['textType']) => change({ textType }),

    /** Takes over what others have stored, unless something that was typed is not saved. */
    refresh() {
      const { text, textType } = stored();
      if (!isEqual(edit.copy$.getValue(), { text, textType }) && edit.refresh()) countMerge();
    },

    /** Ends the edit without saving. Returns the unsaved text, if there is one, for another editor. */
    handOver(): UnsavedText | undefined {
      const unsaved = hasUnsavedText() ? { ...edit.copy$.getValue()!, storedText: knownText() } : undefined;
      edit.reset();
      return unsaved;
    },

    /** Continues an edit that was begun in another editor. */
    takeOver({ storedText, ...typed }: UnsavedText) {
      edit.start();
      knownTexts = [storedText];
      change(typed);
    },
  };
}

export type DraftedEdit = ReturnType<typeof createDraftedEdit>;
