import { liveLabels } from '@/shared/fields/liveLabels';
import { valueOf } from '@/shared/records/entry';
import type { CellProps } from '../FieldType';
import { LabelChip } from './LabelChip';

/** The labels are shown in the field's order, so that the cells of a column can be compared. */
export function LabelsCell({ listEntry, listElement, searchWords }: CellProps) {
  const chosen = valueOf(listEntry, listElement, 'categories');
  // The entry may still have several labels from the time when the field allowed that.
  const ids = listElement.elementData.multiple === false ? chosen?.slice(-1) : chosen;
  return ids?.length ? (
    <>
      {liveLabels(listElement)
        .filter(label => ids.includes(label.id))
        .map(label => (
          <LabelChip key={label.id} {...{ label, searchWords }} />
        ))}
    </>
  ) : null;
}
