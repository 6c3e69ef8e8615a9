import { VoxnikUiInput, type VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

/** A line of text that its section's header names. */
export const InputRow = ({ error, ...input }: VoxnikUiInputProps & { error?: string | false }) => (
  <VoxnikUiListRow
    tag="label"
    title={<VoxnikUiInput {...input} aria-invalid={!!error} />}
    subTitle={error && <span role="alert">{error}</span>}
    subTitleKind="error"
  />
);
