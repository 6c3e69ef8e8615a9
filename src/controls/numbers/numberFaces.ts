import type { FieldFaces } from '../FieldType';
import { BrolixUiNumbertextfieldSettings } from './BrolixUiNumbertextfieldSettings';
import { BrolixUiNumbertextfieldFilter } from './BrolixUiNumbertextfieldFilter';
import { BrolixUiNumbertextfieldSetValue } from './BrolixUiNumbertextfieldSetValue';
import { BrolixUiNumbertextfield } from './BrolixUiNumbertextfield';
import { editTyped } from '../cells/editTyped';
import { lineInGrid } from '../cells/lineInGrid';
import { typedNumberValue } from './typedNumberValue';
import { numberCell } from './numberCell';

export const faces: FieldFaces = {
  Cell: numberCell('number'),
  edit: editTyped(typedNumberValue),
  inGrid: lineInGrid(typedNumberValue),
  Detail: BrolixUiNumbertextfield,
  Settings: BrolixUiNumbertextfieldSettings,
  Filter: BrolixUiNumbertextfieldFilter,
  setValue: { Editor: BrolixUiNumbertextfieldSetValue, empty: null, isValid: value => !Number.isNaN(value) },
};
