import type { FieldFaces } from '../FieldType';
import { BrolixUiTextfieldFilter } from '../text/BrolixUiTextfieldFilter';
import { BrolixUiFiles } from './BrolixUiFiles';

export const faces: FieldFaces = { Detail: BrolixUiFiles, Filter: BrolixUiTextfieldFilter };
