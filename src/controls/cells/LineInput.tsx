import type { TextareaHTMLAttributes } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

interface Props extends Omit<TextareaHTMLAttributes<HTMLTextAreaElement>, 'onInput' | 'onChange'> {
  value: string;
  onChange(text: string): void;
  hasProblem?: boolean;
}

/**
 * One line that fills its cell, with the end of the text in view. Its keys go through the grid, so it takes none from
 * the stack. A pasted line break stays in the text.
 */
export function LineInput({ onChange, hasProblem, ...attributes }: Props) {
  const input = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    const { current: area } = input;
    area!.focus({ preventScroll: true });
    area!.setSelectionRange(area!.value.length, area!.value.length);
    area!.scrollLeft = area!.scrollWidth;
  }, []);
  return (
    <textarea
      {...attributes}
      ref={input}
      class="voxnik-entry-cell-content__input"
      rows={1}
      wrap="off"
      autocomplete="off"
      aria-invalid={hasProblem}
      onInput={({ currentTarget: { value } }) => onChange(value)}
    />
  );
}
