import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import { getCaretPositionInContentEditableElement as caretIn } from '@/shell/input/caret';
import { beginsWord, endsWithTrigger, queryAt, type Suggestion } from './suggestions';
import { typeOver } from './textRange';

export type Autocomplete = ReturnType<typeof useAutocomplete>;

/** Follows the word that begins with the trigger in an editable block. `VoxnikUiAutocomplete` draws its menu. */
export function useAutocomplete(field: RefObject<HTMLElement | null>, trigger = '@') {
  const [word, setWord] = useState<{ position: number; query: string } | null>(null);
  const lastCaret = useRef(0);
  const close = () => setWord(null);

  useLayoutEffect(() => {
    const block = field.current!;
    function follow() {
      const [text, caret] = [block.textContent, caretIn(block)];
      setWord(word => {
        if (endsWithTrigger(text, caret, trigger)) return { position: caret - 1, query: '' };
        const query = word && queryAt(text, caret, trigger, word.position);
        return word && query !== null ? { ...word, query } : null;
      });
    }
    const ends = [
      listen(block, 'input', follow),
      listen(block, 'blur', close),
      listen(document, 'selectionchange', () => {
        if (block.matches(':focus')) lastCaret.current = caretIn(block);
      }),
    ];
    return () => ends.forEach(end => end());
  }, []);

  return {
    field,
    word,
    close,

    /** Writes the trigger where the caret was last, as the start of a word. */
    open() {
      if (word) return;
      const block = field.current!;
      const caret = block.matches(':focus') ? caretIn(block) : lastCaret.current;
      typeOver(block, caret, caret, beginsWord(block.textContent, caret) ? trigger : ` ${trigger}`);
      setWord({ position: caretIn(block) - 1, query: '' });
    },

    /** Puts the value in place of the query, with exactly one blank behind it. */
    select({ value }: Suggestion) {
      if (!word) return;
      const block = field.current!;
      const start = word.position + 1;
      const end = start + word.query.length;
      typeOver(block, start, block.textContent[end] === ' ' ? end + 1 : end, `${value} `);
      close();
    },
  };
}
