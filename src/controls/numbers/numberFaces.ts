import type { FieldFaces } from '../FieldType';
import { BrolixUiNumbertextfieldSettings } from './BrolixUiNumbertextfieldSettings';

export const faces: FieldFaces = { Settings: BrolixUiNumbertextfieldSettings };
