import type { FieldFaces } from '../FieldType';
import { BrolixUiHierarchyFilter } from './BrolixUiHierarchyFilter';
import { BrolixUiHierarchy } from './BrolixUiHierarchy';

export const faces: FieldFaces = {
  Detail: BrolixUiHierarchy,
  Filter: BrolixUiHierarchyFilter,
  filterDefaults: { level: 0 },
};
