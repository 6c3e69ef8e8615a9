import type { FieldFaces } from '../FieldType';
import { dependenciesInGrid } from '../references/referencesInGrid';
import { BrolixUiDependencies } from './BrolixUiDependencies';
import { BrolixUiReferencesFilter } from '../references/BrolixUiReferencesFilter';
import { editDependencies } from './editDependencies';
import { ReferencesCell } from '../references/ReferencesCell';

export const faces: FieldFaces = {
  Cell: ReferencesCell,
  edit: editDependencies,
  inGrid: dependenciesInGrid,
  Detail: BrolixUiDependencies,
  Filter: BrolixUiReferencesFilter,
};
