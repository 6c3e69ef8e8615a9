import type { FieldFaces } from '../FieldType';
import { BrolixUiReferences } from './BrolixUiReferences';
import { BrolixUiReferencesSettings } from './BrolixUiReferencesSettings';

export const faces: FieldFaces = {
  Detail: BrolixUiReferences,
  Settings: BrolixUiReferencesSettings,
};
