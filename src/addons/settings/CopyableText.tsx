import { VoxnikUiCopyToClipboard } from '@/ui/fields/VoxnikUiCopyToClipboard';
import './CopyableText.css';

/** A text that is there to be copied, such as an address. A click selects all of it. */
export const CopyableText = ({ label, text }: { label: string; text: string }) => (
  <VoxnikUiCopyToClipboard selector="textarea">
    <textarea
      class="voxnik-copyable-text"
      readOnly
      rows={1}
      aria-label={label}
      value={text}
      onClick={({ currentTarget }) => currentTarget.select()}
    />
  </VoxnikUiCopyToClipboard>
);
