import type { FieldFaces } from '../FieldType';
import { BrolixUiCheckboxSettings } from './BrolixUiCheckboxSettings';

export const faces: FieldFaces = { Settings: BrolixUiCheckboxSettings };
