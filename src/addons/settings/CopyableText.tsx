import { VoxnikUiCopyToClipboard } from '@/ui/fields/VoxnikUiCopyToClipboard';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';

/** A text that is there to be copied, such as an address. A click selects all of it. */
export const CopyableText = ({ label, text }: { label: string; text: string }) => (
  <VoxnikUiCopyToClipboard>
    <VoxnikUiInput readOnly aria-label={label} value={text} onClick={({ currentTarget }) => currentTarget.select()} />
  </VoxnikUiCopyToClipboard>
);
