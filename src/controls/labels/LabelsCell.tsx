import type { CellProps } from '../FieldType';
import { LabelChip } from './LabelChip';
import { labelsOf } from './labelChoice';

export const LabelsCell = ({ listEntry, listElement }: CellProps) => (
  <>
    {labelsOf(listEntry, listElement).map(label => (
      <LabelChip key={label.id} label={label} />
    ))}
  </>
);
