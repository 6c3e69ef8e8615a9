import type { Category } from '@/shared/records/element';
import './LabelChip.css';

/** The label gives the hue and the theme the lightness, so that every colour reads. */
export const LabelChip = ({ label }: { label: Pick<Category, 'name' | 'colorHex'> }) => (
  <span class="voxnik-label-chip voxnik-one-line-ellipsis" style={{ '--label': label.colorHex }}>
    {label.name}
  </span>
);
