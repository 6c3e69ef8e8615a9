import type { FieldFaces } from '../FieldType';
import { BrolixUiHierarchyFilter } from './BrolixUiHierarchyFilter';
import { BrolixUiHierarchy } from './BrolixUiHierarchy';
import { HierarchyCell } from './HierarchyCell';

export const faces: FieldFaces = {
  Cell: HierarchyCell,
  Detail: BrolixUiHierarchy,
  Filter: BrolixUiHierarchyFilter,
  filterDefaults: { level: 0 },
};
