import { VoxnikUiCopyToClipboard } from '@/ui/fields/VoxnikUiCopyToClipboard';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';

/** An address to copy. */
export const EmailAddressField = ({ label, address }: { label: string; address: string }) => (
  <VoxnikUiCopyToClipboard>
    <VoxnikUiInput class="voxnik-email-address" readOnly aria-label={label} value={address} />
  </VoxnikUiCopyToClipboard>
);
