import { valueOf } from '@/shared/records/entry';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { toggleCheckboxValue } from './toggleCheckboxValue';

export function BrolixUiCheckbox({ listEntry$, listElement, canEdit }: DetailProps) {
  const listEntry = listEntry$.getValue();
  return (
    <VoxnikUiListRow
      class="voxnik-control"
      tag={canEdit ? 'label' : 'div'}
      kind={canEdit ? 'selectable' : undefined}
      left={
        <VoxnikUiCheckbox
          label={listElement.name}
          value={valueOf(listEntry, listElement, 'checked') === true}
          readonly={!canEdit}
          onChange={() => toggleCheckboxValue({ listEntry, listElement })}
        />
      }
      title=""
    />
  );
}
