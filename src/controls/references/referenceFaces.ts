import type { FieldFaces } from '../FieldType';
import { referencesInGrid } from './referencesInGrid';
import { BrolixUiReferences } from './BrolixUiReferences';
import { BrolixUiReferencesSettings } from './BrolixUiReferencesSettings';
import { BrolixUiReferencesFilter } from './BrolixUiReferencesFilter';
import { BrolixUiReferencesSetValue } from './BrolixUiReferencesSetValue';
import { editReferences } from './editReferences';
import { ReferencesCell } from './ReferencesCell';

export const faces: FieldFaces = {
  Cell: ReferencesCell,
  edit: editReferences,
  inGrid: referencesInGrid,
  Detail: BrolixUiReferences,
  Settings: BrolixUiReferencesSettings,
  Filter: BrolixUiReferencesFilter,
  setValue: { Editor: BrolixUiReferencesSetValue, empty: [] },
};
