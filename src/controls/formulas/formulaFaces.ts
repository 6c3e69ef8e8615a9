import type { FieldFaces } from '../FieldType';
import { BrolixUiFormulaSettings } from './BrolixUiFormulaSettings';
import { BrolixUiNumbertextfieldFilter } from '../numbers/BrolixUiNumbertextfieldFilter';
import { BrolixUiFormula } from './BrolixUiFormula';
import { FormulaCell } from './FormulaCell';

export const faces: FieldFaces = {
  Cell: FormulaCell,
  Detail: BrolixUiFormula,
  Settings: BrolixUiFormulaSettings,
  Filter: BrolixUiNumbertextfieldFilter,
};
