import { useState } from 'preact/hooks';
import { VoxnikUiTextarea } from './VoxnikUiTextarea';
import './ShowHideTextarea.css';

interface Props {
  /** Undefined until something has been typed or pasted. */
  value: string | undefined;
  onChange(value: string): void;
}

const label = 'Copy & paste here';

/** A place to paste a table into, which becomes a text area on a click, and stays one once something was typed. */
export function ShowHideTextarea({ value, onChange }: Props) {
  const [isOpen, setOpen] = useState(value !== undefined);
  if (!isOpen)
    return (
      <button type="button" class="voxnik-import-copy-and-paste" onClick={() => setOpen(true)}>
        <span class="voxnik-import-copy-and-paste-font">{label}</span>
      </button>
    );
  return (
    <VoxnikUiTextarea
      aria-label={label}
      autofocus
      value={value ?? ''}
      onChange={onChange}
      onBlur={() => value === undefined && setOpen(false)}
    />
  );
}
