import type { FieldFaces } from '../FieldType';
import { labelsInGrid } from './labelsInGrid';
import { BrolixUiCategoriesFilter } from './BrolixUiCategoriesFilter';
import { BrolixUiCategoriesSetValue } from './BrolixUiCategoriesSetValue';
import { BrolixUiCategoriesSettings } from './BrolixUiCategoriesSettings';
import { VoxnikUiCategories } from './VoxnikUiCategories';
import { editLabels } from './editLabels';
import { LabelsCell } from './LabelsCell';

export const faces: FieldFaces = {
  Cell: LabelsCell,
  edit: editLabels,
  inGrid: labelsInGrid,
  Detail: VoxnikUiCategories,
  Filter: BrolixUiCategoriesFilter,
  setValue: { Editor: BrolixUiCategoriesSetValue, empty: [] },
  Settings: BrolixUiCategoriesSettings,
};
