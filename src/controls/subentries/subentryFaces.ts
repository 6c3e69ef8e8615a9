import type { FieldFaces } from '../FieldType';
import { BrolixUiSubentries } from './BrolixUiSubentries';

export const faces: FieldFaces = {
  Detail: BrolixUiSubentries,
};
