import { FormattedText } from '@/platform/FormattedText';
import type { Category } from '@/shared/records/element';
import './LabelChip.css';

interface Props {
  label: Pick<Category, 'name' | 'colorHex'>;
  searchWords?: readonly string[];
}

/** The label gives the hue and the theme the lightness, so that every colour reads. */
export const LabelChip = ({ label, searchWords }: Props) => (
  <span class="voxnik-label-chip voxnik-one-line-ellipsis" style={{ '--label': label.colorHex }}>
    {searchWords?.length ? <FormattedText text={label.name} searchWords={searchWords} /> : label.name}
  </span>
);
