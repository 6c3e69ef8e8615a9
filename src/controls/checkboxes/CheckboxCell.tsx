import { valueOf } from '@/shared/records/entry';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { mayEdit } from '../cells/mayEdit';
import type { CellProps } from '../FieldType';
import { toggleCheckboxValue } from './toggleCheckboxValue';

export const CheckboxCell = (cell: CellProps) => (
  <span class="voxnik-entry-cell-content__checkbox" onClick={() => mayEdit(cell) && toggleCheckboxValue(cell)}>
    <VoxnikUiCheckbox
      readonly
      label={cell.listElement.name}
      value={valueOf(cell.listEntry, cell.listElement, 'checked') === true}
    />
  </span>
);
