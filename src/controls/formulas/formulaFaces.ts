import type { FieldFaces } from '../FieldType';
import { BrolixUiFormulaSettings } from './BrolixUiFormulaSettings';
import { BrolixUiNumbertextfieldFilter } from '../numbers/BrolixUiNumbertextfieldFilter';
import { BrolixUiFormula } from './BrolixUiFormula';
import { numberCell } from '../numbers/numberCell';

export const faces: FieldFaces = {
  Cell: numberCell('value'),
  Detail: BrolixUiFormula,
  Settings: BrolixUiFormulaSettings,
  Filter: BrolixUiNumbertextfieldFilter,
};
