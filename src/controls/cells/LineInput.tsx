import type { TextareaHTMLAttributes } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

interface Props extends Omit<TextareaHTMLAttributes<HTMLTextAreaElement>, 'onInput' | 'onChange'> {
  value: string;
  onChange(text: string): void;
  hasProblem?: boolean;
}

/**
 * An input of one line that fills its cell and shows the end of the text. It handles no keys itself, since the grid
 * does. It is a text area because an input would drop pasted line breaks.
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
