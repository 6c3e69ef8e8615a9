import { isEqual } from 'es-toolkit';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createControlEdit } from '../createControlEdit';
import { comparableHtml } from '@/shared/text/comparableHtml';
import type { TypedText } from '@/shared/text/TypedText';

/** An unfinished edit that is passed to another editor. `storedText` is the stored text on which it is based. */
export type UnsavedText = TypedText & { storedText: string };

/** Where a text is stored. */
export interface TextSource {
  stored(): TypedText;
  /** Applies the changes since `from` to what is stored by then. */
  save(typed: TypedText, from: TypedText): unknown;
  /** Called at each change, because a page that is closed or reloaded has no time to save. */
  keepDraft(draft: UnsavedText): void;
  /** Without a text, whatever the draft holds. */
  dropDraft(text?: string): void;
}

const blockTag = /<\/?(?:br|p|div|[ou]l|li|h\d|pre|blockquote|table|t\w+)\b[^<>]*>/;

/** Whether the last line of `typed` that holds text still stands in the stored text as it was, with others below it. */
function hasLinesBelow(stored: TypedText, typed: TypedText): boolean {
  const [theirs, mine] = [stored, typed].map(({ text }) =>
    comparableHtml(text)
      .split(blockTag)
      .flatMap(part => part.split('\n'))
      .map(line => line.trim())
      .filter(Boolean),
  );
  const last = mine!.at(-1);
  if (!last || theirs!.at(-1) === last || stored.textType !== typed.textType) return false;
  const timesIn = (lines: string[]) => lines.filter(line => line === last).length;
  return timesIn(theirs!) >= timesIn(mine!);
}

/**
 * The edit of a text that others may change at the same time. Their changes do not touch the text that is being typed,
 * and are not overwritten either: a save merges. However the edit ends, it is saved. Only `reset` drops it.
 */
export function createDraftedEdit(
  scope: Scope,
  { stored, save, keepDraft, dropDraft }: TextSource,
  onFailure: (error: unknown) => void,
) {
  /** The stored text when the edit began, and then what this edit has saved last. Others may have added to it. */
  let base: TypedText;
  const refreshes$ = new ObservableValue(0);
  const keep = (copy: TypedText) => keepDraft({ ...copy, storedText: base.text });

  const edit = createControlEdit<TypedText>(
    scope,
    {
      read() {
        const { text, textType } = stored();
        return (base = { text, textType });
      },
      async save(typed) {
        await save(typed, base);
        base = typed;
        const copy = edit.copy$.getValue();
        if (copy && copy.text !== typed.text) keep(copy);
      },
      onSettled: ({ text }) => dropDraft(text),
    },
    onFailure,
  );

  function change(changes: Partial<TypedText>) {
    const copy = edit.copy$.getValue();
    if (!copy) return;
    const typed = { ...copy, ...changes };
    edit.set(typed);
    const { text, textType } = stored();
    if (isEqual(typed, { text, textType })) dropDraft();
    else keep(typed);
  }

  function hasUnsavedText() {
    const copy = edit.copy$.getValue();
    return copy !== null && copy.text !== base.text;
  }

  return {
    ...edit,
    hasUnsavedText,
    change,
    setText: (text: string) => change({ text }),
    setTextType: (textType: TypedText['textType']) => change({ textType }),

    /** Grows with each `refresh`. The editor must then be mounted anew to show the text. */
    refreshes$: refreshes$.readOnly(),

    /**
     * For a person who would type on at the end: takes over what others have stored, unless something that was typed is
     * not saved. Lines that others have added below the last one stay away, or the person would type on in these. One who
     * is away gets them too, and finds them on coming back.
     */
    refresh(isAway = false) {
      const copy = edit.copy$.getValue();
      const { text, textType } = stored();
      if (!copy || isEqual(copy, { text, textType })) return;
      if ((isAway || !hasLinesBelow({ text, textType }, copy)) && edit.refresh())
        refreshes$.setValue(refreshes$.getValue() + 1);
    },

    /** Ends the edit without saving. Returns the unsaved text, if there is one, for another editor. */
    handOver(): UnsavedText | undefined {
      const unsaved = hasUnsavedText() ? { ...edit.copy$.getValue()!, storedText: base.text } : undefined;
      edit.reset();
      return unsaved;
    },

    /** Continues an edit that was begun in another editor. */
    takeOver({ storedText, ...typed }: UnsavedText) {
      edit.start();
      base = { ...base, text: storedText };
      change(typed);
    },
  };
}

export type DraftedEdit = ReturnType<typeof createDraftedEdit>;
