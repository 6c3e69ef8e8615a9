import type { FieldFaces } from '../FieldType';
import { BrolixUiFormulaSettings } from './BrolixUiFormulaSettings';

export const faces: FieldFaces = { Settings: BrolixUiFormulaSettings };
