import type { FieldFaces } from '../FieldType';
import { BrolixUiSubentries } from './BrolixUiSubentries';
import { BrolixUiSubentriesSettings } from './BrolixUiSubentriesSettings';

export const faces: FieldFaces = {
  Detail: BrolixUiSubentries,
  Settings: BrolixUiSubentriesSettings,
};
