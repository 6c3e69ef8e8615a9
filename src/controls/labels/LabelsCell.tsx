import { liveLabels } from '@/shared/fields/liveLabels';
import { valueOf } from '@/shared/records/entry';
import type { CellProps } from '../FieldType';
import { LabelChip } from './LabelChip';

/** In the field's order, so that a column can be read down. */
export function LabelsCell({ listEntry, listElement, searchWords }: CellProps) {
  const chosen = valueOf(listEntry, listElement, 'categories');
  // The field may have taken several before.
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
