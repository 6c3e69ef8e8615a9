import type { FieldFaces } from '../FieldType';
import { BrolixUiTextfieldFilter } from '../text/BrolixUiTextfieldFilter';

export const faces: FieldFaces = { Filter: BrolixUiTextfieldFilter };
