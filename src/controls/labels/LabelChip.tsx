import { FormattedText } from '@/platform/FormattedText';
import type { Category } from '@/shared/records/element';
import './LabelChip.css';

interface Props {
  label: Pick<Category, 'name' | 'colorHex'>;
  searchWords?: readonly string[];
}

/** Only the hue comes from the label. The theme sets the lightness, so that the text is readable on every colour. */
export const LabelChip = ({ label, searchWords }: Props) => (
  <span class="voxnik-label-chip voxnik-one-line-ellipsis" style={{ '--label': label.colorHex }}>
    {searchWords?.length ? <FormattedText text={label.name} searchWords={searchWords} /> : label.name}
  </span>
);
