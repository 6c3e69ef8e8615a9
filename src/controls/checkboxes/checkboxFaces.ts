import type { FieldFaces } from '../FieldType';
import { checkboxInGrid } from './checkboxInGrid';
import { BrolixUiCheckboxSettings } from './BrolixUiCheckboxSettings';
import { BrolixUiCheckboxFilter } from './BrolixUiCheckboxFilter';
import { BrolixUiCheckboxSetValue } from './BrolixUiCheckboxSetValue';
import { BrolixUiCheckbox } from './BrolixUiCheckbox';
import { CheckboxCell } from './CheckboxCell';

export const faces: FieldFaces = {
  Cell: CheckboxCell,
  inGrid: checkboxInGrid,
  Detail: BrolixUiCheckbox,
  Settings: BrolixUiCheckboxSettings,
  Filter: BrolixUiCheckboxFilter,
  filterDefaults: { checked: 'notSelected' },
  setValue: { Editor: BrolixUiCheckboxSetValue, empty: false },
};
