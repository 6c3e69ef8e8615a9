import type { FieldFaces } from '../FieldType';
import { BrolixUiDependencies } from './BrolixUiDependencies';

export const faces: FieldFaces = {
  Detail: BrolixUiDependencies,
};
