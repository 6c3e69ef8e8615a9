import type { FieldFaces } from '../FieldType';
import { BrolixUiReferences } from './BrolixUiReferences';

export const faces: FieldFaces = {
  Detail: BrolixUiReferences,
};
