import type { FieldFaces } from '../FieldType';
import { BrolixUiCategoriesFilter } from './BrolixUiCategoriesFilter';
import { BrolixUiCategoriesSetValue } from './BrolixUiCategoriesSetValue';
import { BrolixUiCategoriesSettings } from './BrolixUiCategoriesSettings';

export const faces: FieldFaces = {
  Filter: BrolixUiCategoriesFilter,
  setValue: { Editor: BrolixUiCategoriesSetValue, empty: [] },
  Settings: BrolixUiCategoriesSettings,
};
