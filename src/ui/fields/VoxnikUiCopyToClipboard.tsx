import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { VoxnikUiClipboardButton } from './VoxnikUiClipboardButton';
import './fields.css';

export interface VoxnikUiCopyToClipboardProps {
  /** Finds the field whose value is copied. */
  selector?: string;
  children: ComponentChildren;
}

/** A field followed by a button that copies its value. */
export function VoxnikUiCopyToClipboard({ selector = 'input', children }: VoxnikUiCopyToClipboardProps) {
  const root = useRef<HTMLDivElement>(null);
  return (
    <div ref={root} class="voxnik-ui-copy-to-clipboard">
      {children}
      <VoxnikUiClipboardButton getText={() => root.current?.querySelector<HTMLInputElement>(selector)?.value} />
    </div>
  );
}
