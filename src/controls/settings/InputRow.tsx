import { VoxnikUiInput, type VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

/** A line of text without a label of its own. The header of its section names it. */
export const InputRow = ({ error, ...input }: VoxnikUiInputProps & { error?: string | false }) => (
  <VoxnikUiListRow
    tag="label"
    title={<VoxnikUiInput {...input} aria-invalid={!!error} />}
    subTitle={error && <span role="alert">{error}</span>}
    subTitleKind="error"
  />
);
